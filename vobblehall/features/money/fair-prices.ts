import { ALL_KORL } from '../../../records/wallet/payments.ts';
import { rpc } from '../../core/backend.ts';
import { pts } from '../../shared/format.ts';

export interface Range {
  least: number;
  most: number;
}

/**
 * Returns the range of $KORL prices that the server accepts for something that the player sells. If the request fails,
 * any price is in range.
 */
export function fairPrices(kind: string, id: number): Promise<Range> {
  return rpc('empire_fair_prices', { p_kind: kind, p_id: id }).catch(() => ({ least: 1, most: ALL_KORL }));
}

export function clampToRange(price: number, range: Range) {
  return Math.min(range.most, Math.max(range.least, price));
}

/** The server refuses prices far from the worth, as they could hide a gift. */
export function fairRange({ least, most }: Range) {
  return `You choose, from ${pts(least)} to ${pts(most)}.`;
}
