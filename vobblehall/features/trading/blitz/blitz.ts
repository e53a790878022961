import { Zap } from 'lucide-static';
import { tabPage } from '../../../core/page/tab-page.ts';
import { openSection } from '../section.ts';

export function install() {
  openSection('blitz', 'Duze ve Vodu Doraz', Zap, 'Quick chart game');
  tabPage('blitz', () => import('./blitz-page.ts'));
}
