/** Parks of neighbours, and neighbours who visit those of players. */

import { WEEK } from '../../../records/time.ts';
import { kindness } from '../../content/neighbours/manners.ts';
import { guestbook } from '../../content/neighbours/notes.ts';
import { firstParks, layOut } from '../../content/park/first-parks.ts';
import { every, once, type Player } from '../../define.ts';
import { diceOf, pick } from '../founding/dice.ts';
import { neighboursOf } from '../neighbours/neighbours.ts';
import { sign } from './guestbook.ts';
import { openPark, parkItem, place, recount } from './parks.ts';
import { visit } from './visits.ts';

/** One in so many half hours, so that they don't all come at once. */
const COMES = 1 / 6;

/** They cost their owners nothing, and count for no level. */
export const neighboursParks = once(async (call) => {
  const neighbours = (await neighboursOf(call)).filter(({ is_bot }) => !is_bot);
  for (const [index, plan] of firstParks.entries()) {
    const owner = neighbours[Math.floor(((index + 0.5) * neighbours.length) / firstParks.length)];
    if (!owner) continue;
    const park = await openPark(call, owner);
    await place(
      call,
      owner,
      ...layOut(plan).map(({ code, x, y }) => ({ item: parkItem(code), at: [x, y] as const, paid: 0 })),
    );
    await call.all`update parks set name = ${plan.name} where owner = ${owner.id}`;
    await recount(call, park, plan.fee);
  }
});

/** Players who were here this week get as many visitors, once there is something to ride. */
export const parkVisitors = every(30 * 60, async (call) => {
  const dice = diceOf(call);
  const weekAgo = new Date(call.now.getTime() - WEEK);
  const owners = await call.all<Player & { fee: number; lines: string[] }>`select players.*, fee,
      array(select body from park_notes where park_notes.owner = parks.owner) as lines
    from parks join players on players.id = owner
    where account is not null and (day->>'rides')::int > 0
      and exists (select from doings where player = owner and doings.day > ${weekAgo}::date)
      and ${kindness.visitsAPark} > (
        select count(*) from park_notes join players writers on writers.id = player
        where park_notes.owner = parks.owner and at > ${weekAgo} and writers.is_neighbour)
    order by handle`;
  const neighbours = (await neighboursOf(call)).filter(({ is_bot }) => !is_bot);
  for (const { fee, lines, ...owner } of owners) {
    if (dice() > COMES || !neighbours.length) continue;
    const visitor = pick(neighbours, dice);
    const isBlocked =
      await call.one`select at from blocks where player = ${owner.id} and blocked = ${visitor.id}`;
    if (isBlocked) continue;
    await visit(call, visitor, owner, fee);
    const fresh = guestbook.filter((line) => !lines.includes(line));
    await sign(call, owner, visitor, pick(fresh.length ? fresh : guestbook, dice));
  }
});
