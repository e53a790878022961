import { VENTURE_LETTERS } from '../../../records/trading/create.ts';
import { need } from '../../define.ts';

const { least, most } = VENTURE_LETTERS.ticker;
const TICKER = new RegExp(`^[A-Z][A-Z\\d]{${least - 1},${most - 1}}$`);

/** Validates the ticker of something that a player lists. The dollar sign is optional. */
export function tickerIn(input: string) {
  const ticker = input.trim().replace(/^\$/, '').toUpperCase();
  need(TICKER.test(ticker), 'bad_ticker');
  return ticker;
}
