import { NOT_FOR_SALE } from '../../../records/buildings.ts';
import { isWork } from '../../../records/creations/on-maps.ts';
import { ISLAND } from '../../../records/plots.ts';
import { hasDeed } from '../../../records/wallet/deeds.ts';
import { v3Mine } from '../../map/plots/identity.ts';
import { ZEZO } from '../../map/state.ts';
import { showScreen } from '../../panel/screens.ts';
import { isFixed, itemAt, refundFor } from './building-rules.ts';
import { emptyPlots, goTo } from './new-land/first-land.ts';

/** Leads to what the player had best sell; who has nothing to sell can still earn coins. */
export function findSale(debt: number) {
  const tile = bestSale(debt) ?? emptyPlots().find((plot) => !isFixed(plot));
  if (tile) goTo(tile);
  else showScreen('earn');
}

/** The building that brings just enough, or the dearest one where none does alone. */
export function bestSale(debt: number) {
  const sales = Object.values(ZEZO.map).flatMap((tile) => {
    const { item } = tile;
    if (!item || tile.x >= ISLAND || !v3Mine(tile) || isFixed(tile) || isWork(item) || hasDeed(item))
      return [];
    const back = refundFor(tile);
    return itemAt(tile).lvl < NOT_FOR_SALE && back > 0 ? { tile, back } : [];
  });
  sales.sort((one, other) => one.back - other.back);
  return (sales.find(({ back }) => back >= debt) ?? sales.at(-1))?.tile;
}
