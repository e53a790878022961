import { blockOf, CN, DT } from '../../../../../records/plots.ts';
import { isPlaza } from '../../../../map/plots/grid.ts';
import { cachedPerCity } from '../../../../map/plots/signatures.ts';
import { ZEZO } from '../../../../map/state.ts';

/** Tall buildings and landmarks that trees mustn't hide. Features add those of their own. */
export const LANDMARKS = new Set([
  'korltower',
  'nasdaqtower',
  'citybank',
  'cityhall',
  'tradecenter',
  'tc_part',
  'bullparks',
  'stadium',
  'skyscraper',
  'penthouse',
  'launchhq',
  'tradefloorhq',
  'tradehouse',
  'diamondspire',
  'dd_spire',
  'ck_sky',
  'ck_spire',
  'ck_tower',
  'ck_glass',
  'ck_offbig',
  'hotel',
  'korlhotel',
  'mall',
  'zirozida',
  'techcampus',
]);

/** Whether a tree on this plot would hide a tower, a square or a landmark. */
export function nearBig(x: number, y: number) {
  return plotsNearLandmarks().has(x * CN + y);
}

const plotsNearLandmarks = cachedPerCity(() => {
  const plots = new Set<number>();
  const clear = (x: number, y: number, size: number, reach: number) => {
    for (let left = x - size + 1 - reach; left <= x + reach; left++)
      for (let top = y - size + 1 - reach; top <= y + reach; top++)
        if (left >= 0 && top >= 0 && left < CN && top < CN) plots.add(left * CN + top);
  };
  for (const { x, y, item } of Object.values(ZEZO.map)) {
    if (!item || x >= CN) continue;
    const size = ZEZO.byCode[item]?.size || 1;
    if (LANDMARKS.has(item) || item.startsWith('lt_')) clear(x, y, size, 3);
    else if (size > 1) clear(x, y, size, size - 1);
  }
  for (let x = 3; x < CN; x += 8)
    for (let y = 3; y < CN; y += 8) if (isPlaza(x, y)) clear(x, y, 1, isHigh(blockOf(x, y)) ? 2 : 1);
  return plots;
});

function isHigh(block: number) {
  return block === DT || Number(ZEZO.dist[block]?.hq_level) >= 2;
}
