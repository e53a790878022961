/** The clans' weekly battle. Members score with the return on their stocks, days of trading and predictions. */
import { battlePays, MIN_INVESTED } from '../../../records/clans/clan.ts';
import { dateOf, raceEnds, startOfWeek } from '../../../records/week.ts';
import type { Call, Player, ServerContext } from '../../define.ts';
import { stockProfits } from '../stock-exchange/profits.ts';

/** Members per transaction. On Mondays, all of them are new. */
const BATCH_SIZE = 1000;

interface Fighter {
  clan: number;
  player: string;
  since: Date | null;
  before: number;
  ret_pct: number;
  trade_days: number;
  preds: number;
  score: number;
}

/** Returns how many members were missing. */
async function addMembers(call: Call, monday: Date, until = call.now, most: number | null = null) {
  const week = dateOf(monday);
  const entered = await call.all`insert into clan_fighters (week, clan, player, since)
    select ${week}, clan, id, coalesce(clan_since, '-infinity') from players
    where clan is not null and (account is not null or is_bot) and coalesce(clan_since <= ${until}, true)
      and not exists (
        select from clan_fighters known where week = ${week} and known.clan = players.clan and player = id
      )
    limit ${most} on conflict do nothing returning player`;
  return entered.length;
}

/** AI traders take part, other AI players don't. Only writes changed rows, so that cached answers stay valid. */
export async function updateScores(call: Call, monday: Date, until = call.now) {
  const week = dateOf(monday);
  await addMembers(call, monday, until);
  const fighters = await call.all<Fighter>`
    with busy as (
      select player from stock_positions
      union select player from stock_trades where at > ${monday}
      union select player from predictions join race_rounds on race_rounds.id = round where race_rounds.week = ${week}
    ), fighters as materialized (
      select players.clan, id as player, clan_since as since, before, ret_pct::float, score
      from players join clan_fighters on player = id and clan_fighters.clan = players.clan and week = ${week}
      where (account is not null or is_bot) and coalesce(clan_since <= ${until}, true)
        -- Most members no longer play, so their score stays 0.
        and (score <> 0 or id in (select player from busy))
    )
    select fighters.*, coalesce(days, 0)::int as trade_days, predicted.preds::int as preds from fighters
    left join lateral (
      select count(distinct (at at time zone 'Europe/Amsterdam')::date) as days from stock_trades
      where stock_trades.player = fighters.player and at > greatest(${monday}, since) and at <= ${until}
    ) traded on true
    cross join lateral (
      select count(*) as preds from predictions join race_rounds on race_rounds.id = round
      where predictions.player = fighters.player and race_rounds.week = ${week} and coalesce(at > since, true)
    ) predicted`;
  const ids = fighters.map(({ player }) => player);
  const profits = new Map((await stockProfits(call, ids, monday, until)).map((each) => [each.player, each]));
  const changed = fighters.flatMap((fighter) => {
    const { profit = 0, invested = 0 } = profits.get(fighter.player) ?? {};
    const ret_pct = returnPercent(profit - fighter.before, invested);
    const score = scoreOf(ret_pct, fighter);
    return ret_pct === fighter.ret_pct && score === fighter.score
      ? []
      : [{ ...fighter, week, ret_pct, score }];
  });
  if (!changed.length) return;
  await call.all`update clan_fighters
    set ret_pct = changed.ret_pct, trade_days = changed.trade_days, preds = changed.preds, score = changed.score
    from json_populate_recordset(null::clan_fighters, ${JSON.stringify(changed)}) changed
    where clan_fighters.week = changed.week and clan_fighters.clan = changed.clan and clan_fighters.player = changed.player`;
}

/** The profit in per cent of the highest investment, rounded like on the page. */
function returnPercent(profit: number, invested: number) {
  return Math.round((1000 * profit) / Math.max(MIN_INVESTED, invested)) / 10;
}

function scoreOf(ret_pct: number, { trade_days, preds }: Fighter) {
  const { percent, tradingDay, prediction, mostPredictions } = battlePays;
  return Math.round(
    percent * ret_pct + tradingDay * trade_days + prediction * Math.min(mostPredictions, preds),
  );
}

/** The Monday of the current battle; null from Friday's closing bell to the end of the week. */
function currentBattle(now: Date) {
  const monday = startOfWeek(now);
  return now < raceEnds(monday) ? monday : null;
}

/** Profits from before joining don't count. */
export async function enterBattle(call: Call, clan: number, { id }: Player) {
  const monday = currentBattle(call.now);
  if (!monday) return;
  const [so_far] = await stockProfits(call, [id], monday);
  await call.all`insert into clan_fighters (week, clan, player, since, before)
    values (${dateOf(monday)}, ${clan}, ${id}, ${call.now}, ${so_far?.profit ?? 0})
    on conflict (week, clan, player) do update set removed = false`;
}

/** Members who leave lose their points. Removed ones keep them, or leaders could empty a clan before the prizes. */
export async function leaveBattle(call: Call, { id, clan }: Player, isRemoved: boolean) {
  const monday = currentBattle(call.now);
  if (!monday) return;
  const week = dateOf(monday);
  if (isRemoved)
    await call.all`update clan_fighters set removed = true
      where week = ${week} and clan = ${clan} and player = ${id}`;
  else await call.all`delete from clan_fighters where week = ${week} and clan = ${clan} and player = ${id}`;
}

/** Works in short transactions, as players have to wait for each. */
export async function updateBattle({ atomic }: Pick<ServerContext, 'atomic'>) {
  const inBattle = (work: (call: Call, monday: Date) => Promise<unknown>) =>
    atomic(async (call) => {
      const monday = currentBattle(call.now);
      return monday && work(call, monday);
    });
  while (await inBattle((call, monday) => addMembers(call, monday, call.now, BATCH_SIZE)));
  await inBattle(updateScores);
}
