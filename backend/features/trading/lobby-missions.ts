/** The lobby's daily missions and weekly challenges. They bring experience points instead of coins. */
import { dayOf } from '../../../records/day.ts';
import { DAY, WEEK } from '../../../records/time.ts';
import { LOBBY_MISSIONS, type LobbyMission } from '../../../records/trading/lobby-missions.ts';
import { dateOf, gameWeek } from '../../../records/week.ts';
import { progressOf, reachableBy } from '../../city/earning/aims.ts';
import { dailyPool, weeklyPool } from '../../content/goals/lobby-missions.ts';
import { handle, need, optional, type Player, proc, type Reading, reads, text } from '../../define.ts';
import { giveXp } from '../players/levels/experience.ts';

const daily = {
  ...LOBBY_MISSIONS.daily,
  source: 'daily mission',
  pool: dailyPool,
  first: dayOf,
  length: DAY,
};
const weekly = {
  ...LOBBY_MISSIONS.weekly,
  source: 'weekly challenge',
  pool: weeklyPool,
  first: (now: Date) => dateOf(gameWeek(now).monday),
  length: WEEK,
};
type Kind = typeof daily;

/** Always includes the check-in. The others take turns, so that none is repeated at once if there are enough. */
async function currentMissions(call: Reading, { pool, count, first, length }: Kind, me?: Player) {
  const [checkIn, ...others] = pool.filter(await reachableBy(call, me));
  const offset = Math.floor(Date.parse(first(call.now)) / length) * (count - 1);
  const next = others.map((_, index) => others[(offset + index) % others.length]);
  return [checkIn, ...next.slice(0, count - 1)].flatMap((mission) => mission ?? []);
}

async function missionsOf(call: Reading, kind: Kind, me?: Player): Promise<LobbyMission[]> {
  const missions = await currentMissions(call, kind, me);
  const since = kind.first(call.now);
  const countFor = me && (await progressOf(call, me, missions, { since }));
  const paid = await call.all<{ occasion: string }>`select occasion from experience
    where player = ${me?.id ?? ''} and source = ${kind.source} and starts_with(occasion, ${since})`;
  return missions.map(({ code, title, event, goal }) => {
    const progress = Math.min(goal, countFor?.(event) ?? 0);
    const claimed = paid.some(({ occasion }) => occasion === `${since} ${code}`);
    return { code, title, progress, goal, done: progress >= goal, claimed };
  });
}

function listOf(kind: Kind) {
  return reads({ p_handle: optional(handle) }, async (call, { p_handle }) => {
    // Guests only have a name, and may not have played yet.
    const guest = () =>
      call.one<Player>`select * from players where handle_key = ${p_handle?.toLowerCase()} and account is null`;
    return missionsOf(call, kind, (await call.signedInPlayer()) ?? (await guest()));
  });
}

/** Pays for a mission, with the bonus if it was the last one. Returns the sum. */
function claimOf(kind: Kind) {
  const shape = { p_handle: optional(handle), p_device: optional(text), p_code: text };
  return proc(shape, async (call, { p_handle, p_device, p_code }) => {
    const me = await call.player(p_handle, p_device);
    const missions = await missionsOf(call, kind, me);
    const mission = missions.find(({ code }) => code === p_code);
    need(mission, 'bad_mission');
    need(mission.done, 'not_done');
    const { source, each, all } = kind;
    const give = (part: string, xp: number) =>
      giveXp(call, me, { source, occasion: `${kind.first(call.now)} ${part}`, xp });
    need(await give(p_code, each), 'claimed');
    const isLast = missions.every(({ code, claimed }) => claimed || code === p_code);
    return isLast && (await give('all', all)) ? each + all : each;
  });
}

export const daily_missions = listOf(daily);
export const weekly_challenges = listOf(weekly);
export const mission_claim = claimOf(daily);
export const challenge_claim = claimOf(weekly);
