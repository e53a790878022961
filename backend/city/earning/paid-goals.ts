import { type Call, ledger, need, type Player, type Reading } from '../../define.ts';

export const goalCoins = ledger({
  mission: { income: 'rent' },
  quest: { income: 'rent' },
  challenge: { income: 'rent' },
  season: { income: 'rent' },
  achievement: { income: 'rent' },
  story: { income: 'rent' },
  'park goal': { income: 'rent' },
  'zezo milestone': { income: 'rent' },
  'clan bonus': { income: 'rent' },
});

/** Also the ledger's names for these coins. */
export type Source =
  | 'mission'
  | 'achievement'
  | 'challenge'
  | 'story'
  | 'quest'
  | 'season'
  | 'park goal'
  | 'zezo milestone'
  | 'clan bonus';

export interface PaidGoal {
  source: Source;
  code: string;
  /** The first day of a repeating goal's period (YYYY-MM-DD). */
  day?: string;
}

const ONCE = '-infinity';

/** Refuses with `claimed` if it was paid before, even by another tab at the same moment. */
export async function payOnce(call: Call, me: Player, { source, code, day = ONCE }: PaidGoal, coins: number) {
  const isNew =
    await call.one`insert into paid_goals values (${me.id}, ${source}, ${day}, ${code}, ${coins}, ${call.now})
    on conflict do nothing returning code`;
  need(isNew, 'claimed');
  if (coins) await call.pay(me.id, coins, source);
}

/** Skips goals that were paid before. Returns the coins for each of the others. */
export async function payAll(
  call: Call,
  me: Player,
  { source, day = ONCE }: Omit<PaidGoal, 'code'>,
  goals: { code: string; coins: number }[],
) {
  const paid = await call.all<{ coins: number }>`insert into paid_goals
    select ${me.id}, ${source}, ${day}::date, code, coins, ${call.now}::timestamptz
    from json_to_recordset(${JSON.stringify(goals)}) as goals (code text, coins bigint)
    on conflict do nothing returning coins`;
  const coins = paid.map((goal) => goal.coins);
  const sum = coins.reduce((all, each) => all + each, 0);
  if (sum) await call.pay(me.id, sum, source);
  return coins;
}

/** The codes of paid goals, with the time of each payment. */
export async function paidGoals(call: Reading, me: Player, source: Source, day = ONCE) {
  type Paid = { source: Source; code: string; at: Date };
  // Reads all sources, so that several callers share one cached query.
  const paid =
    await call.all<Paid>`select source, code, at from paid_goals where player = ${me.id} and day = ${day}`;
  return new Map(paid.flatMap((goal) => (goal.source === source ? [[goal.code, goal.at]] : [])));
}
