/** AI players notice what happens to players nearby, and sometimes give them coins. */
import { dayOf } from '../../../../records/day.ts';
import { ISLAND } from '../../../../records/plots.ts';
import { WEEK } from '../../../../records/time.ts';
import { kindness } from '../../../content/neighbours/manners.ts';
import { giftNotes } from '../../../content/neighbours/notes.ts';
import { inBatches } from '../../../database/batches.ts';
import { type Call, everyWithContext, type Player, unlessRefused } from '../../../define.ts';
import { neighboursGift } from '../../economy/markets/deals.ts';
import { empireOf } from '../../empire.ts';
import { type Dice, diceOf, pick } from '../../founding/dice.ts';
import { give } from '../../players/gifts.ts';
import { follow } from './answers.ts';

type Occasion = keyof typeof giftNotes;

/** Players who are active today. `notes` are from this week's gifts. */
function findOccasions(call: Call) {
  const today = dayOf(call.now);
  const weekAgo = new Date(call.now.getTime() - WEEK);
  return call.all<Player & { occasion: Occasion; notes: string[] }>`
    with here as (
      select player, bool_or(event = 'repair') as has_repaired from doings where day = ${today}::date group by player
    ), seen as (
      select player, has_repaired,
        (select min(day) from doings where doings.player = here.player and event = 'build') = ${today}::date as has_begun,
        (select max(day) from doings where doings.player = here.player and event = 'playDay' and day < ${today}::date)
          < ${today}::date - 7 as was_away
      from here
    )
    select players.*,
      case when has_repaired then 'repair' when was_away then 'longAway'
        when has_begun and exists (select from plots where owner = id and rent_from is not null) then 'firstShop'
        when created_at > ${call.now}::timestamptz - interval '3 days' then 'nextDoor' end as occasion,
      array(select note from gifts join players givers on givers.id = sender
        where receiver = players.id and at > ${weekAgo} and givers.is_neighbour and note is not null) as notes
    from seen join players on id = player
    where account is not null and exists (select from plots where owner = id and x < ${ISLAND})`;
}

function nearest(call: Call, player: Player, coins: number) {
  return call.one<Player>`select givers.* from plots mine
    join plots theirs on theirs.x < ${ISLAND} join players givers on givers.id = theirs.owner
    where mine.owner = ${player.id} and mine.x < ${ISLAND} and is_neighbour
      and balance > ${10 * coins}
      and not exists (select from blocks where player = ${player.id} and blocked = givers.id)
    order by (mine.x - theirs.x) ^ 2 + (mine.y - theirs.y) ^ 2, givers.id limit 1`;
}

async function sendGift(call: Call, player: Player, occasion: Occasion, dice: Dice) {
  const { level } = await empireOf(call, player);
  const coins = neighboursGift(level);
  const aiPlayer = await nearest(call, player, coins);
  if (!aiPlayer) return;
  await give(call, aiPlayer, player, coins, pick(giftNotes[occasion], dice));
  if (occasion === 'nextDoor' && dice() < kindness.followsBack) await follow(call, aiPlayer, player, dice);
}

export const kindNeighbours = everyWithContext(30 * 60, async (context) => {
  const { players, dice } = await context.atomic(async (call) => ({
    players: await findOccasions(call),
    dice: diceOf(call),
  }));
  const receivers = players.flatMap(({ occasion, notes, ...player }) => {
    const isKnown = !occasion || giftNotes[occasion].some((note) => notes.includes(note));
    return isKnown || notes.length >= kindness.giftsAWeek ? [] : { occasion, player };
  });
  // Players who have recently got much from others are skipped.
  await inBatches(
    context,
    ({ player }) => `give a gift to ${player.id}`,
    receivers,
    (call, { occasion, player }) =>
      unlessRefused(call.savepoint(() => sendGift(call, player, occasion, dice))),
  );
});
