import { dayOf } from '../../../records/day.ts';
import { GIFT } from '../../../records/players/profiles.ts';
import { type Call, need, type Player } from '../../define.ts';
import { recordPrivateDeal } from '../coins/favours.ts';
import { afterTax } from '../economy/markets/taxes.ts';

/** Gives coins, and returns how many arrive. */
export async function give(call: Call, from: Player, to: Player, coins: number, note: string | null) {
  const today = await call.one<{ given: number; taken: number }>`select
      coalesce(sum(coins) filter (where sender = ${from.id}), 0)::bigint as given,
      coalesce(sum(coins) filter (where receiver = ${to.id}), 0)::bigint as taken
    from gifts where (sender = ${from.id} or receiver = ${to.id})
      and (at at time zone 'Europe/Amsterdam')::date = ${dayOf(call.now)}::date`;
  const { given = 0, taken = 0 } = today ?? {};
  need(given + coins <= GIFT.aDay, 'gift_limit');
  need(taken + coins <= GIFT.aDay, 'gift_full');
  await recordPrivateDeal(call, { player: from, gain: -coins }, { player: to, gain: coins });
  const got = afterTax(coins, 'gift');
  await call.pay(from.id, -coins, 'gift');
  await call.pay(to.id, got, 'gift');
  await call.all`insert into gifts (sender, receiver, at, coins, got, note)
    values (${from.id}, ${to.id}, ${call.now}, ${coins}, ${got}, ${note})`;
  return got;
}
