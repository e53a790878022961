import { NOT_FOR_SALE } from '../../../../records/buildings.ts';
import type { PlotTile } from '../../../../records/city.ts';
import type { TradedPlot } from '../../../../records/markets/trades.ts';
import { LAND } from '../../../../records/plots.ts';
import { sizeOf } from '../../../map/buildings/large-buildings.ts';
import { bqAt } from '../../../map/plots/building-jobs.ts';
import { ZEZO } from '../../../map/state.ts';
import { V3 } from '../../../map/town.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { itemOf, owedOn } from '../../land/building-rules.ts';
import { plotIcon } from '../../land/plot-row.ts';

/** Returns the number of plots that a building covers. */
export function plotsIn(tile: PlotTile) {
  return sizeOf(tile) ** 2;
}

/** Returns the plots in the main city that a player can trade, buildings first. */
export function lotsOf(handle: string) {
  const key = handle.toLowerCase();
  const own = Object.values(ZEZO.map).filter(
    (tile) => tile.x < LAND && tile.handle?.toLowerCase() === key && tile.item !== 'big_part',
  );
  const order = (one: PlotTile, other: PlotTile) =>
    Number(Boolean(other.item)) - Number(Boolean(one.item)) || one.x - other.x || one.y - other.y;
  return own.filter(isTradable).sort(order);
}

/**
 * Whether a plot can be traded. Trophies can't, nor plots that are for sale, damaged, under construction or mortgaged.
 */
export function isTradable(tile: PlotTile) {
  const isAt = ({ x, y }: { x: number; y: number }) => x === tile.x && y === tile.y;
  const isForSale = V3.list.some(isAt) || ZEZO.me?.perks?.listings?.some(isAt);
  const isTrophy = tile.item && itemOf(tile.item).lvl >= NOT_FOR_SALE;
  return !isForSale && !isTrophy && !tile.damaged_at && !bqAt(tile) && !owedOn(tile);
}

export function lotName(code: string | null | undefined) {
  return code ? itemOf(code).name : 'empty plot';
}

export function showGoods(parent: HTMLElement, title: string, plots: readonly TradedPlot[], coins: number) {
  const row = el('div', 'trgive');
  parent.append(row);
  row.append(el('b', null, title));
  for (const [x, y, code] of plots) {
    const icon = plotIcon({ x, y }, code);
    icon.title = lotName(code);
    row.append(icon);
  }
  if (coins) row.append(el('span', 'gold', `🪙 ${pts(coins)}`));
  if (!plots.length && !coins) row.append(el('small', null, 'nothing'));
}
