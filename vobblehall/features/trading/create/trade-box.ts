/*
 * Draws the box in which a player buys or sells shares of an ETF or a company. It is drawn again
 * whenever prices or the selection change, so it records on the element what it shows and carries
 * typed text over to the new form. Submitting passes the form's elements to sendTrade, along with
 * the box, which outlasts them. Companies also get a note about the selling fee and a button for
 * reports.
 */
import { percent } from '../../../../records/text.ts';
import {
  type Company,
  type Etf,
  SELLING_FEE,
  sharesFor,
  type VentureKind,
} from '../../../../records/trading/create.ts';
import { START } from '../../../../records/trading/desk.ts';
import { plink } from '../../../core/identity/profile.ts';
import { choiceOf, v3Btn } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { $, el } from '../../../shared/elements.ts';
import { pct, pts, sgn } from '../../../shared/format.ts';
import { numberIn, setText, takeNumbers } from '../../../shared/number-input.ts';
import { localNumbers } from '../../../shared/numbers.ts';
import { D } from '../desk/account.ts';
import { chg, mxp, WIN_LIMIT_TEXT } from '../points.ts';
import { chips } from './chips.ts';
import { isFillingIn } from './filling-in.ts';
import { logoOf, pitchOf } from './logo.ts';
import { reportButton } from './report.ts';
import { bagOf, type Side } from './state.ts';
import { sendTrade } from './trading.ts';

type Row = Etf | Company;

const sides = [
  ['buy', 'Buy'],
  ['sell', 'Sell'],
] as const;
/**
 * Amounts are points when buying and percentages of the bag when selling. Keys that are whole
 * numbers, such as '500', come first in an object wherever they are written.
 */
const quick = {
  buy: { '500': 500, '1k': 1000, '5k': 5000, '10k': 10_000 },
  sell: { '25%': 25, '50%': 50, '100%': 100 },
};

/**
 * Only ETFs have a nav, so its presence tells the two kinds of row apart.
 */
function isEtf(row: Row): row is Etf {
  return 'nav' in row;
}

export function tradeBox(
  id: string,
  kind: VentureKind,
  row: Row | undefined,
  side: Side,
  setSide: (side: Side) => void,
) {
  const box = $(id);
  if (!box) return;
  if (!row) {
    const title = kind === 'etf' ? 'Invest in an ETF' : 'Buy into an IPO';
    const text = 'Pick one from the list to buy or sell with your Dozi Dure points.';
    // Forgets the last selection, so that picking the same row again starts with an empty form.
    delete box.dataset.shown;
    box.replaceChildren(el('h3', null, title), el('p', null, text));
    return;
  }
  // Keeps the player's input and focus when prices change.
  const content = `${row.id} ${side}`;
  // For the same row and side, a box in use is left alone, even if its prices are then a little
  // old.
  if (box.dataset.shown === content && isFillingIn(box)) return;
  // Must be read before the children are replaced. Text for another row or side is dropped, since
  // 50 would change from 50 points to 50% of a bag.
  const typed = box.dataset.shown === content ? box.querySelector('input')?.value : '';
  box.dataset.shown = content;
  box.replaceChildren(head(row), price(row), ...facts(kind, row));
  box.append(choiceOf('Buy or sell', sides, side, setSide), order(box, kind, row, side, typed ?? ''));
  if (isEtf(row)) return;
  box.append(
    el(
      'small',
      null,
      `Selling costs ${percent(SELLING_FEE)} of what the shares are worth. ${WIN_LIMIT_TEXT}`,
    ),
  );
  // Comes after the order form, whose status line also shows the result of a report.
  reportButton(box, row);
}

function head(row: Row) {
  const head = el('header', 'cxhead');
  if (!isEtf(row)) head.append(logoOf(row.logo_emoji, row.logo_color));
  const words = el('span');
  const about = el('small');
  const name = el('span', null, row.name);
  // Keeps translation tools in the browser from changing the name.
  name.translate = false;
  about.append(name, ' · by ', plink(row.handle));
  words.append(el('h3', null, `$${row.ticker}`), about);
  head.append(words);
  return head;
}

function price(row: Row) {
  const [now, before] = isEtf(row) ? [row.nav, row.nav_24h] : [row.price, row.price_24h];
  const change = chg(now, before);
  const line = el('p', 'cxprice');
  line.append(el('b', null, `${mxp(now)} pts`), '  ', el('em', sgn(change), `${pct(change, 1)} 24h`));
  return line;
}

function facts(kind: VentureKind, row: Row) {
  const list = el('div', 'cxfacts');
  if (isEtf(row)) kv(list, 'Since launch', pct(row.return_pct, 1), sgn(row.return_pct));
  else kv(list, 'Market cap', `${pts(row.mcap)} pts`);
  kv(list, 'Holders', row.holders);
  const bag = bagOf(kind, row.id);
  const have = bag ? `${pts(bag.value)} pts · ${pct(bag.pnl_pct, 1)}` : 'none';
  kv(list, 'Your bag', have, sgn(bag?.pnl_pct));
  // Without a loaded account, the starting cash is shown.
  kv(list, 'Your cash', `${pts(D.acct?.cash ?? START)} pts`);
  return [isEtf(row) ? chips(row.parts) : pitchOf(row.pitch), list];
}

function order(box: HTMLElement, kind: VentureKind, row: Row, side: Side, typed: string) {
  const form = el('form', 'cxorder');
  const field = el('label', 'cfield');
  const input = takeNumbers(el('input'), { empty: 0, parts: true });
  const placeholder = side === 'buy' ? 'Points, e.g. 1000' : '% of your bag, e.g. 100';
  const ariaLabel = side === 'buy' ? 'Points' : 'Part of your bag in %';
  Object.assign(input, { placeholder, ariaLabel, value: typed });
  field.append(input);
  const hint = el('p', 'thint');
  const showHint = () => {
    const points = side === 'buy' ? numberIn(input) : 0;
    // Selling counts as 0 points here, so the estimate only appears for purchases above zero.
    hint.hidden = !(points > 0);
    hint.textContent = hint.hidden ? '' : boughtFor(points, row);
  };
  input.oninput = showHint;
  const quickAmounts = el('div', 'tquick');
  for (const [text, amount] of Object.entries(quick[side])) {
    const fillIn = () => {
      // The 5k button produces "5,000", which is then adapted to the player's number format.
      setText(input, localNumbers(amount.toLocaleString('en-US')));
      showHint();
    };
    v3Btn(quickAmounts, text, fillIn, 'ghost');
  }
  // The form may start with text carried over from the previous one, so the hint is needed before
  // any input.
  showHint();
  const go = el('button', 'btn', `${side === 'buy' ? 'Buy' : 'Sell'} $${row.ticker}`);
  const message = el('p');
  message.role = 'status';
  form.append(field, quickAmounts, hint, go, message);
  form.onsubmit = (event) => {
    // Otherwise the browser would submit the form itself and load a new page.
    event.preventDefault();
    return sendTrade({ kind, id: row.id, side, box, input, go, message });
  };
  return form;
}

/** Estimates a purchase. Each share of a company raises the price of the next. */
function boughtFor(points: number, row: Row) {
  // For an ETF with a nav of 2.5, 500 points give 200 units at 2.5 each. For a company, the price
  // shown is the average over the whole purchase.
  const qty = isEtf(row) ? points / row.nav : sharesFor(row.price, points);
  const each = mxp(points / qty);
  return isEtf(row)
    ? `≈ ${qty.toFixed(2)} units at ${each} points`
    : `≈ ${qty.toFixed(2)} shares at ${each} points each. Every share raises the price of the next.`;
}
