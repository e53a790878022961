/*
 * Connects the price calls page to the app's shared hooks, and builds its panels when it is first
 * shown. `install` registers the handlers that redraw chart, chips, prices and feed. `showPage`
 * creates the elements if they are missing, then asks for the first page of calls.
 */
import '../../../../page/look/trading/calls.css';
import { ERR } from '../../../core/errors.ts';
import { renderId } from '../../../core/identity/identity-bar.ts';
import { bsChart, bsChips, bsLoad, bsNow } from '../../../core/page/page-calls.ts';
import { pricesChanged } from '../../../core/page/prices.ts';
import { curTab } from '../../../core/page/tabs.ts';
import { $, el } from '../../../shared/elements.ts';
import { WEEK, weekLoaded } from '../predictions/week.ts';
import { deskPricesLoaded, readDeskPrices } from '../prices.ts';
import { chartPanel, showChart, showChips } from './chart.ts';
import { chosenCall, priceNow } from './choice.ts';
import { drawnUi } from './drawing/attached.ts';
import { feedPanel, loadCalls } from './feed.ts';
import { formPanel, showPrice } from './form.ts';

const ABOUT =
  'Share your chart targets with the herd. Every call shows the price at that moment, so everyone can see who called it right. No links or contract addresses, and remember: the team never DMs you first.';

export function install() {
  Object.assign(ERR, {
    call_gone: 'This call is gone.',
    own_call: 'This call is yours.',
  });
  bsChart.after('price calls', (symbol) => showChart(symbol));
  bsChips.after('price calls', () => showChips(WEEK.stocks.map(({ symbol }) => symbol)));
  // Draws the chips again once the week's stocks are known, since `showChips` reads them at that
  // moment.
  weekLoaded.after('price calls', bsChips);
  bsNow.after('price calls', () => {
    showPrice();
    drawnUi();
  });
  bsLoad.after('price calls', loadCalls);
  // Prices can change while another tab is open, and then there is nothing here to redraw.
  const ifOpen = () => curTab === 'brainstorm' && bsNow();
  pricesChanged.after('price calls', ifOpen);
  deskPricesLoaded.after('price calls', ifOpen);
}

export function showPage() {
  // The feed's element tells whether the page was built, so coming back keeps the panels and just
  // reloads the calls.
  if (!$('bsfeed')) build();
  if (!priceNow(chosenCall.sym)) readDeskPrices();
  bsLoad(true);
}

function build() {
  const grid = el('div', 'bsgrid');
  grid.append(chartPanel(), formPanel(), feedPanel());
  $('brainstorm')?.prepend(el('h2', null, 'Ruvadavuzo Vev'), el('p', 'blead', ABOUT));
  $('brainstorm')?.append(grid);
  renderId();
  // These come after the panels are in the page, because the chart and chip handlers find their
  // elements by id and do nothing without them.
  bsChart(chosenCall.sym);
  bsChips();
  bsNow();
}
