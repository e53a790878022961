import type { MakersBoost } from '../../../records/creations/boosts.ts';
import { weekBegan } from '../../../records/week.ts';
import { makersBoosts } from '../../content/creations/boosts.ts';
import type { Call, Order, Player, Reading } from '../../define.ts';
import { type Counted, quotaOf } from './minting.ts';
import { ownWork } from './standing.ts';

export function makersBoost(code: string | null) {
  return makersBoosts.find((boost) => boost.code === code);
}

function countedBy(code: MakersBoost['code']): NonNullable<Counted> | undefined {
  return code === 'feature' ? undefined : code === 'mint_house' ? 'house' : 'render';
}

/** Why a maker can't have a boost now: nobody pays for nothing. */
export async function whyNoBoost(
  call: Reading,
  me: Player,
  { code, listing }: Pick<Order, 'code' | 'listing'>,
) {
  const boost = makersBoost(code);
  if (!boost) return 'bad_code';
  const bought = await call.one<{ count: number }>`select count(*)::int as count from boosts
    where player = ${me.id} and code = ${code} and bought_at >= ${weekBegan(call.now)}`;
  if (Number(bought?.count) >= boost.aWeek) return 'perk_max';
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
  await call.fill('boosts', [{ player: me.id, code, bought_at: now, starts_at: now, ends_at: now }]);
  const counted = countedBy(boost.code);
  if (counted) return showWaiting(call, me, counted);
  await call.all`update creations set featured_until = greatest(featured_until, ${now}) + interval '1 day'
    where id = ${listing}`;
}

/** A work that had been one too many comes into the market with the new slot. */
function showWaiting(call: Call, { id }: Player, counted: NonNullable<Counted>) {
  return call.all`update creations set shown_at = ${call.now} where id = (
    select min(id) from creations where creator = ${id} and token is not null and shown_at is null
      and (kind = 'house') = ${counted === 'house'})`;
}
