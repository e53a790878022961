import { LAND } from '../../../../records/plots.ts';
import { part } from '../../../core/parts.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { V3 } from '../../../map/town.ts';
import { addToCard, refreshCard } from '../../land/card.ts';
import { isAmong, PT, readPartners } from './partners.ts';

const box = part(() => import('./building-for-friends.ts'));

/** Lets players build on the empty plots of friends, on the plot's card. */
export function install() {
  addToCard('build partners', (card, tile) => {
    if (ZEZO.world || tile.x >= LAND || tile.item || v3Mine(tile)) return;
    const isForSale = V3.list.some(({ x, y }) => x === tile.x && y === tile.y);
    if (isAmong(PT.of, tile.handle) && !isForSale)
      box.show(
        ({ offerBuilding }) => offerBuilding(card, tile),
        () => refreshCard(tile),
      );
    readPartners().then((isNew) => isNew && refreshCard(tile));
  });
}
