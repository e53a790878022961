import type { SeasonState } from '../../../records/contests/season.ts';
import { dateBegan, dateOf } from '../../../records/week.ts';
import { attacksSince } from '../../city/clans/attacks.ts';
import { canBeReached } from '../../city/earning/aims.ts';
import { paidGoals, payAll } from '../../city/earning/paid-goals.ts';
import { daysXp } from '../../city/earning/season-days.ts';
import { reward } from '../../city/economy/rewards.ts';
import { empireOf } from '../../city/empire.ts';
import { vipUntil } from '../../city/vips.ts';
import { seasonKinds, seasonRewards, seasonRules } from '../../content/goals/season.ts';
import { need, type Player, proc, type Reading, reads } from '../../define.ts';

const { levels: TOP, per_level } = seasonRules;

/** The month of a time, or one before it, in UTC. */
function monthOf(at: Date, before = 0) {
  const first = (more: number) => new Date(Date.UTC(at.getUTCFullYear(), at.getUTCMonth() - before + more));
  return { starts: first(0), ends: first(1), day: dateOf(first(0)) };
}

type Month = ReturnType<typeof monthOf>;

async function xpOf(call: Reading, me: Player, { starts, ends }: Month) {
  const days = await daysXp(call, me.id, starts, ends);
  const attacks = (since: Date) => attacksSince(call, me.id, 'clash', since);
  const made = (await attacks(starts)) - (await attacks(ends));
  const madeToday = await attacks(dateBegan(dateOf(call.now)));
  const { attack } = seasonRules;
  return { xp: days.xp + attack * made, today: days.today + attack * madeToday };
}

interface Track {
  day: string;
  xp: number;
  today: number;
  level: number;
  /** By their codes, "free 7" or "vip 7". */
  paid: Map<string, Date>;
  open: { code: string; coins: number }[];
}

/** How far a player came in a month, and which of its rewards are still to be collected. */
async function trackOf(
  call: Reading,
  me: Player,
  month: Month,
  { isVip, rank }: { isVip: boolean; rank: number },
): Promise<Track> {
  const { xp, today } = await xpOf(call, me, month);
  const level = Math.min(TOP, Math.floor(xp / per_level));
  const paid = await paidGoals(call, me, 'season', month.day);
  const reached = coinsOf(rank).slice(0, level);
  const open = reached
    .flatMap(({ n, coins, vip }) => [
      { code: `free ${n}`, coins },
      ...(isVip ? [{ code: `vip ${n}`, coins: vip }] : []),
    ])
    .filter(({ code }) => !paid.has(code));
  return { day: month.day, xp, today, level, paid, open };
}

/** What the levels of the track pay at a level of the empire. */
function coinsOf(rank: number) {
  return seasonRewards.map(({ level, free, vip }) => ({
    n: level,
    coins: reward('season', rank, free),
    vip: reward('season', rank, vip),
  }));
}

/** This month's track and the one before: what was reached on its last evening can be collected for a month more. */
async function tracksOf(call: Reading, me: Player) {
  const who = { isVip: (await vipUntil(call, me)) !== null, rank: (await empireOf(call, me)).level };
  const now = await trackOf(call, me, monthOf(call.now), who);
  const before = await trackOf(call, me, monthOf(call.now, 1), who);
  return { now, before, ...who };
}

export const empire_season_me = reads({}, async (call): Promise<SeasonState> => {
  const me = await call.visitor();
  const { starts, ends } = monthOf(call.now);
  const tracks = me && (await tracksOf(call, me));
  const { xp = 0, today = 0, level = 0, open = [], paid = new Map() } = tracks?.now ?? {};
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

/** Pays for every level that was reached and not collected yet. */
export const empire_season_claim = proc({}, async (call) => {
  const me = await call.me();
  const { now, before } = await tracksOf(call, me);
  const paid: number[] = [];
  for (const { day, open } of [before, now])
    paid.push(...(await payAll(call, me, { source: 'season', day }, open)));
  need(paid.length, 'season_none');
  return { coins: paid.reduce((sum, coins) => sum + coins, 0), rewards: paid.length };
});
