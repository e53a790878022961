import type { PastPrice } from '../../../../records/trading/desk.ts';
import { anyOf, between } from '../../../shared/chance.ts';
import { pastPrices } from '../charts/past-prices.ts';
import { TRADED } from '../prices.ts';

/** Prices that are shown, and those behind the curtain. */
export const BZN = 36;
export const BZH = 12;
const ALL = BZN + BZH;
/** So many assets are tried, and so many windows of each. */
const TRIES = { assets: 11, windows: 6 };
/** What moves less is no question. */
const LEAST_CHANGE = 0.0015;

export interface BlitzQuestion {
  sym: string;
  name: string;
  win: number[];
  /** From the last price shown to the last one, as a part of it. */
  ch: number;
  up: boolean;
}

let next: Promise<BlitzQuestion | undefined> | undefined;
let last = '';

/** Has the next question made while the player looks at another one. */
export function bzPrep() {
  next ??= bzMake();
  return next;
}

/** The question that was made ahead, for the one who asks now. */
export function takeQuestion() {
  const question = bzPrep();
  next = undefined;
  return question;
}

/** None where hardly any prices are known. */
async function bzMake() {
  const assets = TRADED.filter(({ symbol }) => symbol !== 'PEAK' && symbol !== last);
  for (let tried = 0; tried < TRIES.assets; tried++) {
    const { symbol: sym, name } = assets.splice(Math.floor(between(0, assets.length)), 1)[0] ?? anyOf(TRADED);
    const past = await pastPrices(sym).catch((): PastPrice[] => []);
    const found = windowOf(past.map(({ price }) => price).filter((price) => price > 0));
    if (!found) continue;
    last = sym;
    return { sym, name, ...found };
  }
}

/** Some stretch of it in which the price moves behind the curtain. */
function windowOf(prices: readonly number[]) {
  if (prices.length < ALL + 4) return;
  const stride = Math.max(1, Math.floor(prices.length / (2.5 * ALL)));
  const thinned = prices.filter((_, index) => index % stride === 0);
  const list = thinned.length < ALL ? prices : thinned;
  for (let tried = 0; tried < TRIES.windows; tried++) {
    const start = Math.floor(between(0, list.length - ALL + 1));
    const win = list.slice(start, start + ALL);
    const [shown, end] = [win[BZN - 1] ?? 0, win[ALL - 1] ?? 0];
    const ch = end / shown - 1;
    if (Math.abs(ch) >= LEAST_CHANGE) return { win, ch, up: ch > 0 };
  }
}
