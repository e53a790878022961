import { need } from '../../define.ts';

/** Validates the ticker of something that a player lists. The dollar sign is optional. */
export function tickerIn(input: string) {
  const ticker = input.trim().replace(/^\$/, '').toUpperCase();
  need(/^[A-Z][A-Z\d]{2,7}$/.test(ticker), 'bad_ticker');
  return ticker;
}
