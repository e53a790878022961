/** AI players who live in the Village from the start, so that visitors have gardens to look at. */
import { HOUR } from '../../../records/time.ts';
import { bedsOf, vLot, vLots } from '../../../records/worlds/village/layout.ts';
import { deedHomes } from '../../content/shops/deeds.ts';
import { foods } from '../../content/village/foods.ts';
import { villagers } from '../../content/village/homes.ts';
import { type Call, every, once } from '../../define.ts';
import { aiPlayersOf } from '../neighbours/neighbours.ts';
import { giveHome } from './homes.ts';

function growing(call: Call, crop: string) {
  const hours = foods.find(({ code }) => code === crop)?.grow_h ?? 0;
  return { planted_at: call.now, ready_at: new Date(call.now.getTime() + hours * HOUR) };
}

/** Leaves out those with a house at the lakes. */
export const villageResidents = once(async (call) => {
  const lakes = await call.all<{ owner: string }>`select owner from lake_lots`;
  const free = (await aiPlayersOf(call)).filter(({ id }) => !lakes.some(({ owner }) => owner === id));
  for (const [index, { home, name, crop }] of villagers.entries()) {
    const owner = free[Math.floor((index * free.length) / villagers.length)];
    const lot = vLot(home);
    if (!owner || !lot || (await call.one`select id from village_homes where id = ${home}`)) continue;
    await giveHome(call, owner, home);
    await call.all`update village_homes set name = ${name} where id = ${home}`;
    const beds = Array.from({ length: bedsOf(lot) }, (_, bed) => ({ home, bed: bed + 1, crop }));
    await call.insert(
      'garden_beds',
      beds.map((bed) => ({ ...bed, ...growing(call, crop) })),
    );
  }
});

/** Ripe crops stay visible for an hour or two, then they are planted again. */
export const neighboursGardens = every(2 * 3600, async (call) => {
  const ripe = await call.all<{ home: number; crop: string }>`select home, crop
    from garden_beds join village_homes on village_homes.id = home join players on players.id = owner
    where is_neighbour and ready_at < ${call.now} group by home, crop`;
  for (const { home, crop } of ripe) {
    const { planted_at, ready_at } = growing(call, crop);
    await call.all`update garden_beds set planted_at = ${planted_at}, ready_at = ${ready_at} where home = ${home}`;
  }
});

/** If no home is left to sell, an AI player moves out. */
export async function makeRoomInVillage(call: Call) {
  const homes = await call.all<{ id: number; lives: boolean }>`select village_homes.id,
      is_neighbour as lives
    from village_homes join players on players.id = owner`;
  const isTaken = (id: number) => homes.some((home) => home.id === id);
  if (vLots().some(({ id }) => !isTaken(id) && !deedHomes.has(id))) return;
  const last = villagers.findLast(({ home }) => homes.some(({ id, lives }) => lives && id === home));
  if (last) await call.all`delete from village_homes where id = ${last.home}`;
}
