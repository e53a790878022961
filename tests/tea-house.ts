/** A complete feature in one file, as an example. */

import { CERR } from '../vobblehall/map/sync/action-errors.ts';
import { zezoAct } from '../vobblehall/map/sync/actions.ts';
import { MOVES } from '../vobblehall/panel/best-move.ts';
import { v3Btn, v3Head } from '../vobblehall/panel/kit.ts';
import { CG_IT } from '../vobblehall/panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../vobblehall/panel/screens.ts';

export function install() {
  CG_IT.tea = {
    icon: '🫖',
    title: 'Tea house',
    subtitle: 'A cup for every guest',
    words: 'oolong',
    groups: { food: 5 },
  };
  V3P.tea = (body) => {
    v3Head(body, '🫖 Tea house', 'Sit down');
    v3Btn(body, 'Pour a cup', (button) => zezoAct('empire_collect', {}, 'Enjoy', button));
  };
  CERR.no_tea = 'The pot is empty.';
  MOVES.tea = {
    place: 1,
    find: () => ({
      icon: '🫖',
      title: 'Have some tea',
      text: '',
      button: 'Sit down',
      act: () => showScreen('tea'),
    }),
  };
}
