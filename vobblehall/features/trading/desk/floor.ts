/*
 * Fills the lists of recent trades and best traders. Both functions request rows, turn them into
 * list items and swap the whole content at once, with a line of text for an empty result. A failed
 * request leaves the list as it was. Only the trades need memory between calls, to tell which ones
 * are new.
 */
import type { DeskAccount, DeskTrade } from '../../../../records/trading/desk.ts';
import { get } from '../../../core/backend.ts';
import { plink } from '../../../core/identity/profile.ts';
import { lab } from '../../../core/page/prices.ts';
import { handle } from '../../../core/player.ts';
import { $, el } from '../../../shared/elements.ts';
import { ago, pct, pts, sgn } from '../../../shared/format.ts';

/**
 * Undefined until the first successful load, so that the first list highlights nothing.
 */
let knownIds: Set<number> | undefined;

/** The latest trades of all players. Highlights new ones. */
export async function tradingFloor() {
  const trades = await get<DeskTrade[]>('desk_feed?select=*&limit=25').catch(() => null);
  if (!trades) return;
  const before = knownIds;
  // Replaced only after a successful request, so trades that arrive during a failure are still
  // highlighted by the next load.
  knownIds = new Set(trades.map(({ id }) => id));
  const rows = trades.map((trade) => feedRow(trade, Boolean(before && !before.has(trade.id))));
  const none = el('li', 'cnone', 'No trades yet. Be the first on the floor!');
  $('dfeed')?.replaceChildren(...(rows.length ? rows : [none]));
}

function feedRow(trade: DeskTrade, isNew: boolean) {
  const row = el('li', isNew ? 'in' : null);
  const text = el('span', sgn(trade.pnl_pct));
  const name = plink(trade.handle);
  text.append(name, ` ${tradeText(trade)}`);
  row.append(text, el('small', null, ago(trade.created_at)));
  return row;
}

function tradeText({ action, via, symbol, amount, pnl_pct }: DeskTrade) {
  const put = `${lab(symbol)} · ${pts(amount)} pts`;
  // Trades that open a position show their amount and return early. The remaining ones close a
  // position and show its result in percent.
  if (action === 'buy') return `${via === 'limit' ? 'limit-bought' : 'bought'} ${put}`;
  if (action === 'short') return `shorted ${put}`;
  const result = `${lab(symbol)} · ${pct(pnl_pct, 1)}`;
  if (via === 'stop_loss') return `hit a stop-loss on ${result}`;
  if (via === 'take_profit') return `took profit on ${result}`;
  return `${action === 'sell' ? 'sold' : 'covered'} ${result}`;
}

type Leader = Pick<DeskAccount, 'handle' | 'week_pct' | 'total_pct'>;

export async function bestTraders() {
  // Accounts without any fills are left out of the ranking.
  const columns = 'select=handle,week_pct,total_pct,fills&fills=gt.0';
  const best = await get<Leader[]>(`desk_leaders?${columns}&order=week_pct.desc&limit=10`).catch(() => null);
  if (!best) return;
  const rows = best.map(leaderRow);
  $('dboard')?.replaceChildren(...(rows.length ? rows : [el('li', 'cnone', 'No traders yet this week.')]));
}

function leaderRow({ handle: name, week_pct, total_pct }: Leader, index: number) {
  // Ignores upper and lower case. For a guest the right side is undefined, which matches no name.
  const row = el('li', name.toLowerCase() === handle()?.toLowerCase() ? 'me' : null);
  const player = el('span');
  player.append(plink(name), el('small', null, `${pct(total_pct, 1)} all-time`));
  row.append(el('i', null, index + 1), player, el('b', sgn(week_pct), pct(week_pct)));
  return row;
}
