import { SquareTerminal } from 'lucide-static';
import { tabPage } from '../../../core/page/tab-page.ts';
import { openSection } from '../section.ts';

export function install() {
  openSection('terminal', 'Terminal', SquareTerminal, 'Typed commands');
  tabPage('terminal', () => import('./terminal-page.ts'));
}
