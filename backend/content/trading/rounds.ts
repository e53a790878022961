import { MIN_MOVES } from '../../../records/trading/create.ts';

/** The stocks to predict, in turn. Each set has stocks that move in different directions. */
export const weeks = [
  'AAPL TSLA JPM KO NVDA DIS BA GOOGL',
  'MSFT AMD V NKE NFLX WMT PLTR UBER',
  'AMZN META GS MCD COIN IBM NVDA TSLA',
].map((symbols) => symbols.split(' '));

/** The distance of AI traders' targets, in typical moves of the stock for that time. */
export const aims = { least: MIN_MOVES, most: 1.2 };
