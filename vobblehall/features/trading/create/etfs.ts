/*
 * Draws the community ETFs' pane from CX: the sorted list, the trade box for the selected basket
 * and the player's shares. Every tap or choice is stored in CX before etfUi draws all three again,
 * and nothing is read from the server here.
 */
import type { Etf } from '../../../../records/trading/create.ts';
import { choiceOf } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { bagList } from './bags.ts';
import { showCards } from './cards.ts';
import { chips, holdersText } from './chips.ts';
import { bagOf, CX } from './state.ts';
import { tradeBox } from './trade-box.ts';

/**
 * Cards leave out any further parts, to stay short.
 */
const MAX_PARTS = 5;

/** Guests don't count towards popularity. */
const orders: Record<typeof CX.sortE, (one: Etf, other: Etf) => number> = {
  // The only order with medals, as the first three are then the best.
  best: (one, other) => other.return_pct - one.return_pct,
  // With equal known holders, 8 holders come before 5; the invested amount only decides if these
  // are equal too.
  pop: (one, other) =>
    other.known_holders - one.known_holders || other.holders - one.holders || other.invested - one.invested,
  new: (one, other) => Date.parse(other.created_at) - Date.parse(one.created_at),
};

export function etfOrder() {
  const names = [
    ['best', 'Best'],
    ['pop', 'Popular'],
    ['new', 'New'],
  ] as const;
  const choice = choiceOf('Order', names, CX.sortE, (order) => {
    CX.sortE = order;
    etfUi();
  });
  choice.id = 'etfsort';
  return choice;
}

/** Shows the player's new basket on top, after its launch. */
export function newestEtfs() {
  // Set before etfOrder builds the new control, which marks this choice. The list itself follows
  // with the next etfUi.
  CX.sortE = 'new';
  $('etfsort')?.replaceWith(etfOrder());
}

export function etfUi() {
  if (!CX.isRead) return;
  showCards({
    list: 'etflist',
    trade: 'etftrade',
    rows: CX.etf.toSorted(orders[CX.sortE]),
    none: 'No community ETFs yet. Launch the first one!',
    selected: CX.selE,
    isRanked: CX.sortE === 'best',
    card: ({ ticker, name, handle, parts, nav, return_pct, holders }) => ({
      title: `$${ticker} · ${name}`,
      parts: [chips(parts.slice(0, MAX_PARTS)), el('small', null, `by ${handle} · ${holdersText(holders)}`)],
      price: nav,
      change: return_pct,
    }),
    select(id) {
      CX.selE = id;
      // Without shares of this basket there is nothing to sell, so the box returns to buying.
      if (!bagOf('etf', id)) CX.actE = 'buy';
      etfUi();
    },
  });
  // Looked up anew for each drawing, so the box has the latest figures, or nothing if the basket
  // is gone.
  const selected = CX.etf.find(({ id }) => id === CX.selE);
  tradeBox('etftrade', 'etf', selected, CX.actE, (side) => {
    CX.actE = side;
    etfUi();
  });
  bagList('etfbags', 'etf', (id) => {
    Object.assign(CX, { selE: id, actE: 'sell' });
    etfUi();
  });
}
