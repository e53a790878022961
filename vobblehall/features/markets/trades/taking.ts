import type { PlotTile } from '../../../../records/city.ts';
import { whyNotTakeOver } from '../../../../records/land/land-sale.ts';
import { plotKey } from '../../../../records/plots.ts';
import { plotsOf, sizeOf } from '../../../map/buildings/large-buildings.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { landBuyerOf } from '../../../map/plots/land-for-sale.ts';
import type { Plot } from '../../../map/state.ts';
import { itemOf, v3HoldLock } from '../../land/building-rules.ts';

/**
 * Returns a function that tells why a player can't take a plot, given the rest of the trade. The server checks the
 * same.
 */
export function whyNotTake(player: string, given: Iterable<PlotTile>, gets: Iterable<PlotTile>) {
  const buyer = landBuyerOf(player);
  const leaves = new Set([...given].flatMap(plotsUnder).map(keyOf));
  const remaining = buyer.own.filter((plot) => !leaves.has(keyOf(plot)));
  const chosen = [...gets];
  return (lot: PlotTile) => {
    const item = lot.item ? itemOf(lot.item) : null;
    if (item && buyer.level < item.lvl) return 'level_low';
    if (item && player.toLowerCase() === myKey() && v3HoldLock(item)) return 'holder_only';
    const own = [...remaining, ...chosen.filter((each) => each !== lot).flatMap(plotsUnder)];
    return whyNotTakeOver(plotsUnder(lot), { ...buyer, own });
  };
}

function plotsUnder(lot: PlotTile) {
  return plotsOf(lot, sizeOf(lot));
}

function keyOf({ x, y }: Plot) {
  return plotKey(x, y);
}
