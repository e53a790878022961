import { rpc } from '../../../../core/backend.ts';
import { memoize } from '../../../../shared/memoize.ts';

const MAX_AGE_MS = 60_000;
const FIRST_SYMBOLS = ['KORL', 'AVAX', 'BTC', 'ETH', 'SOL'];

interface Change {
  text: string;
  isUp: boolean;
}

let changes: Change[] = [];
/** Recent prices of each asset, oldest first. */
let days: number[][] = [];

const read = memoize(async () => {
  const { prices } = await rpc('empire_stocks_info');
  days = prices.map(({ day }) => day).filter((day) => day.length > 2);
  const all = prices.flatMap(({ s, p, prev }) => (prev ? { s, change: p / prev - 1 } : []));
  const first = all.filter(({ s }) => FIRST_SYMBOLS.includes(s));
  changes = [...first, ...all.filter(({ s }) => !FIRST_SYMBOLS.includes(s))]
    .slice(0, 14)
    .map(({ s, change }) => ({
      text: `${s} ${change < 0 ? '▼' : '▲'} ${Math.abs(100 * change).toFixed(1)}%`,
      isUp: change >= 0,
    }));
}, MAX_AGE_MS);

/** Returns the price changes since the last close. Empty until they are loaded. */
export function tickerText() {
  read().catch(() => {});
  return changes;
}

/** Returns the chart of one asset, as heights from 0 to 1. */
export function chartOf(index: number) {
  const day = days[index % Math.max(1, days.length)] ?? [];
  const [least, most] = [Math.min(...day), Math.max(...day)];
  return day.map((price) => (most > least ? (price - least) / (most - least) : 0.5));
}
