import type { Income } from '../../../records/money/wall-street.ts';
import type { Call, Player, Reading } from '../../define.ts';

/** The ledger's kinds that are income, with their sources. */
function incomes({ rules }: Reading) {
  return Object.entries(rules.ledger).flatMap(([kind, { income: source }]) =>
    source ? { kind, source } : [],
  );
}

/** What a player has earned since Monday, and in all. */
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

/** The players who have earned most since Monday. */
export function topEarners(call: Reading) {
  return call.all<{ handle: string; earned: number }>`select handle, sum(delta) as earned
    from ledger join players on players.id = player
    where at >= date_trunc('week', ${call.now}::timestamptz, 'Europe/Amsterdam')
      and kind = any(${incomes(call).map(({ kind }) => kind)}) and not is_bot
    group by handle having sum(delta) > 0 order by earned desc, handle limit 5`;
}

/** Pays what land and maps bring. What some bonuses have added to it is noted apart. */
export async function payIncome(call: Call, player: Player, income: number, kind: string) {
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
