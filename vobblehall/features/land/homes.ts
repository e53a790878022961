import type { PlotTile } from '../../../records/city.ts';
import { LAND } from '../../../records/plots.ts';
import { cachedPerCity } from '../../map/plots/signatures.ts';
import { ZEZO } from '../../map/state.ts';

/** Returns a player's most expensive building on the main map, where others can visit them. */
export function homeOf(handle: string) {
  return homes().get(handle.toLowerCase());
}

const homes = cachedPerCity(() => {
  const found = new Map<string, PlotTile>();
  for (const tile of Object.values(ZEZO.map)) {
    if (!tile.handle || tile.x >= LAND) continue;
    const key = tile.handle.toLowerCase();
    const best = found.get(key);
    if (!best || costOf(tile) > costOf(best)) found.set(key, tile);
  }
  return found;
});

function costOf({ item }: PlotTile) {
  return (item && ZEZO.byCode[item]?.cost) || 0;
}
