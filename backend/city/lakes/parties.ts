/** AI players' parties at the lakes. They also come to players' parties. */

import { DAY, HOUR } from '../../../records/time.ts';
import { lkLot } from '../../../records/worlds/lakes/layout.ts';
import { partyRules } from '../../../records/worlds/lakes/life.ts';
import { type Call, every, once } from '../../define.ts';
import { diceOf, shuffled } from '../founding/dice.ts';
import { aiPlayersOf } from '../neighbours/neighbours.ts';

/** AI players at a party without other guests. */
const MAX_DANCERS = 7;

interface Party {
  id: number;
  ends_at: Date;
}

export async function startParty(call: Call, lot: number) {
  await call.all`delete from lake_parties where ends_at < ${new Date(call.now.getTime() - DAY)}`;
  const ends = new Date(call.now.getTime() + partyRules.hours * HOUR);
  const party = await call.one<Party>`insert into lake_parties (lot, ends_at) values (${lot}, ${ends})
    returning id, ends_at`;
  return party as Party;
}

/** Hosts aren't paid for AI players. */
async function sendDancers(call: Call, party: number, count: number) {
  const guests = await call.all<{ player: string }>`select player from lake_dancers where party = ${party}
    union select owner from lake_lots join lake_parties on lot = lake_lots.id where lake_parties.id = ${party}`;
  const free = (await aiPlayersOf(call)).filter(({ id }) => !guests.some(({ player }) => player === id));
  const room = Math.max(0, MAX_DANCERS + 1 - guests.length);
  const dancers = shuffled(free, diceOf(call)).slice(0, Math.min(count, room));
  await call.insert(
    'lake_dancers',
    dancers.map(({ id: player }) => ({ party, player })),
  );
}

/** There is always one party by the lake, where players arrive, and one on the hills. */
async function keepPartiesGoing(call: Call) {
  const running = await call.all<{ id: number }>`select id from lake_parties where ends_at > ${call.now}`;
  for (const { id } of running) await sendDancers(call, id, 1);
  const houses = await call.all<{ lot: number; last: Date | null }>`select lake_lots.id as lot,
      (select max(ends_at) from lake_parties where lot = lake_lots.id) as last
    from lake_lots join players on players.id = owner
    where is_neighbour and design is not null order by last nulls first, lake_lots.id`;
  for (const isOnHills of [false, true]) {
    const hosts = houses.filter(({ lot }) => lkLot(lot)?.isOnHills === isOnHills);
    const [next] = hosts;
    if (next && !hosts.some(({ last }) => last && last > call.now))
      await sendDancers(call, (await startParty(call, next.lot)).id, 4);
  }
}

export const neighboursCelebrate = every(5 * 60, keepPartiesGoing);

export const lakeHosts = once(keepPartiesGoing);
