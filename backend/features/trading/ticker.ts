import { need } from '../../define.ts';

/** The ticker that a player gives to something of their own, with or without a dollar sign. */
export function tickerIn(given: string) {
  const ticker = given.trim().replace(/^\$/, '').toUpperCase();
  need(/^[A-Z][A-Z\d]{2,7}$/.test(ticker), 'bad_ticker');
  return ticker;
}
