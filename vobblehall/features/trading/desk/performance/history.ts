import { DAY } from '../../../../../records/time.ts';
import type { DeskPoint } from '../../../../../records/trading/desk.ts';
import { startOfWeek } from '../../../../../records/week.ts';
import { get } from '../../../../core/backend.ts';
import { cityNow } from '../../../../shared/city-clock.ts';
import { memoize } from '../../../../shared/memoize.ts';

const MAX_AGE_MS = 120_000;
/** The server returns fewer rows at a time, newest first. */
const MAX_ROWS = 2000;

export const RANGES = {
  '1D': { button: '1D', words: 'today' },
  '1W': { button: 'Week', words: 'this week' },
  '1M': { button: '1M', words: 'this month' },
  ALL: { button: 'ALL', words: 'all time' },
};

export type Range = keyof typeof RANGES;

/** Stands for the S&P 500 among the players' names. */
export const SPY = '$spy';

const readers = new Map<string, () => Promise<DeskPoint[]>>();

/** The values of an account and of the S&P 500, oldest first. Both have a value for the start of the range. */
export function historyOf(key: string, range: Range) {
  const name = `${key}|${range}`;
  const read = readers.get(name) ?? memoize(() => ask(key, range), MAX_AGE_MS);
  readers.set(name, read);
  return read();
}

async function ask(key: string, range: Range) {
  const both = `in.(${encodeURIComponent(key)},${encodeURIComponent(SPY)})`;
  const from = perfFrom(range)?.toISOString();
  if (!from) return (await newest(both, MAX_ROWS)).reverse();
  // Values are only stored when they change, so the first one may be older than the range.
  const [rows, ...before] = await Promise.all([
    newest(`${both}&at=gte.${from}`, MAX_ROWS),
    ...[key, SPY].map((each) => newest(`eq.${encodeURIComponent(each)}&at=lt.${from}`, 1)),
  ]);
  return [...before.flat().map((point) => ({ ...point, at: from })), ...rows.reverse()];
}

function newest(filter: string, count: number) {
  return get<DeskPoint[]>(
    `desk_history?select=handle_key,at,value&handle_key=${filter}&order=at.desc&limit=${count}`,
  );
}

function perfFrom(range: Range) {
  if (range === '1D') return new Date(cityNow() - DAY);
  if (range === '1M') return new Date(cityNow() - 30 * DAY);
  return range === '1W' ? startOfWeek(new Date(cityNow())) : undefined;
}
