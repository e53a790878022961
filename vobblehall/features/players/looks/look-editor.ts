import { CERR } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { ownEmpire } from '../../../panel/own-empire.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';

export function install() {
  CERR.bad_look = 'Something is wrong with that look.';
  CG_IT.look = {
    icon: '🧍',
    title: 'My look',
    subtitle: 'Edit your character',
    words: 'character avatar',
    groups: { me: 110 },
    picture: 'makers/skin.webp',
  };
  V3P.look = ownEmpire(whenOpened(() => import('./look-screen.ts')));
}
