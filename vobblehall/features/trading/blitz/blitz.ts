import { Zap } from 'lucide-static';
import { tabPage } from '../../../core/page/tab-page.ts';
import { openSection } from '../section.ts';

/** The chart game. Its page comes when somebody opens it. */
export function install() {
  openSection('blitz', 'Duze ve Vodu Doraz', Zap, 'Quick chart game');
  tabPage('blitz', () => import('./blitz-page.ts'));
}
