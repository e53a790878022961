import { parkItem, place, updatePark } from '../../backend/city/park/parks.ts';
import { parkCatalogue } from '../../backend/content/park/catalogue.ts';
import type { Call } from '../../backend/define.ts';
import type { Cell } from '../../records/worlds/zire-vivi/ground.ts';

/** Streets across the park. The deepest rides get the first ones. */
const STREETS = [4, 11, 26, 33, 19, 40];
const MIDDLE = [23, 24];
export const FULL_PARK = 'Everything';
const [FIRST, LAST] = [2, 45];

/** Every ride, stall and plant, without gaps along the streets. */
function fullPark() {
  const put: [code: string, at: Cell][] = [];
  for (let v = STREETS[0] as number; v < 48; v++) for (const u of MIDDLE) put.push(['path_tile', [u, v]]);
  const rides = parkCatalogue.filter(({ kind }) => kind === 'ride').sort((one, other) => other.h - one.h);
  const small = parkCatalogue.filter(({ kind, w }) => (kind === 'stall' || kind === 'decor') && w === 1);
  const occupied = new Set<string>();
  for (const v of STREETS)
    for (let u = FIRST; u <= LAST; u++) {
      if (!MIDDLE.includes(u)) put.push(['path_brick', [u, v]]);
      const next = rides.findIndex(({ w }) => u + w <= LAST + 1 && (u > 24 || u + w <= 23));
      const ride = occupied.has(`${u},${v + 1}`) ? undefined : rides[next];
      if (!ride) continue;
      rides.splice(next, 1);
      put.push([ride.code, [u, v + 1]]);
      for (let a = 0; a <= ride.w; a++)
        for (let b = 0; b < ride.h; b++) occupied.add(`${u + a},${v + 1 + b}`);
    }
  for (const v of STREETS)
    for (let u = FIRST; u <= LAST; u++)
      if (!MIDDLE.includes(u) && !occupied.has(`${u},${v - 1}`))
        put.push([small[put.length % small.length]?.code ?? '', [u, v - 1]]);
  return put;
}

export async function fillPark(call: Call) {
  const park = await call.one<Parameters<typeof updatePark>[1]>`select * from parks order by owner limit 1`;
  if (!park) return;
  const owner = { id: park.owner };
  await call.all`delete from park_items where owner = ${park.owner}`;
  await place(call, owner, ...fullPark().map(([code, at]) => ({ item: parkItem(code), at, paid: 0 })));
  await call.all`update parks set name = ${FULL_PARK} where owner = ${park.owner}`;
  await updatePark(call, park);
}
