import { vLot } from '../../../records/worlds/village/layout.ts';
import { homeSizes } from '../../content/village/homes.ts';
import { type Call, measure, need, type Player, type Reading } from '../../define.ts';
import { notifyOfBeds } from './beds.ts';
import { fillYard } from './trucks.ts';

export interface Home {
  id: number;
  owner: string;
  value: number;
  name: string | null;
  ask: number | null;
  deed: number | null;
}

export function lotOf(id: number | null) {
  const lot = vLot(id ?? 0);
  need(lot, 'bad_home');
  return lot;
}

export function homesOf(call: Reading, { id }: Pick<Player, 'id'>) {
  return call.all<Home>`select * from village_homes where owner = ${id} order by id`;
}

export function homeBy(call: Reading, id: number) {
  return call.one<Home>`select * from village_homes where id = ${id}`;
}

export async function ownHome(call: Reading, { id: owner }: Player, id: number) {
  const home = await homeBy(call, id);
  need(home?.owner === owner, 'not_yours');
  return home;
}

/** Gives away a home with its crops, but without its name and the previous owner's art. */
export async function giveHome(call: Call, owner: Player, id: number, deed: number | null = null) {
  const { value } = homeSizes[lotOf(id).size];
  await call.all`insert into village_homes (id, owner, value, deed) values (${id}, ${owner.id}, ${value}, ${deed})
    on conflict (id) do update set owner = excluded.owner, name = null, ask = null, work = null,
      deed = coalesce(excluded.deed, village_homes.deed)`;
  await call.all`update nft_editions set garden = null, spot = null where garden = ${id}`;
  await fillYard(call, owner);
  await notifyOfBeds(call, { id, owner: owner.id });
}

/** Refuses players without a home in the Village. */
export async function farmer(call: Reading) {
  const me = await call.me();
  need((await homesOf(call, me)).length, 'need_vhome');
  return me;
}

export async function ownedInVillage(call: Reading, player: Player, excluded: number[]) {
  const homes = await homesOf(call, player);
  return homes.reduce((sum, { value, deed }) => sum + (deed && excluded.includes(deed) ? 0 : value), 0);
}

export const villageHomes = measure({
  stateEvents: ['maps'],
  readProgress: async (call, me) => ({ maps: Math.min(1, (await homesOf(call, me)).length) }),
  most: () => 1,
});
