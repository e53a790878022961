/** Parks of AI players, and their visits to players' parks. */

import { WEEK } from '../../../records/time.ts';
import { kindness } from '../../content/neighbours/manners.ts';
import { guestbook } from '../../content/neighbours/notes.ts';
import { firstParks, layOut } from '../../content/park/first-parks.ts';
import { inBatches } from '../../database/batches.ts';
import { type Call, everyWithContext, once, type Player } from '../../define.ts';
import { playerOf } from '../coins/debts.ts';
import { diceOf, pick } from '../founding/dice.ts';
import { aiPlayersOf } from '../neighbours/neighbours.ts';
import { hasBlocked } from '../players/contacts.ts';
import { sign } from './guestbook.ts';
import { openPark, parkItem, parkOf, place, updatePark } from './parks.ts';
import { visit } from './visits.ts';

/** The chance of a visit in each half hour. */
const VISIT_CHANCE = 1 / 6;

/** These parks are free, and don't count for their owners' levels. */
export const neighboursParks = once(async (call) => {
  const aiPlayers = (await aiPlayersOf(call)).filter(({ is_bot }) => !is_bot);
  for (const [index, plan] of firstParks.entries()) {
    const owner = aiPlayers[Math.floor(((index + 0.5) * aiPlayers.length) / firstParks.length)];
    if (!owner) continue;
    const park = await openPark(call, owner);
    await place(
      call,
      owner,
      ...layOut(plan).map(({ code, x, y }) => ({ item: parkItem(code), at: [x, y] as const, paid: 0 })),
    );
    await call.all`update parks set name = ${plan.name} where owner = ${owner.id}`;
    await updatePark(call, park, plan.fee);
  }
});

/** AI players visit parks with a ride whose owner was here this week. */
export const parkVisitors = everyWithContext(30 * 60, async (context) => {
  const visited = await context.atomic(async (call) => {
    const dice = diceOf(call);
    const weekAgo = new Date(call.now.getTime() - WEEK);
    const owners = await call.all<{
      owner: string;
    }>`select owner from parks join players on players.id = owner
      where account is not null and (day->>'rides')::int > 0
        and exists (select from doings where player = owner and doings.day > ${weekAgo}::date)
        and ${kindness.visitsAPark} > (
          select count(*) from park_notes join players writers on writers.id = player
          where park_notes.owner = parks.owner and at > ${weekAgo} and writers.is_neighbour)
      order by handle`;
    return owners.filter(() => dice() <= VISIT_CHANCE);
  });
  if (!visited.length) return;
  const aiPlayers = (await context.atomic(aiPlayersOf)).filter(({ is_bot }) => !is_bot);
  if (!aiPlayers.length) return;
  await inBatches(
    context,
    ({ owner }) => `send an AI player to the park of ${owner}`,
    visited,
    (call, { owner }) => visitPark(call, owner, aiPlayers),
  );
});

/** Prefers AI players who haven't signed the guestbook yet. */
async function visitPark(call: Call, id: string, aiPlayers: Player[]) {
  const dice = diceOf(call);
  const notes = await call.all<{
    player: string;
    body: string;
  }>`select player, body from park_notes where owner = ${id}`;
  const others = aiPlayers.filter((aiPlayer) => !notes.some(({ player }) => player === aiPlayer.id));
  const visitor = pick(others.length ? others : aiPlayers, dice);
  const owner = await playerOf(call, id);
  const park = await parkOf(call, owner);
  if (!park || (await hasBlocked(call, owner, visitor))) return;
  await visit(call, visitor, owner, park.fee);
  const fresh = guestbook.filter((line) => !notes.some(({ body }) => body === line));
  await sign(call, owner, visitor, pick(fresh.length ? fresh : guestbook, dice));
}
