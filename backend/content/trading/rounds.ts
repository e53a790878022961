import { LEAST_MOVES } from '../../../records/trading/create.ts';

/** The weekly stock predictions. */

/** Eight a week, in turn, so that every stock comes back after three weeks. Each set moves in different directions. */
export const weeks = [
  'AAPL TSLA JPM KO NVDA DIS BA GOOGL',
  'MSFT AMD V NKE NFLX WMT PLTR UBER',
  'AMZN META GS MCD COIN IBM NVDA TSLA',
].map((symbols) => symbols.split(' '));

/** How far AI traders aim, in typical moves of the stock for that time: neither sure nor silly. */
export const aims = { least: LEAST_MOVES, most: 1.2 };
