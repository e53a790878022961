import type { DeskTrade } from '../../../../../records/trading/desk.ts';
import type { PriceCall } from '../../../../../records/trading/trader.ts';
import { get } from '../../../../core/backend.ts';
import { marketOpen } from '../../../../core/page/market-clock.ts';
import { lab, P } from '../../../../core/page/prices.ts';
import { ago, dur, pct, pts, usd } from '../../../../shared/format.ts';
import { loadMood, MOOD, moodLabel } from '../../mood/mood.ts';
import { bellInfo } from '../../mood/opening-bell.ts';
import { BELL_LIMIT_TEXT } from '../../points.ts';
import { deskPrice, readDeskPrices, TRADED } from '../../prices.ts';
import { tl } from '../output.ts';

const CELLS = 20;

export async function price([word = '']: string[]) {
  const symbol = word.replace(/^\$/, '').toUpperCase();
  if (!symbol) return tl('Usage: price AAPL   (try: price korl)', 'dim');
  if (!deskPrice(symbol)) await readDeskPrices();
  // Some coins have a price, but can't be traded at the desk.
  const found = deskPrice(symbol) ?? P.get(symbol);
  if (found) return tl(`${lab(symbol)}  ${usd(found.price)}   updated ${ago(found.updated_at)}`, 'ok');
  const tickers = TRADED.flatMap((asset) => (deskPrice(asset.symbol) ? asset.symbol : []));
  if (!tickers.length) throw new Error('No prices');
  tl(`Unknown ticker ${symbol}. Try one of: ${tickers.slice(0, 12).join(' ')}`, 'bad');
}

export async function mood() {
  if (!MOOD) await loadMood();
  if (!MOOD) return tl('Mood not loaded yet.', 'dim');
  const { score, desk_long_pct, pred_long, pred_short, calls_bull, calls_bear } = MOOD;
  const full = Math.round((score * CELLS) / 100);
  tl(`FEAR & GREED  ${score}/100  ${moodLabel(score).toUpperCase()}`, 'hd');
  tl(`BEAR [${'█'.repeat(full)}${'░'.repeat(CELLS - full)}] DEGEN`);
  const money = `Dozi Dure money long: ${desk_long_pct === null ? '–' : `${desk_long_pct}%`}`;
  const predictions = `predictions ${pred_long}L/${pred_short}S`;
  tl(`${money}  ·  ${predictions}  ·  calls ${calls_bull} bull/${calls_bear} bear`, 'dim');
}

export function bell() {
  const { live, left } = bellInfo();
  if (live)
    tl(
      `🔔 THE OPENING BELL IS LIVE. Double profit on new trades for ${dur(left)}, ${BELL_LIMIT_TEXT}.`,
      'ok',
    );
  else tl(`Opening bell in ${dur(left)}. The NYSE is ${marketOpen() ? 'open' : 'closed'} right now.`);
}

type Call = Pick<PriceCall, 'symbol' | 'direction' | 'target' | 'created_at'> & { handle: string };

export async function news() {
  const [calls, trades] = await Promise.all([
    get<Call[]>(
      'brainstorm_feed?select=handle,symbol,direction,target,created_at&order=created_at.desc&limit=4',
    ),
    get<DeskTrade[]>(
      'desk_feed?select=handle,symbol,action,amount,pnl_pct,created_at&order=created_at.desc&limit=5',
    ),
  ]);
  tl('LATEST CALLS', 'hd');
  if (!calls.length) tl('Nobody has called a price yet.', 'dim');
  for (const { handle, symbol, direction, target, created_at } of calls) {
    const isBull = direction === 'bull';
    const text = `${isBull ? 'BULLISH' : 'BEARISH'} on ${lab(symbol)}, target ${usd(target)}`;
    tl(`${ago(created_at)}  ${handle} is ${text}`, isBull ? 'ok' : 'bad');
  }
  tl('TRADING FLOOR', 'hd');
  if (!trades.length) tl('No trades yet.', 'dim');
  for (const { handle, symbol, action, amount, pnl_pct, created_at } of trades) {
    const result = pnl_pct === null ? '' : ` (${pct(pnl_pct, 1)})`;
    tl(`${ago(created_at)}  ${handle} ${action} ${lab(symbol)} · ${pts(amount)} pts${result}`);
  }
}
