import type { Income } from '../../../records/money/wall-street.ts';
import type { CoinName } from '../../content/coins.ts';
import { type Call, once, type Player, type Reading } from '../../define.ts';

/** The ledger's names of income, with their headings on the boards. */
function incomes({ rules }: Reading) {
  return Object.entries(rules.ledger).flatMap(([kind, { income: source }]) =>
    source ? { kind, source } : [],
  );
}

/** A player's income by heading, this week and in total. */
export async function incomeOf(call: Reading, player: string) {
  const sums = await call.all<{ source: keyof Income; week: number; all: number }>`
    select source, sum(delta) as all,
      coalesce(sum(delta) filter (where at >= date_trunc('week', ${call.now}::timestamptz, 'Europe/Amsterdam')), 0) as week
    from ledger join json_to_recordset(${JSON.stringify(incomes(call))}) as income (source text, kind text) using (kind)
    where player = ${player} group by source`;
  const none: Income = { rampway: 0, bourseway: 0, rent: 0, bell: 0, burn: 0 };
  const week = { ...none };
  const all = { ...none };
  for (const sum of sums) {
    week[sum.source] = sum.week;
    all[sum.source] = sum.all;
  }
  return { week, all };
}

/** Boards read this sum, as a week of the ledger is too long to add up. */
export async function countIncome(call: Call, player: string, delta: number, kind: CoinName) {
  if (!call.rules.ledger[kind]?.income) return;
  await call.all`insert into week_incomes as known
    values (${player}, date_trunc('week', ${call.now}::timestamptz at time zone 'Europe/Amsterdam')::date, ${delta})
    on conflict (player) do update set week = excluded.week,
      coins = excluded.coins + case when known.week = excluded.week then known.coins else 0 end`;
}

/** Adds up the current week for older cities. */
export const incomeSoFar = once((call) => {
  return call.all`insert into week_incomes
    select player, date_trunc('week', ${call.now}::timestamptz at time zone 'Europe/Amsterdam')::date, sum(delta)
    from ledger where at >= date_trunc('week', ${call.now}::timestamptz, 'Europe/Amsterdam')
      and kind = any(${incomes(call).map(({ kind }) => kind)})
    group by player on conflict (player) do nothing`;
});

export function topEarners(call: Reading) {
  return call.all<{ handle: string; earned: number }>`select handle, coins as earned
    from week_incomes join players on players.id = player
    where week = date_trunc('week', ${call.now}::timestamptz at time zone 'Europe/Amsterdam')::date
      and coins > 0 and not is_bot
    order by coins desc, handle limit 5`;
}

/** The ledger shows the part of some bonuses separately. */
export async function payIncome(call: Call, player: Player, income: number, kind: CoinName) {
  const parts = [{ kind, coins: income }];
  for (const { apart } of Object.values(call.rules.rentBonuses)) {
    const [plain] = parts;
    if (!apart || !plain) continue;
    const coins = await apart.of(call, player, plain.coins);
    plain.coins -= coins;
    parts.push({ kind: apart.kind, coins });
  }
  for (const part of parts) if (part.coins) await call.pay(player.id, part.coins, part.kind);
}
