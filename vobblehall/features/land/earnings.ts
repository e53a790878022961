import { canUpgrade, UPGRADE_RENT } from '../../../records/buildings.ts';
import type { CatalogItem, PlotTile } from '../../../records/city.ts';
import { ZEZO } from '../../map/state.ts';
import { coins } from '../../panel/coins.ts';

/** What a buyer wants to know of a shop, by its names; the rent is that before the bonuses of whoever owns it. */
export function earningsOf(tile: PlotTile | null | undefined) {
  const item: CatalogItem | undefined = ZEZO.byCode[tile?.item ?? ''];
  if (!tile || !item || !canUpgrade(item)) return;
  const upgrades = tile.upg ?? 0;
  const rent = Math.round(item.rent * (1 + UPGRADE_RENT * upgrades));
  return { Upgrades: `Level ${upgrades + 1}`, Rent: `${coins(rent)}/day` };
}

/** The same behind other words. */
export function withEarnings(text: string, tile: PlotTile | null | undefined) {
  return [text, ...Object.values(earningsOf(tile) ?? {})].join(' · ');
}
