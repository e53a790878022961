import { blockOf, CN } from '../../../records/plots.ts';
import { buildingsChanged } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { tileAt } from './grid.ts';
import { textHash } from './hash.ts';
import { myKey } from './identity.ts';

/** Cache keys for pictures of the city. */

let buildings = 0;

export function install() {
  buildingsChanged.after('signatures', () => buildings++);
}

/** Changes with owners and buildings in the main city, and with the player. */
export function ownSig() {
  return `${owners()}:${myKey()}`;
}

export function distSig() {
  return districts();
}

/** Changes with everything that is visible on the ground of an 8 × 8 block, including the plots around it. */
export function blockSignature(bx: number, by: number) {
  const cached = blocks();
  const key = bx * CN + by;
  const signature = cached.get(key) ?? textHash(contentsOf(8 * bx, 8 * by));
  cached.set(key, signature);
  return `${signature}:${myKey()}`;
}

const owners = cachedPerCity(() => {
  const tiles = Object.values(ZEZO.map).filter(({ x }) => x < CN);
  return textHash(tiles.map(({ x, y, handle, item }) => `${x},${y}${handle}${item ?? ''}`).join());
});
const districts = cachedPerCity(() =>
  Object.values(ZEZO.dist)
    .map(({ block, tag }) => block + tag)
    .join(),
);
const blocks = cachedPerCity(() => new Map<number, number>());

/** Caches what depends on the city and the player, until either is loaded again or a building changes. */
export function cachedPerCity<T>(make: () => T) {
  let cached: { value: T; map: unknown; me: unknown; buildings: number } | undefined;
  return () => {
    const { map, me } = ZEZO;
    if (cached?.map !== map || cached.me !== me || cached.buildings !== buildings)
      cached = { value: make(), map, me, buildings };
    return cached.value;
  };
}

function contentsOf(left: number, top: number) {
  let contents = ZEZO.dist[blockOf(left, top)]?.tag ?? '';
  for (let x = left - 1; x <= left + 8; x++)
    for (let y = top - 1; y <= top + 8; y++) {
      const tile = tileAt(x, y);
      contents += tile ? `${tile.handle}${tile.item ?? ''}.` : ',';
    }
  return contents;
}
