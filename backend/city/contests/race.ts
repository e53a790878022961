import { dateOf, raceEnds, startOfWeek } from '../../../records/week.ts';
import { type CoinName, countsAs } from '../../content/coins.ts';
import type { Call, Reading } from '../../define.ts';
import { roundTo } from '../economy/amounts.ts';
import { levelOf, usualDay } from '../economy/levels.ts';
import { type RaceWeek, raceGrowth, racePercent, racePoints } from '../economy/race.ts';
import { countForTournament } from './tournament-growth.ts';

interface Runner extends RaceWeek {
  worth_before: number;
}

interface Progress {
  played?: number;
  invested?: number;
  /** The player is active now. */
  isHere?: boolean;
}

/** The race only counts until Friday's closing bell. */
export async function countForRace(
  call: Call,
  player: string,
  { played = 0, invested = 0, isHere = false }: Progress,
) {
  if (played || invested) await countForTournament(call, player, { played, invested });
  const monday = startOfWeek(call.now);
  if (call.now >= raceEnds(monday)) return;
  const week = dateOf(monday);
  const [runner] = await enterRace(call, week, [player], { played, invested, isHere });
  if (!runner) return;
  const growth = raceGrowth(runner);
  const { progress, activity } = racePoints(runner);
  await call.all`update race set growth = ${growth}, pct = ${racePercent(runner, runner.worth_before).toFixed(1)},
      progress = ${progress}, activity = ${activity},
      reached_at = case when (growth, progress, activity) = (${growth}, ${progress}, ${activity})
        then reached_at else ${call.now} end
    where week = ${week} and player = ${player}`;
}

/** Guests and AI players can't take part. Purchases for $KORL on other maps don't count towards the net worth here. */
export function enterRace(
  call: Call,
  week: string,
  players: string[],
  { played = 0, invested = 0, isHere }: Progress = {},
) {
  const seenAt = isHere ? call.now : null;
  return call.all<Runner>`insert into race as known
      (week, player, played, invested, worth_before, worth, days, hours, seen_at)
    select ${week}::date, id, ${played}, ${invested}, value, value, ${seenAt ? 1 : 0}, ${seenAt ? 1 : 0}, ${seenAt}
    from (
      select id, coalesce((select value from empires where handle = players.handle), 0)
        - coalesce((select worth from bought_worths where player = players.id), 0) as value
      from players where id = any(${players}) and account is not null and not is_bot
    ) runner
    on conflict (week, player) do update set
      played = known.played + excluded.played,
      invested = known.invested + excluded.invested,
      worth = greatest(known.worth, excluded.worth),
      days = known.days + case when excluded.seen_at is null
        or date_trunc('day', known.seen_at, 'UTC') = date_trunc('day', excluded.seen_at, 'UTC') then 0 else 1 end,
      hours = known.hours + case when excluded.seen_at is null
        or date_trunc('hour', known.seen_at, 'UTC') = date_trunc('hour', excluded.seen_at, 'UTC') then 0 else 1 end,
      seen_at = coalesce(excluded.seen_at, known.seen_at)
    returning *`;
}

/** The reward without the levels that the player has bought for $KORL. */
async function withoutKorl(call: Reading, player: string, coins: number) {
  const worth = await call.one<{ all: number; bought: number }>`select
      coalesce((select value from empires where handle = players.handle), 0) as all,
      coalesce((select worth from bought_worths where player = players.id), 0) as bought
    from players where id = ${player}`;
  if (!worth?.bought) return coins;
  const usual = (value: number) => usualDay(levelOf(value));
  return roundTo(10, (coins * usual(worth.all - worth.bought)) / usual(worth.all));
}

export async function countCoins(call: Call, player: string, delta: number, kind: CoinName) {
  const group = countsAs(kind);
  if (group === 'played') await countForRace(call, player, { played: delta });
  if (group === 'rewards')
    await countForRace(call, player, { played: await withoutKorl(call, player, delta) });
  if (group === 'invested') await countForRace(call, player, { invested: -delta });
}
