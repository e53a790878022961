/** What the exchange last told. Both of its doors show the same. */

import type { AssetKind, StockPrice, StocksInfo } from '../../../../records/money/stock-exchange.ts';
import { rpc } from '../../../core/backend.ts';
import { ASSETS, isCrypto } from '../../../core/page/prices.ts';
import { onWho } from '../../../core/player.ts';
import { cgGo } from '../../../map/showing.ts';
import { CERR, cErr, refusalsOf } from '../../../map/sync/action-errors.ts';
import { sayFailed, v3Box, v3Btn } from '../../../panel/kit.ts';
import { openScreen, refreshScreen } from '../../../panel/screens.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';
import { fmtOwnWhen } from '../../../shared/format.ts';
import { questions } from '../../../shared/questions.ts';

const FRESH = 10_000;
/** As often as the city has new prices. */
const AGAIN = 60_000;

let known: StocksInfo | undefined;
let failure = '';
let askedAt = 0;
const newQuestion = questions();
let timer = 0;

export function install() {
  refusalsOf.empire_stock_ = { no_price: 'No live price for this stock right now. Try again later.' };
  Object.assign(CERR, {
    trade_low: 'Buy for at least 100 coins.',
    hold_15: 'Hold a fresh buy for at least 15 minutes before you sell.',
  });
  onWho.after('exchange', () => {
    newQuestion();
    known = undefined;
    askedAt = 0;
  });
}

/** What is known of the exchange, for a screen that is built again when something new is there. */
export function exchangeInfo(body: HTMLElement) {
  if (Date.now() - askedAt > FRESH) read();
  if (!known && failure) sayFailed(body, failure, read);
  else if (!known) body.append(el('p', 'cnone', 'Opening the trading floor…'));
  return known;
}

/** Has the prices read again, after a trade. */
export function forgetPrices() {
  askedAt = 0;
}

async function read() {
  askedAt = Date.now();
  const { isLatest } = newQuestion();
  try {
    const answer = await rpc('empire_stocks_info');
    // An older answer may come last.
    if (!isLatest()) return;
    known = answer;
    failure = '';
  } catch (error) {
    if (!isLatest()) return;
    failure = cErr(error);
  }
  refresh();
  clearTimeout(timer);
  timer = window.setTimeout(refresh, AGAIN);
}

function refresh() {
  for (const screen of ['stocks', 'nasdaq']) if (openScreen() === screen) refreshScreen(screen);
}

const FUNDS = new Set(['SPY', 'QQQ', 'DIA', 'IWM', 'VTI', 'ARKK', 'GLD', 'TLT', 'SMH', 'XLE', 'VOO']);

export function nqKind({ s, kind }: StockPrice): AssetKind {
  if (kind) return kind;
  if (isCrypto(s)) return 'crypto';
  return FUNDS.has(s) ? 'etf' : 'stock';
}

export function nqName({ s, name }: StockPrice) {
  return name ?? ASSETS.find(({ symbol }) => symbol === s)?.name ?? s;
}

/** A price in dollars: coins of less than a cent show the digits that move. */
export function priceText(price: number) {
  const digits =
    price < 0.1
      ? { maximumSignificantDigits: 4 }
      : { minimumFractionDigits: 2, maximumFractionDigits: price < 5 ? 4 : 2 };
  return `$${price.toLocaleString('en-US', digits)}`;
}

/** An amount of shares, with so many digits behind the point. */
export function sharesText(qty: number, digits: number) {
  return qty.toLocaleString('en-US', { minimumFractionDigits: digits, maximumFractionDigits: digits });
}

/** When an asset is traded again; nothing while it is. */
export function opensAgain({ opens }: StocksInfo, kind: AssetKind) {
  return kind !== 'crypto' && opens && Date.parse(opens) > cityNow() ? fmtOwnWhen(opens) : '';
}

/** Tells that stocks and funds rest, until when, and what doesn't. */
export function showClosed(body: HTMLElement, info: StocksInfo) {
  const opens = opensAgain(info, 'stock');
  if (!opens) return;
  const box = v3Box(body, '🌙 New York is closed');
  box.append(el('p', null, `Stocks and ETFs trade again ${opens}. Crypto never sleeps.`));
  v3Btn(box, '🪙 Trade crypto now', () => cgGo('nasdaq:crypto'), 'ghost');
}
