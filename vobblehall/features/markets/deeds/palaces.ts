import { percent } from '../../../../records/text.ts';
import { PALACE, PALACE_BONUS, PALACES } from '../../../../records/wallet/deeds.ts';
import { pictureArrived } from '../../../map/pictures/sprites.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { refreshScreen, showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { addToCard } from '../../land/card.ts';
import { actionRow } from '../../land/card-actions.ts';
import { NAME } from './palace-state.ts';

export function install() {
  CERR.no_palace = `You need a ${NAME} NFT in your linked wallet first.`;
  CERR.palace_placed = 'Your palace already stands in your park. Remove it there to move it.';
  CG_IT.palace = {
    icon: '🏛️',
    title: NAME,
    mark: 'LIMITED',
    subtitle: `Only ${PALACES} exist: +${percent(PALACE_BONUS)} on all your coin income`,
    words: 'golden bull nft limited',
    groups: { earn: 20, build: 20, korl: 20 },
    picture: 'palace',
  };
  V3P.palace = whenOpened(() => import('./palaces-screen.ts'));
  pictureArrived.after('palaces', () => refreshScreen('palace'));
  addToCard('palaces', (card, tile) => {
    if (tile.item === PALACE)
      v3Btn(actionRow(card, 'trade'), '🏛️ The ten palaces', () => showScreen('palace'), 'ghost');
  });
}
