import type { DeskPoint } from '../../../../../records/trading/desk.ts';
import { weekBegan } from '../../../../../records/week.ts';
import { get } from '../../../../core/backend.ts';
import { oneAnswer } from '../../../../shared/one-answer.ts';

const LASTS = 120_000;
const DAY = 86_400_000;
/** More than the server gives at once, the newest first. */
const MOST = 2000;

export const RANGES = {
  '1D': { button: '1D', words: 'today' },
  '1W': { button: 'Week', words: 'this week' },
  '1M': { button: '1M', words: 'this month' },
  ALL: { button: 'ALL', words: 'all time' },
};

export type Range = keyof typeof RANGES;

/** The S&P 500, among the names of players. */
export const SPY = '$spy';

const readers = new Map<string, () => Promise<DeskPoint[]>>();

/** What an account was worth, and the S&P 500 beside it, the oldest first. */
export function historyOf(key: string, range: Range) {
  const name = `${key}|${range}`;
  const read = readers.get(name) ?? oneAnswer(() => ask(key, range), LASTS);
  readers.set(name, read);
  return read();
}

async function ask(key: string, range: Range) {
  const whose = `handle_key=in.(${encodeURIComponent(key)},${encodeURIComponent(SPY)})`;
  const from = perfFrom(range);
  const since = from ? `&at=gte.${from.toISOString()}` : '';
  const rows = await get<DeskPoint[]>(
    `desk_history?select=handle_key,at,value&${whose}${since}&order=at.desc&limit=${MOST}`,
  );
  return rows.reverse();
}

function perfFrom(range: Range) {
  if (range === '1D') return new Date(Date.now() - DAY);
  if (range === '1M') return new Date(Date.now() - 30 * DAY);
  return range === '1W' ? weekBegan(new Date()) : undefined;
}
