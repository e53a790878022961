import { WEEK } from '../../../../records/time.ts';
import type { PastPrice } from '../../../../records/trading/desk.ts';
import { get } from '../../../core/backend.ts';
import { memoize } from '../../../shared/memoize.ts';
import { deskPrice } from '../prices.ts';

/** A new price comes each half hour. */
const LASTS = 10 * 60_000;

type Past = Pick<PastPrice, 'at' | 'price'>;

const readers = new Map<string, () => Promise<Past[]>>();

/** What something has cost in each half hour of trading for 14 days, the oldest first, and what it costs now. */
export async function pastPrices(symbol: string): Promise<Past[]> {
  const read = readers.get(symbol) ?? memoize(() => ask(symbol), LASTS);
  readers.set(symbol, read);
  const past = await read();
  // A young city still works out what everything has cost before, so it is asked again.
  if (!(Date.parse(past[0]?.at ?? '') < Date.now() - WEEK)) readers.delete(symbol);
  const now = deskPrice(symbol);
  const isNew = now && now.updated_at > (past.at(-1)?.at ?? '');
  return isNew ? [...past, { at: now.updated_at, price: now.price }] : past;
}

function ask(symbol: string) {
  return get<Past[]>(`price_hist?select=at,price&symbol=eq.${symbol}&order=at`);
}
