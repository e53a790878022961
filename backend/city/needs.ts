import { NEED_ACTS, type NeedAct, type NeedsMe } from '../../records/needs.ts';
import { HOUR, MINUTE } from '../../records/time.ts';
import { type Call, type Player, type Reading, rentBonus } from '../define.ts';
import { COOLDOWN_HOURS, INITIAL_LEVEL, levelAfter, moodBonus, POINTS_PER_MINUTE } from './economy/needs.ts';

/** Activities that fill a need minute by minute. */
const ACTIVITIES = { meet: 'social', dance: 'fun' } as const;
const FILLS = { ...NEED_ACTS, ...ACTIVITIES };

export async function needsOf(call: Reading, player: Player): Promise<NeedsMe> {
  const done = await call.all<{
    act: keyof typeof FILLS;
    level: number;
    at: Date;
  }>`select act, level, at from needs
    where player = ${player.id} order by at`;
  // Full when the player joins, and falling from then on.
  const social = levelAfter(100, (call.now.getTime() - player.created_at.getTime()) / HOUR);
  const levels = { energy: INITIAL_LEVEL, hygiene: INITIAL_LEVEL, fun: INITIAL_LEVEL, social };
  const next = { sleep_next: null, shower_next: null, play_next: null } as Pick<NeedsMe, `${NeedAct}_next`>;
  for (const { act, level, at } of done) {
    const elapsed = call.now.getTime() - at.getTime();
    levels[FILLS[act]] = levelAfter(level, elapsed / HOUR);
    if (act in NEED_ACTS && elapsed < COOLDOWN_HOURS * HOUR)
      next[`${act as NeedAct}_next`] = new Date(at.getTime() + COOLDOWN_HOURS * HOUR).toISOString();
  }
  const all = Object.values(levels);
  const mood = Math.round(all.reduce((sum, level) => sum + level, 0) / all.length);
  return { mood, bonus_bp: Math.round(10_000 * moodBonus(mood)), ...levels, ...next };
}

export const moodRent = rentBonus({
  share: async (call, owner) => moodBonus((await needsOf(call, owner)).mood),
});

/** Fills the need at most once a minute. */
export async function fillNeed(call: Call, player: Player, activity: keyof typeof ACTIVITIES) {
  const justNow = await call.one`select at from needs
    where player = ${player.id} and act = ${activity} and at > ${new Date(call.now.getTime() - MINUTE)}`;
  if (justNow) return;
  const level = Math.min(100, (await needsOf(call, player))[ACTIVITIES[activity]] + POINTS_PER_MINUTE);
  await call.all`insert into needs values (${player.id}, ${activity}, ${level}, ${call.now})
    on conflict (player, act) do update set level = excluded.level, at = excluded.at`;
}
