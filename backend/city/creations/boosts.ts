import type { MakersBoost } from '../../../records/creations/boosts.ts';
import { startOfWeek } from '../../../records/week.ts';
import { makersBoosts } from '../../content/creations/boosts.ts';
import type { Call, Order, Player, Reading } from '../../define.ts';
import { openOrders } from '../coins/orders.ts';
import { type MintLimit, quotaOf, showWaiting } from './minting.ts';
import { ownWork } from './standing.ts';

export function makersBoost(code: string | null) {
  return makersBoosts.find((boost) => boost.code === code);
}

function countedBy(code: MakersBoost['code']): NonNullable<MintLimit> | undefined {
  return code === 'feature' ? undefined : code === 'mint_house' ? 'house' : 'render';
}

export async function whyNoBoost(call: Reading, me: Player, order: Pick<Order, 'code' | 'listing'>) {
  const { code, listing } = order;
  const boost = makersBoost(code);
  if (!boost) return 'bad_code';
  const bought = await call.one<{ count: number }>`select count(*)::int as count from boosts
    where player = ${me.id} and code = ${code} and bought_at >= ${startOfWeek(call.now)}`;
  const open = (await openOrders(call, me, ['perk'], order)).filter((other) => other.code === code);
  if (Number(bought?.count) + open.length >= boost.aWeek) return 'perk_max';
  const counted = countedBy(boost.code);
  if (!counted) {
    if (listing !== null) await ownWork(call, me, listing);
    return null;
  }
  const quota = await quotaOf(call, me);
  return quota[counted] < quota[`${counted}_max`] ? 'cr_room' : null;
}

export async function giveBoost(call: Call, me: Player, { code, listing }: Pick<Order, 'code' | 'listing'>) {
  const boost = makersBoost(code);
  if (!boost) return;
  const now = call.now;
  await call.insert('boosts', [{ player: me.id, code, bought_at: now, starts_at: now, ends_at: now }]);
  if (countedBy(boost.code)) {
    // A slot that was bought for a draft stays free.
    const draft = await call.one`select id from creations where id = ${listing} and token is null`;
    return draft ? undefined : showWaiting(call, me, listing);
  }
  await call.all`update creations set featured_until = greatest(featured_until, ${now}) + interval '1 day'
    where id = ${listing}`;
}
