import type { Currency } from '../../../records/markets/offers.ts';
import { rpc } from '../../core/backend.ts';
import { refuse } from '../../map/sync/refusing.ts';

/**
 * From where to where a player's bid may be, and where it begins: beyond that, its owner could never accept it. Whoever
 * can't bid hears why, and gets nothing.
 */
export async function bidsFor(
  p_kind: string,
  p_id: number,
  p_currency: Currency,
  { least = 1, usual }: { least?: number; usual?: number | undefined },
) {
  const asked = { p_kind, p_id, p_currency, p_least: least };
  const range = await rpc('empire_offer_prices', asked).catch((refusal) => refuse(refusal));
  if (!range || !usual) return range;
  return { ...range, value: Math.min(range.most, Math.max(range.least, usual)) };
}
