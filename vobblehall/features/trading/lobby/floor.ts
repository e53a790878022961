/*
 * Loads the latest trades and draws them as rows in the lobby. The ids of one load are remembered
 * for the next, which is how new trades are told apart.
 */
import type { DeskTrade } from '../../../../records/trading/desk.ts';
import { get } from '../../../core/backend.ts';
import { lab } from '../../../core/page/prices.ts';
import { $, el } from '../../../shared/elements.ts';
import { ago, pct, pts, sgn } from '../../../shared/format.ts';
import { setIf } from '../set-if.ts';

/**
 * Undefined until the first load, so that the first rows aren't all highlighted.
 */
let knownIds: Set<number> | undefined;

/** The latest trades of all players. Highlights new ones. */
export async function homeFeed() {
  const trades = await get<DeskTrade[]>('desk_feed?select=*&limit=8');
  // Has to be read before the next line replaces it, or no trade would ever count as new.
  const before = knownIds;
  knownIds = new Set(trades.map(({ id }) => id));
  const isNew = ({ id }: DeskTrade) => Boolean(before && !before.has(id));
  setIf($('hfeed'), [...knownIds], () => {
    if (!trades.length) return [el('li', 'cnone', 'No trades yet. Be the first on the floor!')];
    return trades.map((trade) => rowOf(trade, isNew(trade)));
  });
}

function rowOf({ action, handle, symbol, pnl_pct, amount, created_at }: DeskTrade, isNew: boolean) {
  const item = el('li', isNew ? 'in' : null);
  // Opening a short counts as a sale too, so both get the "hot" tag.
  const isSale = action === 'sell' || action === 'short';
  const words = el('div');
  words.append(el('b', null, handle), el('small', null, `${lab(symbol)} · ${ago(created_at)}`));
  // Only null means that there is no result to show. A result of 0 still appears as a percentage.
  const result =
    pnl_pct === null ? el('em', null, `${pts(amount)} pts`) : el('em', sgn(pnl_pct), pct(pnl_pct, 1));
  item.append(el('i', isSale ? 'lbtag hot' : 'lbtag', action), words, result);
  return item;
}
