/*
 * Connects the trading desk to the page's regular calls and keeps it drawn. All parts draw from
 * the shared state D, which readAll updates. A refresh draws what is known, reads, and draws
 * again. While the account is not up to date, refreshes repeat on a timer.
 */
import '../../../../page/look/trading/desk.css';
import { ERR } from '../../../core/errors.ts';
import { marketOpen } from '../../../core/page/market-clock.ts';
import { loadFeed, refreshDesk, ticketUi, wlUi } from '../../../core/page/page-calls.ts';
import { curTab } from '../../../core/page/tabs.ts';
import { handle, onWho } from '../../../core/player.ts';
import { $, el, say } from '../../../shared/elements.ts';
import { dur } from '../../../shared/format.ts';
import { byPrices } from '../../../shared/real.ts';
import { bellInfo } from '../mood/opening-bell.ts';
import { BELL_LIMIT_TEXT } from '../points.ts';
import { deskPrice, deskPricesLoaded, isTraded, readDeskPrices } from '../prices.ts';
import { setIf } from '../set-if.ts';
import { dChart } from '../tab-calls.ts';
import { watchlist } from '../watchlist/list.ts';
import { D, isDeskKnown, isUpToDate } from './account.ts';
import { figures } from './figures.ts';
import { bestTraders, tradingFloor } from './floor.ts';
import { build } from './layout.ts';
import { orderRows } from './orders.ts';
import { drawChart } from './own-chart.ts';
import { perfChart } from './performance/performance.ts';
import { positionRows } from './positions.ts';
import { readAll } from './reading.ts';
import { drawTicket, showInTicket, ticketPrice } from './ticket/ticket.ts';

/** The page triggers these regularly. They only run while the desk is open. */
export function install() {
  Object.assign(ERR, {
    market_closed: 'Stocks rest until New York opens. AVAX trades at any time.',
    order_gone: 'That order is no longer open.',
    price_reached: 'The price is there already, so all of it would be sold at once. To do that, choose Now.',
  });
  // Checks the tab at the time of each call, not when the handler is installed.
  const ifOpen = (run: () => unknown) => () => curTab === 'desk' && run();
  ticketUi.after('order ticket', drawTicket);
  dChart.after('chart of the ticket', ifOpen(drawChart));
  refreshDesk.after('trading desk', ifOpen(refresh));
  loadFeed.after('trading floor', ifOpen(tradingFloor));
  wlUi.after('watchlist', () => watchlist((sym) => showInTicket({ sym })));
  deskPricesLoaded.after(
    'trading desk',
    ifOpen(() => {
      ticketPrice();
      wlUi();
    }),
  );
  // Removes the previous player's data at once. The chosen symbol, action and order type stay.
  onWho.after('trading desk', () =>
    Object.assign(D, { isRead: false, isOld: false, acct: null, pos: [], orders: [] }),
  );
}

export async function showPage() {
  // The account element doubles as the sign that the layout has been built, so later visits reuse
  // it.
  if (!$('dacct')) build();
  // Alerts link to their asset.
  const symbol = new URLSearchParams(location.hash.split('?')[1]).get('sym');
  // An address ending in "?sym=AVAX" selects AVAX. Symbols that aren't traded leave the selection
  // as it was.
  if (symbol && isTraded(symbol)) D.sym = symbol;
  ticketUi();
  wlUi();
  loadFeed();
  if (!deskPrice(D.sym)) readDeskPrices();
  await refresh();
}

/**
 * Shared by all refreshes, so that overlapping ones leave a single timer.
 */
let retry: ReturnType<typeof setTimeout> | undefined;

async function refresh() {
  deskUi();
  // Not awaited, so a slow ranking doesn't delay the account.
  void bestTraders();
  await readAll();
  deskUi();
  // Until the account is up to date, the player can't order.
  clearTimeout(retry);
  // Tries again after five seconds. If the tab is hidden or another one is open by then, the
  // repetition stops until something else triggers a refresh.
  if (!isUpToDate()) retry = setTimeout(() => curTab === 'desk' && !document.hidden && refresh(), 5000);
}

function deskUi() {
  const isKnown = isDeskKnown();
  // Until the account is known, a waiting row appears, since an empty list would look like having
  // no positions or orders.
  const read = (rows: () => HTMLElement[]) => () => (isKnown ? rows() : [el('li', 'cwait')]);
  setIf($('dacct'), [D.acct, isKnown], figures);
  say($('pcount'), D.pos.length ? `${D.pos.length} open` : '');
  setIf($('plist'), [D.pos, handle(), isKnown], read(positionRows));
  // The number of the current minute is included because it changes even when the orders don't.
  setIf($('olist'), [D.orders, Math.floor(Date.now() / 60_000), isKnown], read(orderRows));
  const host = $('dperf');
  if (host && isKnown) perfChart(host, D.acct ? handle()?.toLowerCase() : undefined, D.acct?.value);
  say($('tmkt'), marketNote());
  drawTicket();
}

function marketNote() {
  const { live, left } = bellInfo();
  // The opening bell takes precedence over the plain note that the market is open.
  if (live) return `🔔 Double profit on what you open now · ${BELL_LIMIT_TEXT} · ${dur(left)}`;
  if (marketOpen()) return 'NYSE open';
  return `NYSE closed · ${byPrices('stocks rest', 'stocks at last price')}`;
}
