import { V3P } from '../../panel/screens.ts';
import { whenOpened } from '../../panel/when-opened.ts';

export function install() {
  V3P.guide = whenOpened(() => import('./guide-screen.ts'), 'soon');
}
