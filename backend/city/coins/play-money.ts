import { weekBegan } from '../../../records/week.ts';
import { type Player, type Reading, recordPart } from '../../define.ts';

/** Coins bought with play money this week, in dollars; null with real money. */
export async function coinsBought(call: Reading, { id }: Pick<Player, 'id'>) {
  if (!call.isPlayMoney) return { coins_bought: null };
  const since = weekBegan(call.now);
  const sums = await call.one<{ packs: number; burned: number }>`select
    (select coalesce(sum(code::int), 0)::int from payments
      where player = ${id} and kind = 'coins' and outcome = 'credited' and paid_at >= ${since}) as packs,
    (select coalesce(sum(korl * dollars), 0)::float from burns join burn_codes using (code)
      where player = ${id} and mode = 'coins' and at >= ${since}) as burned`;
  return { coins_bought: sums ? sums.packs + sums.burned : 0 };
}

export const ownCoinsBought = recordPart(coinsBought);
