/*
 * Registers the section for memes and gives its tab a function that imports the page on demand.
 */
import { Laugh } from 'lucide-static';
import { tabPage } from '../../../core/page/tab-page.ts';
import { openSection } from '../section.ts';

export function install() {
  openSection('memes', 'Dovi Vezuzuzi', Laugh, 'Shares of memes');
  tabPage('memes', () => import('./market-page.ts'));
}
