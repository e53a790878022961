import type { SeasonState } from '../../../records/contests/season.ts';
import { dateOf } from '../../../records/week.ts';
import { canBeReached } from '../../city/earning/aims.ts';
import { payAll } from '../../city/earning/paid-goals.ts';
import { xpSince } from '../../city/earning/season-days.ts';
import { reward } from '../../city/economy/rewards.ts';
import { empireOf } from '../../city/empire.ts';
import { vipUntil } from '../../city/vips.ts';
import { seasonKinds, seasonRewards, seasonRules } from '../../content/goals/season.ts';
import { type Empire, need, type Player, proc, type Reading, reads, together } from '../../define.ts';

const { levels: TOP, per_level } = seasonRules;

/** The month of a date, or an earlier one, in UTC. */
function monthOf(at: Date, before = 0) {
  const first = (more: number) => new Date(Date.UTC(at.getUTCFullYear(), at.getUTCMonth() - before + more));
  return { starts: first(0), ends: first(1), day: dateOf(first(0)) };
}

/** The coins for each level of the season. They depend on the level of the player's empire. */
function coinsOf(rank: number) {
  return seasonRewards.map(({ level, free, vip }) => ({
    n: level,
    coins: reward('season', rank, free),
    vip: reward('season', rank, vip),
  }));
}

/** Progress and open rewards of this month and the last one. Has to be fast, as every page load needs it. */
async function tracksOf(call: Reading, me: Player, { level: rank }: Empire) {
  const months = { now: monthOf(call.now).day, before: monthOf(call.now, 1).day };
  const [vip, gained, rewards] = await together([
    vipUntil(call, me),
    xpSince(call, me.id, months.before),
    call.all<{ day: string; code: string }>`select day, code from paid_goals
      where player = ${me.id} and source = 'season' and day >= ${months.before}`,
  ]);
  const isVip = vip !== null;
  const levels = coinsOf(rank);

  function trackOf(day: string) {
    const { xp = 0, today = 0 } = gained.find(({ month }) => month === day) ?? {};
    const level = Math.min(TOP, Math.floor(xp / per_level));
    /** By code, such as "free 7" or "vip 7". */
    const paid = new Set(rewards.flatMap((each) => (each.day === day ? each.code : [])));
    const open = levels
      .slice(0, level)
      .flatMap(({ n, coins, vip }) => [
        { code: `free ${n}`, coins },
        ...(isVip ? [{ code: `vip ${n}`, coins: vip }] : []),
      ])
      .filter(({ code }) => !paid.has(code));
    return { day, xp, today, level, paid, open };
  }
  return { now: trackOf(months.now), before: trackOf(months.before), isVip, rank };
}

export const empire_season_me = reads({}, async (call): Promise<SeasonState> => {
  const me = await call.signedInPlayer();
  const { starts, ends } = monthOf(call.now);
  const tracks = me && (await tracksOf(call, me, await empireOf(call, me)));
  const { xp = 0, today = 0, level = 0, open = [], paid = new Set() } = tracks?.now ?? {};
  const collected = (kind: string) =>
    seasonRewards.flatMap((each) => (paid.has(`${kind} ${each.level}`) ? each.level : []));
  const kinds = Object.keys(seasonKinds).filter((kind) =>
    seasonKinds[kind]?.some((event) => canBeReached(call, { event, goal: 1 })),
  );
  const before = tracks?.before.open.length ?? 0;
  return {
    signed_in: me !== undefined,
    starts_at: starts.toISOString(),
    ends_at: ends.toISOString(),
    level,
    xp,
    today,
    into: xp - level * per_level,
    open: open.length + before,
    open_before: before,
    vip: tracks?.isVip ?? false,
    rules: { ...seasonRules, kinds },
    levels: coinsOf(tracks?.rank ?? 1),
    free: collected('free'),
    vipc: collected('vip'),
  };
});

export async function readyRewards(call: Reading, me: Player, empire: Empire) {
  const { before, now } = await tracksOf(call, me, empire);
  return [before, now].flatMap(({ day, open }) => open.map((each) => ({ ...each, day })));
}

export const empire_season_claim = proc({}, async (call) => {
  const me = await call.me();
  const { now, before } = await tracksOf(call, me, await empireOf(call, me));
  const paid: number[] = [];
  for (const { day, open } of [before, now])
    paid.push(...(await payAll(call, me, { source: 'season', day }, open)));
  need(paid.length, 'season_none');
  return { coins: paid.reduce((sum, coins) => sum + coins, 0), rewards: paid.length };
});
