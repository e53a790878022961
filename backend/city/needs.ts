import { NEED_ACTS, type NeedAct, type NeedsMe } from '../../records/needs.ts';
import type { Player, Reading } from '../define.ts';
import { levelAfter, moodBonus, ON_ARRIVAL, REST } from './economy/needs.ts';

const HOUR = 3_600_000;

/** How a player feels now. */
export async function needsOf(call: Reading, player: Player): Promise<NeedsMe> {
  const done = await call.all<{ act: NeedAct; level: number; at: Date }>`select act, level, at from needs
    where player = ${player.id}`;
  // There is no place yet to miss anybody from.
  const levels = { energy: ON_ARRIVAL, hygiene: ON_ARRIVAL, fun: ON_ARRIVAL, social: 100 };
  const next = { sleep_next: null, shower_next: null, play_next: null } as Pick<NeedsMe, `${NeedAct}_next`>;
  for (const { act, level, at } of done) {
    const passed = call.now.getTime() - at.getTime();
    levels[NEED_ACTS[act]] = levelAfter(level, passed / HOUR);
    if (passed < REST * HOUR) next[`${act}_next`] = new Date(at.getTime() + REST * HOUR).toISOString();
  }
  const all = Object.values(levels);
  const mood = Math.round(all.reduce((sum, level) => sum + level, 0) / all.length);
  return { mood, bonus_bp: Math.round(10_000 * moodBonus(mood)), ...levels, ...next };
}
