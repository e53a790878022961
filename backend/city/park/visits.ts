import { dayOf } from '../../../records/day.ts';
import { type Call, need, type Player, type Reading } from '../../define.ts';
import { recordFavours, whyNotAgree } from '../coins/favours.ts';
import { recordAction } from '../earning/doings.ts';
import { helpCounts, isEstablished } from '../hall/persons.ts';
import { spareCoins } from '../land/first-shop.ts';
import { playerNamed } from '../players/contacts.ts';
import { countEarned, parkOf } from './parks.ts';

export interface Visited {
  owner: string;
  fee: number;
  isNeighbour: boolean;
}

export async function parkNamed(call: Reading, name: string) {
  const owner = await playerNamed(call, name);
  const park = await parkOf(call, owner);
  need(park, 'no_park');
  return { owner, park };
}

/** Returns a function for the price at a park's gate. */
export async function ticketsFor(call: Reading) {
  const me = await call.signedInPlayer();
  const today = dayOf(call.now);
  const visited = await call.all<{ owner: string }>`select owner from park_visits
    where player = ${me?.id ?? null} and day = ${today}`;
  const counts = me && (await isEstablished(call, me));
  return ({ owner, fee, isNeighbour }: Visited) => {
    const isFree = !me || owner === me.id || visited.some((park) => park.owner === owner);
    return isFree || !(counts || isNeighbour) ? 0 : fee;
  };
}

/** Visitors pay once a day. Those who can't pay, or whose coins wouldn't count, come in for free. */
export async function visit(call: Call, visitor: Player, owner: Player, fee: number) {
  const isNew = await call.one`insert into park_visits values (${owner.id}, ${visitor.id}, ${dayOf(call.now)})
    on conflict do nothing returning day`;
  if (!isNew) return 0;
  await recordAction(call, visitor, 'visitPark');
  if (!fee || !(await helpCounts(call, visitor, owner)) || (await spareCoins(call, visitor)) < fee) return 0;
  const sides = [
    { player: visitor, gain: -fee },
    { player: owner, gain: fee },
  ];
  if (await whyNotAgree(call, ...sides)) return 0;
  await recordFavours(call, ...sides);
  await call.pay(visitor.id, -fee, 'park ticket');
  await call.pay(owner.id, fee, 'park visitors');
  await countEarned(call, owner, fee);
  return fee;
}
