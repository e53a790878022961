import { ALL_KORL } from '../../../records/wallet/payments.ts';
import { rpc } from '../../core/backend.ts';
import { pts } from '../../shared/format.ts';

export interface Range {
  least: number;
  most: number;
}

/** From where to where the player may ask $KORL for something of theirs, so that others may pay it; any price where the server can't tell. */
export function fairPrices(kind: string, id: number): Promise<Range> {
  return rpc('empire_fair_prices', { p_kind: kind, p_id: id }).catch(() => ({ least: 1, most: ALL_KORL }));
}

/** What comes closest to a price within a range. */
export function closestTo(price: number, range: Range) {
  return Math.min(range.most, Math.max(range.least, price));
}

/** What is far from its worth is refused, as it could be a gift. */
export function fairRange({ least, most }: Range) {
  return `You choose, from ${pts(least)} to ${pts(most)}.`;
}
