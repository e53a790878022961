import { whenCalled } from '../../../core/parts.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { lkData, lkEditor } from './state.ts';

const build = whenCalled(() => import('./own-house.ts'), 'build');

/** Adds the house builder. Lots aren't for sale without it. */
export function install() {
  V3P.lakehouse = whenOpened(() => import('./house-screen.ts'));
  CG_IT.lakehouse = {
    icon: '🏡',
    title: 'Your Lakes house',
    subtitle: 'Draw it room by room',
    words: 'home build design draw furniture garden lot',
    groups: { build: 140 },
    picture: 'ck_bighouse',
  };
  lkEditor.after('house builder', (lot, work) => {
    if (lkData(lot)?.mine) void build(lot, work);
  });
}
