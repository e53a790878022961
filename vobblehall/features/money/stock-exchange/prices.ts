/** The last answer of the exchange, shared by the trading floor and the Nasdaq Tower. */

import {
  type AssetKind,
  MIN_TRADE,
  type StockPrice,
  type StocksInfo,
  stockRules,
} from '../../../../records/money/stock-exchange.ts';
import { rpc } from '../../../core/backend.ts';
import { ASSETS, isCrypto } from '../../../core/page/prices.ts';
import { onWho } from '../../../core/player.ts';
import { cgGo } from '../../../map/showing.ts';
import { CERR, cErr, refusalsOf } from '../../../map/sync/action-errors.ts';
import { showFailure, v3Box, v3Btn } from '../../../panel/kit.ts';
import { openScreen, refreshScreen } from '../../../panel/screens.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';
import { fmtOwnWhen } from '../../../shared/format.ts';
import { requestOrder } from '../../../shared/request-order.ts';

const MAX_AGE_MS = 10_000;
/** The server has new prices this often. */
const REFRESH_MS = 60_000;

let cached: StocksInfo | undefined;
let failure = '';
let askedAt = 0;
const newRequest = requestOrder();
let timer = 0;

export function install() {
  refusalsOf.empire_stock_ = { no_price: 'No live price for this stock right now. Try again later.' };
  Object.assign(CERR, {
    trade_low: `Buy for at least ${MIN_TRADE} coins.`,
    hold_15: `Hold a fresh buy for at least ${stockRules.holdMinutes} minutes before you sell.`,
  });
  onWho.after('exchange', () => {
    newRequest();
    cached = undefined;
    askedAt = 0;
  });
}

/** Returns the last answer. If there is none, shows that it is loading. Answers rebuild the open screen. */
export function exchangeInfo(body: HTMLElement) {
  if (Date.now() - askedAt > MAX_AGE_MS) read();
  if (!cached && failure) showFailure(body, failure, read);
  else if (!cached) body.append(el('p', 'cnone', 'Opening the trading floor…'));
  return cached;
}

/** Makes the next screen reload the prices. */
export function forgetPrices() {
  askedAt = 0;
}

async function read() {
  askedAt = Date.now();
  const { isLatest } = newRequest();
  try {
    const answer = await rpc('empire_stocks_info');
    // Ignores answers that arrive out of order.
    if (!isLatest()) return;
    cached = answer;
    failure = '';
  } catch (error) {
    if (!isLatest()) return;
    failure = cErr(error);
  }
  refresh();
  clearTimeout(timer);
  timer = window.setTimeout(refresh, REFRESH_MS);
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

/** Formats a price in dollars. Low prices have more digits, so that changes are visible. */
export function priceText(price: number) {
  const digits =
    price < 0.1
      ? { maximumSignificantDigits: 4 }
      : { minimumFractionDigits: 2, maximumFractionDigits: price < 5 ? 4 : 2 };
  return `$${price.toLocaleString('en-US', digits)}`;
}

export function sharesText(qty: number, digits: number) {
  return qty.toLocaleString('en-US', { minimumFractionDigits: digits, maximumFractionDigits: digits });
}

/** Returns when an asset is traded again, or an empty string if it is traded now. */
export function opensAgain({ opens }: StocksInfo, kind: AssetKind) {
  return kind !== 'crypto' && opens && Date.parse(opens) > cityNow() ? fmtOwnWhen(opens) : '';
}

export function showClosed(body: HTMLElement, info: StocksInfo) {
  const opens = opensAgain(info, 'stock');
  if (!opens) return;
  const box = v3Box(body, '🌙 New York is closed');
  box.append(el('p', null, `Stocks and ETFs trade again ${opens}. Crypto never sleeps.`));
  v3Btn(box, '🪙 Trade crypto now', () => cgGo('nasdaq:crypto'), 'ghost');
}
