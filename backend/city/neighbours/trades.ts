/** AI players answer offers to swap plots. They want a little more than they give, and never pay coins. */
import { business, presence } from '../../content/neighbours/manners.ts';
import { tradeNotes } from '../../content/neighbours/notes.ts';
import { tryInSavepoint } from '../../database/batches.ts';
import { type Call, every, type Reading, unlessRefused } from '../../define.ts';
import { afterTax } from '../economy/markets/taxes.ts';
import { pick, seededDice } from '../founding/dice.ts';
import { buildingWorthOf, stateOf } from '../markets/property.ts';
import { type OfferedPlots, type Party, partyOf, swap } from '../markets/trades/plot-trades.ts';
import { closeTrade, type Trade, tradesSince } from '../markets/trades/trade.ts';

/** Owners with fewer plots don't give any away. */
const MIN_PLOTS = 4;

/** The other player's land counts at most what the city was paid for it, and their own at least that. */
async function worthOf(call: Reading, { gives }: Party, isOwn: boolean) {
  const plots = JSON.stringify(gives.flatMap(({ points }) => points.map(({ x, y }) => ({ x, y }))));
  const land = await call.one<{ most: number; least: number }>`
    select coalesce(sum(greatest(land, paid)), 0)::bigint as most, coalesce(sum(least(land, paid)), 0)::bigint as least
    from plots where (x, y) in (select x, y from json_to_recordset(${plots}) as given (x int, y int))`;
  const buildings = gives.reduce((sum, property) => sum + buildingWorthOf(property), 0);
  return buildings + ((isOwn ? land?.most : land?.least) ?? 0);
}

async function wouldAccept(call: Reading, aiPlayer: Party, player: Party) {
  const coins = player.pays - aiPlayer.pays;
  if (coins < 0) return false;
  // A partner would lose their part when the AI player builds something else there.
  for (const property of player.gives) if ((await stateOf(call, property)).shared) return false;
  const gets = (await worthOf(call, player, false)) + afterTax(coins, 'sale');
  if (gets < (1 + business.swapGain) * (await worthOf(call, aiPlayer, true))) return false;
  const count = ({ gives }: Party) => gives.reduce((sum, { points }) => sum + points.length, 0);
  const plots = await call.one<{
    count: number;
  }>`select count(*) from plots where owner = ${aiPlayer.player.id}`;
  return !count(aiPlayer) || (plots?.count ?? 0) - count(aiPlayer) + count(player) >= MIN_PLOTS;
}

async function answer(call: Call, trade: Trade<OfferedPlots>) {
  const aiPlayer = await partyOf(call, trade.receiver, trade.gets);
  const player = await partyOf(call, trade.sender, trade.gives);
  if (!(await wouldAccept(call, aiPlayer, player))) return 'declined';
  await swap(call, aiPlayer, player);
  return player.gives.length ? 'accepted' : 'sold';
}

/** AI players wait as long as a player would need to type an answer. */
export const neighbourTrades = every(10, async (call) => {
  const [soonest = 0, latest = 0] = presence.answersAfter;
  const waiting = await call.all<Trade<OfferedPlots>>`select player_trades.* from player_trades
      join players on players.id = receiver
    where status = 'open' and kind = 'plots' and is_neighbour
      and made_at > ${tradesSince(call)}
      and made_at <= ${call.now}::timestamptz - make_interval(secs => ${soonest} + player_trades.id % ${latest - soonest})
    order by player_trades.id`;
  for (const trade of waiting)
    await tryInSavepoint(call, `answer trade ${trade.id}`, () => reply(call, trade));
});

async function reply(call: Call, trade: Trade<OfferedPlots>) {
  const answered = (await unlessRefused(call.savepoint(() => answer(call, trade)))) ?? 'declined';
  await closeTrade(call, trade, answered === 'declined' ? 'declined' : 'done');
  const body = pick(tradeNotes[answered], seededDice(trade.id)) ?? '';
  await call.all`insert into messages (sender, receiver, at, body)
    values (${trade.receiver}, ${trade.sender}, ${call.now}, ${body})`;
}
