import { Lightbulb } from 'lucide-static';
import { tabPage } from '../../../core/page/tab-page.ts';
import { openSection } from '../section.ts';

/** Price calls: where players see prices going. Their page comes when somebody opens it. */
export function install() {
  openSection('brainstorm', 'Ruvadavuzo Vev', Lightbulb, 'Price calls');
  tabPage('brainstorm', () => import('./calls-page.ts'));
}
