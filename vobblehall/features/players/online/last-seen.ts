import { CITY_ACCOUNT } from '../../../../records/city.ts';
import { LAND, plotKey } from '../../../../records/plots.ts';
import { MINUTE } from '../../../../records/time.ts';
import { myKey, v3Mine } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { ls, lss } from '../../../shared/device.ts';
import { isBuilding } from '../neighbours/neighbourhood.ts';

/** What the player saw last. */
interface LastSeen {
  at: number;
  /** Buildings of others near the player's own plots, as "x,y:code". */
  near: string[];
}

/** By player: several may share a device. */
const KEY = 'korl-city-last';
/** Whoever has logged out here counts as on another device once they are back, for some minutes longer than they were here. */
const SOON_AFTER = 5 * MINUTE;
/** In plots, along x as along y. */
const NEAR = 6;

export function lastSeen(): LastSeen | undefined {
  return all()[myKey()];
}

/** When they were last here, on whichever of their devices. */
export function lastHere() {
  const { at } = lastSeen() ?? {};
  const elsewhere = Date.parse(ZEZO.me?.elsewhere_at ?? '');
  return at && elsewhere > at + SOON_AFTER ? elsewhere : at;
}

export function keepLastSeen() {
  if (ZEZO.me) lss(KEY, { ...all(), [myKey()]: { at: cityNow(), near: nearMine() } });
}

/** How many buildings near the player's plots have come since then, and weren't there when they left this device. */
export function newNearby({ near }: LastSeen, since: number) {
  const known = new Set(near);
  return nearMine(since).filter((building) => !known.has(building)).length;
}

function all() {
  return ls<Record<string, LastSeen>>(KEY, {});
}

function nearMine(since = 0) {
  const tiles = Object.values(ZEZO.map).filter(({ x }) => x < LAND);
  const around = new Set<string>();
  for (const { x, y } of tiles.filter(v3Mine))
    for (let dx = -NEAR; dx <= NEAR; dx++)
      for (let dy = -NEAR; dy <= NEAR; dy++) around.add(plotKey(x + dx, y + dy));
  return tiles
    .filter((tile) => isBuilding(tile) && !v3Mine(tile) && tile.handle !== CITY_ACCOUNT)
    .filter(({ built_at }) => !built_at || Date.parse(built_at) >= since)
    .filter(({ x, y }) => around.has(plotKey(x, y)))
    .map(({ x, y, item }) => `${x},${y}:${item}`);
}
