import type {
  Prediction,
  PredictionRound,
  RoundSentiment,
  RoundStock,
} from '../../../../records/trading/predictions.ts';
import { get, rpc } from '../../../core/backend.ts';
import { handle } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { PICKS } from '../picks.ts';
import { player } from '../who-plays.ts';

export type Round = PredictionRound & { lock_at: string; close_at: string };

/** The open week, or else the one that waits for its results. */
export const WEEK = {
  round: undefined as Round | undefined,
  stocks: [] as RoundStock[],
  crowd: new Map<string, RoundSentiment>(),
  mine: new Map<string, Prediction>(),
  last: undefined as Round | undefined,
  hasFailed: false,
  /** Whether the first request has finished. Before that, there only seems to be no round. */
  hasFinished: false,
};

/** Called after each request, even if it has failed. */
export const weekLoaded = slot(() => {});

export function takesPicks({ round } = WEEK) {
  return round !== undefined && cityNow() < Date.parse(round.lock_at);
}

/** Whether to reload the week: its state has changed since, or the last request failed. */
export function isStale({ round, hasFailed, hasFinished } = WEEK) {
  // The first request is still running.
  if (!hasFinished) return false;
  return hasFailed || !round || (PICKS.open && !takesPicks()) || cityNow() > Date.parse(round.close_at);
}

const newRequest = requestOrder();

export async function readWeek() {
  const { isLatest } = newRequest();
  const week = await read().catch(() => null);
  // Another player may have signed in meanwhile.
  if (!isLatest()) return;
  Object.assign(WEEK, week, { hasFailed: !week, hasFinished: true });
  Object.assign(PICKS, {
    made: WEEK.mine.size,
    stocks: week ? WEEK.stocks.length : PICKS.stocks,
    open: takesPicks(),
  });
  weekLoaded();
}

async function read() {
  const rounds = await get<PredictionRound[]>('vobble_rounds?select=*&order=week_start.desc&limit=3');
  const weeks = rounds.filter((round): round is Round => round.lock_at !== null);
  const running = weeks.filter(({ status }) => status !== 'settled');
  const round = running.find((each) => takesPicks({ ...WEEK, round: each })) ?? running[0];
  const last = weeks.find(({ status }) => status === 'settled');
  if (!round) return { round, last, stocks: [], crowd: new Map(), mine: new Map() };
  const [stocks, crowd, own] = await Promise.all([
    stocksOf(round),
    get<RoundSentiment[]>(`vobble_sentiment?select=*&round_id=eq.${round.id}`),
    handle() ? rpc('my_predictions', { p_round: round.id, ...player() }) : [],
  ]);
  return { round, last, stocks, crowd: bySymbol(crowd), mine: bySymbol(own) };
}

export function stocksOf({ id }: Round) {
  return get<RoundStock[]>(`vobble_stocks?select=*&round_id=eq.${id}&order=symbol`);
}

export function bySymbol<Row extends { symbol: string }>(rows: Row[]) {
  return new Map(rows.map((row) => [row.symbol, row]));
}
