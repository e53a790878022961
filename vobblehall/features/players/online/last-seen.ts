import { CITY_ACCOUNT } from '../../../../records/city.ts';
import { LAND, plotKey } from '../../../../records/plots.ts';
import { MINUTE } from '../../../../records/time.ts';
import { myKey, v3Mine } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { ls, lss } from '../../../shared/device.ts';
import { isBuilding } from '../neighbours/neighbourhood.ts';

interface LastSeen {
  at: number;
  /** Other players' buildings near the player's plots, as "x,y:code". */
  near: string[];
}

/** Stored by player, as several may share a device. */
const STORAGE_KEY = 'korl-city-last';
/**
 * After a new sign-in, the server counts the old session as another device. Its last visit may be some minutes later
 * than the one that is stored here.
 */
const SAME_VISIT_MS = 5 * MINUTE;
/** The distance in plots, along each axis. */
const MAX_DISTANCE = 6;

export function lastSeen(): LastSeen | undefined {
  return all()[myKey()];
}

/** Returns when the player was last here, on any device. */
export function lastHere() {
  const { at } = lastSeen() ?? {};
  const elsewhere = Date.parse(ZEZO.me?.elsewhere_at ?? '');
  return at && elsewhere > at + SAME_VISIT_MS ? elsewhere : at;
}

export function storeLastSeen() {
  if (ZEZO.me) lss(STORAGE_KEY, { ...all(), [myKey()]: { at: cityNow(), near: nearMine() } });
}

/** Counts the buildings near the player's plots that were built since then and that this device doesn't know. */
export function newNearby({ near }: LastSeen, since: number) {
  const previous = new Set(near);
  return nearMine(since).filter((building) => !previous.has(building)).length;
}

function all() {
  return ls<Record<string, LastSeen>>(STORAGE_KEY, {});
}

function nearMine(since = 0) {
  const tiles = Object.values(ZEZO.map).filter(({ x }) => x < LAND);
  const around = new Set<string>();
  for (const { x, y } of tiles.filter(v3Mine))
    for (let dx = -MAX_DISTANCE; dx <= MAX_DISTANCE; dx++)
      for (let dy = -MAX_DISTANCE; dy <= MAX_DISTANCE; dy++) around.add(plotKey(x + dx, y + dy));
  return tiles
    .filter((tile) => isBuilding(tile) && !v3Mine(tile) && tile.handle !== CITY_ACCOUNT)
    .filter(({ built_at }) => !built_at || Date.parse(built_at) >= since)
    .filter(({ x, y }) => around.has(plotKey(x, y)))
    .map(({ x, y, item }) => `${x},${y}:${item}`);
}
