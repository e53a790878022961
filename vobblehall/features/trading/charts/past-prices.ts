import { WEEK } from '../../../../records/time.ts';
import type { PastPrice } from '../../../../records/trading/desk.ts';
import { get } from '../../../core/backend.ts';
import { memoize } from '../../../shared/memoize.ts';
import { deskPrice } from '../prices.ts';

/** There is a new price every half hour. */
const MAX_AGE_MS = 10 * 60_000;

type Past = Pick<PastPrice, 'at' | 'price'>;

const readers = new Map<string, () => Promise<Past[]>>();

/** Prices for each half hour of trading in the last 14 days, oldest first, followed by the current one. */
export async function pastPrices(symbol: string): Promise<Past[]> {
  const read = readers.get(symbol) ?? memoize(() => ask(symbol), MAX_AGE_MS);
  readers.set(symbol, read);
  const past = await read();
  // New cities are still computing their past prices, so don't cache these.
  if (!(Date.parse(past[0]?.at ?? '') < Date.now() - WEEK)) readers.delete(symbol);
  const now = deskPrice(symbol);
  const isNew = now && now.updated_at > (past.at(-1)?.at ?? '');
  return isNew ? [...past, { at: now.updated_at, price: now.price }] : past;
}

function ask(symbol: string) {
  return get<Past[]>(`price_hist?select=at,price&symbol=eq.${symbol}&order=at`);
}
