/*
 * Draws the companies' pane from CX: the sorted list, the trade box for the selected company and
 * the player's shares. A tap or choice first changes CX and then calls ipoUi, which draws all
 * three again, so they agree with each other.
 */
import type { Company } from '../../../../records/trading/create.ts';
import { choiceOf } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { chg } from '../points.ts';
import { bagList } from './bags.ts';
import { showCards } from './cards.ts';
import { holdersText } from './chips.ts';
import { logoOf, pitchOf } from './logo.ts';
import { bagOf, CX } from './state.ts';
import { tradeBox } from './trade-box.ts';

function rise({ price, price_24h }: Company) {
  return chg(price, price_24h);
}

/** Guests don't count towards popularity and size. */
const orders: Record<typeof CX.sortI, (one: Company, other: Company) => number> = {
  // Each further comparison only counts if the one before is a tie, so the day's rise comes last.
  hot: (one, other) =>
    other.known_holders - one.known_holders || other.holders - one.holders || rise(other) - rise(one),
  // The sign turns any number of known holders into 1. A company with one of them and a cap of 500
  // is thus above one with none and a cap of 9,000.
  cap: (one, other) => Math.sign(other.known_holders) - Math.sign(one.known_holders) || other.mcap - one.mcap,
  new: (one, other) => Date.parse(other.created_at) - Date.parse(one.created_at),
};

export function ipoOrder() {
  const names = [
    ['hot', 'Hot'],
    ['cap', 'Biggest'],
    ['new', 'New'],
  ] as const;
  const choice = choiceOf('Order', names, CX.sortI, (order) => {
    CX.sortI = order;
    ipoUi();
  });
  choice.id = 'iposort';
  return choice;
}

/** Shows the player's new company on top, after its launch. */
export function newestCompanies() {
  // Has to be set first, as ipoOrder marks the choice it finds in CX.
  CX.sortI = 'new';
  $('iposort')?.replaceWith(ipoOrder());
}

export function ipoUi() {
  // Before the first answer, empty lists would wrongly say that there are no companies.
  if (!CX.isRead) return;
  showCards({
    list: 'ipolist',
    trade: 'ipotrade',
    rows: CX.ipo.toSorted(orders[CX.sortI]),
    none: 'No IPOs yet. Ring the bell for the first company!',
    selected: CX.selI,
    isRanked: false,
    card: (company) => {
      const { ticker, name, pitch, handle, holders, mcap, price, logo_emoji, logo_color } = company;
      const about = `by ${handle} · ${holdersText(holders)} · cap ${pts(mcap)}`;
      return {
        logo: logoOf(logo_emoji, logo_color),
        title: `$${ticker} · ${name}`,
        parts: [pitchOf(pitch), el('small', null, about)],
        price,
        change: rise(company),
      };
    },
    select(id) {
      CX.selI = id;
      // Selling stays chosen only if the player has shares of this company too.
      if (!bagOf('ipo', id)) CX.actI = 'buy';
      ipoUi();
    },
  });
  const selected = CX.ipo.find(({ id }) => id === CX.selI);
  tradeBox('ipotrade', 'ipo', selected, CX.actI, (side) => {
    CX.actI = side;
    ipoUi();
  });
  bagList('ipobags', 'ipo', (id) => {
    Object.assign(CX, { selI: id, actI: 'sell' });
    ipoUi();
  });
}
