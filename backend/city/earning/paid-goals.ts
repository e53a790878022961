/** Pays for goals, each once. */
import { type Call, need, type Player, type Reading } from '../../define.ts';

/** Each is also the kind of its coins in the ledger. */
export type Source = 'mission' | 'achievement' | 'challenge' | 'story' | 'quest';

export interface PaidGoal {
  source: Source;
  code: string;
  /** The first day of the time for which a goal that comes back is paid, written YYYY-MM-DD. */
  day?: string;
}

const ONCE = '-infinity';

/** Refuses with `claimed` what was paid before, also when two tabs ask at the same moment. */
export async function payOnce(call: Call, me: Player, { source, code, day = ONCE }: PaidGoal, coins: number) {
  const isNew =
    await call.one`insert into paid_goals values (${me.id}, ${source}, ${day}, ${code}, ${coins}, ${call.now})
    on conflict do nothing returning code`;
  need(isNew, 'claimed');
  if (coins) await call.pay(me.id, coins, source);
}

/** The codes that a player was paid for, with the time. */
export async function paidGoals(call: Reading, me: Player, source: Source, day = ONCE) {
  const paid = await call.all<{ code: string; at: Date }>`select code, at from paid_goals
    where player = ${me.id} and source = ${source} and day = ${day}`;
  return new Map(paid.map(({ code, at }) => [code, at]));
}
