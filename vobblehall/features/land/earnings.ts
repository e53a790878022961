import { canUpgrade } from '../../../records/buildings.ts';
import type { PlotTile } from '../../../records/city.ts';
import { coins } from '../../panel/coins.ts';
import { itemAt } from './building-rules.ts';
import { gainOf, rentOn } from './gains.ts';

/** Returns what buyers want to know about a shop or a home, by label. */
export function earningsOf(tile: PlotTile | null | undefined) {
  if (!tile?.item) return;
  const item = itemAt(tile);
  if (item.kind === 'home') return { 'Home comfort': `+${gainOf(item, tile)}% on all your rent` };
  if (!canUpgrade(item)) return;
  const upgrades = tile.upg ?? 0;
  return { Upgrades: `Level ${upgrades + 1}`, Rent: `${coins(rentOn(item, tile, upgrades))}/day` };
}

/** Adds the same to a text. */
export function withEarnings(text: string, tile: PlotTile | null | undefined) {
  return [text, ...Object.values(earningsOf(tile) ?? {})].join(' · ');
}
