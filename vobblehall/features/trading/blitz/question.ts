import type { PastPrice } from '../../../../records/trading/desk.ts';
import { randomBetween, randomItem } from '../../../shared/chance.ts';
import { pastPrices } from '../charts/past-prices.ts';
import { TRADED } from '../prices.ts';

/** The number of visible prices, and of hidden ones. */
export const BZN = 36;
export const BZH = 12;
const QUESTION_LENGTH = BZN + BZH;
/** The number of assets to try, and of windows for each. */
const MAX_ATTEMPTS = { assets: 11, windows: 6 };
/** Skips charts whose hidden part moves less. */
const MIN_CHANGE = 0.0015;

export interface BlitzQuestion {
  sym: string;
  name: string;
  win: number[];
  /** The change from the last visible price to the last one, as a fraction. */
  ch: number;
  up: boolean;
}

let next: Promise<BlitzQuestion | undefined> | undefined;
let last = '';

/** Prepares the next question in advance. */
export function bzPrep() {
  next ??= bzMake();
  return next;
}

export function takeQuestion() {
  const question = bzPrep();
  next = undefined;
  return question;
}

/** Undefined if there are too few prices. */
async function bzMake() {
  const assets = TRADED.filter(({ symbol }) => symbol !== 'PEAK' && symbol !== last);
  for (let tried = 0; tried < MAX_ATTEMPTS.assets; tried++) {
    const { symbol: sym, name } =
      assets.splice(Math.floor(randomBetween(0, assets.length)), 1)[0] ?? randomItem(TRADED);
    const past = await pastPrices(sym).catch((): PastPrice[] => []);
    const found = windowOf(past.map(({ price }) => price).filter((price) => price > 0));
    if (!found) continue;
    last = sym;
    return { sym, name, ...found };
  }
}

/** Finds a window in which the hidden part moves enough. */
function windowOf(prices: readonly number[]) {
  if (prices.length < QUESTION_LENGTH + 4) return;
  const stride = Math.max(1, Math.floor(prices.length / (2.5 * QUESTION_LENGTH)));
  const thinned = prices.filter((_, index) => index % stride === 0);
  const list = thinned.length < QUESTION_LENGTH ? prices : thinned;
  for (let tried = 0; tried < MAX_ATTEMPTS.windows; tried++) {
    const start = Math.floor(randomBetween(0, list.length - QUESTION_LENGTH + 1));
    const win = list.slice(start, start + QUESTION_LENGTH);
    const [visible, end] = [win[BZN - 1] ?? 0, win[QUESTION_LENGTH - 1] ?? 0];
    const ch = end / visible - 1;
    if (Math.abs(ch) >= MIN_CHANGE) return { win, ch, up: ch > 0 };
  }
}
