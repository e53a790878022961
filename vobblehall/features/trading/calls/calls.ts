import { Lightbulb } from 'lucide-static';
import { tabPage } from '../../../core/page/tab-page.ts';
import { openSection } from '../section.ts';

/** Adds price calls, in which players predict prices. */
export function install() {
  openSection('brainstorm', 'Ruvadavuzo Vev', Lightbulb, 'Price calls');
  tabPage('brainstorm', () => import('./calls-page.ts'));
}
