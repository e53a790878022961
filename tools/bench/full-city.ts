import { storeCity } from '../../backend/city/my-zezo/cities.ts';
import type { Call } from '../../backend/define.ts';
import type { MyZezoCell } from '../../records/worlds/my-zezo/city.ts';
import { cityCodes } from '../../records/worlds/my-zezo/menu.ts';

const SIZE = 40;
/** Tiles from one street to the next. */
const BLOCK = 5;

/** The largest land without a free tile: all kinds of buildings along a grid of streets. */
function fullCity() {
  const codes = [...cityCodes].filter((code) => code !== 'road');
  return Array.from({ length: SIZE * SIZE }, (_, tile): MyZezoCell => {
    const [x, y] = [tile % SIZE, Math.floor(tile / SIZE)];
    const isStreet = x % BLOCK === 2 || y % BLOCK === 2;
    return [x, y, isStreet ? 'road' : (codes[(7 * x + 11 * y) % codes.length] as string), tile % 4];
  });
}

/** Fills the small city of an AI player, and returns its owner's handle. */
export async function fillSmallCity(call: Call) {
  const city = await call.one<Parameters<typeof storeCity>[1] & { handle: string }>`
    select my_cities.*, handle from my_cities join players on id = owner order by owner limit 1`;
  if (!city) return '';
  await call.all`update my_cities set size = ${SIZE} where owner = ${city.owner}`;
  await storeCity(call, { ...city, size: SIZE }, fullCity());
  return city.handle;
}
