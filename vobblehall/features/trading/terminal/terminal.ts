import { SquareTerminal } from 'lucide-static';
import { tabPage } from '../../../core/page/tab-page.ts';
import { openSection } from '../section.ts';

/** A console that answers typed commands. It comes when somebody opens it. */
export function install() {
  openSection('terminal', 'Terminal', SquareTerminal, 'Typed commands');
  tabPage('terminal', () => import('./terminal-page.ts'));
}
