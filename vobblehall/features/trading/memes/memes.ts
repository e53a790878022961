import { Laugh } from 'lucide-static';
import { tabPage } from '../../../core/page/tab-page.ts';
import { openSection } from '../section.ts';

/** Players trade shares of each other's memes. The page comes when somebody opens it. */
export function install() {
  openSection('memes', 'Dovi Vezuzuzi', Laugh, 'Shares of memes');
  tabPage('memes', () => import('./market-page.ts'));
}
