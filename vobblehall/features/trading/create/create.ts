/*
 * Adds the Create section and its tab, with the page's code in a separate import, while news is
 * checked along with refreshDesk and needs no open page.
 */
import { SquarePlus } from 'lucide-static';
import { refreshDesk } from '../../../core/page/page-calls.ts';
import { tabPage } from '../../../core/page/tab-page.ts';
import { openSection } from '../section.ts';
import { notifyOfNews } from './ended-meanwhile.ts';

export function install() {
  openSection('create', 'Create', SquarePlus, 'Companies and funds');
  tabPage('create', () => import('./create-page.ts'));
  refreshDesk.after('what ended at the Create desk', notifyOfNews);
}
