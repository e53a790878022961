import { type StocksInfo, stockRules, type Trade } from '../../../../records/money/stock-exchange.ts';
import { zezoT } from '../../../core/language/language.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { sgn } from '../../../shared/format.ts';
import { byPrices } from '../../../shared/real.ts';
import { buy, coinsField } from './orders.ts';
import { showPositions, totalOf } from './portfolio.ts';
import { priceLine } from './price-line.ts';
import { exchangeInfo, nqKind, nqName, opensAgain, priceText, showClosed } from './prices.ts';

/** The selected symbol. */
let STK = 'NVDA';

export function screen(body: HTMLElement) {
  v3Head(
    body,
    '📈 NYSE trading floor',
    byPrices('Real stock prices, paid in city coins', "The city's own prices, paid in city coins"),
  );
  const info = exchangeInfo(body);
  if (!info) return;
  const about = `${byPrices(
    'Buy shares with city coins at the real market price.',
    'Buy shares with city coins at the market price.',
  )} Sell when the price is up and you get more coins back, sell when it is down and you get less. ${stockRules.fee}% fee per trade; hold a fresh buy at least ${stockRules.holdMinutes} minutes. Prices follow the market and stand still when it is closed.`;
  body.append(el('p', null, about));
  if (info.pos.length) showPortfolio(body, info);
  showClosed(body, info);
  showBuying(body, info);
  if (info.trades.length) showTrades(body, info.trades);
}

function showPortfolio(body: HTMLElement, info: StocksInfo) {
  const { value, change, trend } = totalOf(info);
  const box = v3Box(body, `Your portfolio · ${coins(value)} `, 'awning');
  box.querySelector('h4')?.append(el('span', trend, `(${change})`));
  showPositions(box, info, 4);
}

function showBuying(body: HTMLElement, info: StocksInfo) {
  const box = v3Box(body, 'Buy');
  const stocks = info.prices.filter((each) => nqKind(each) === 'stock');
  const chosen = stocks.find(({ s }) => s === STK) ?? stocks[0];
  if (!chosen) {
    box.append(el('p', null, 'Prices are loading. Try again in a minute.'));
    return;
  }
  const label = el('label', 'cfield');
  const list = el('select');
  list.ariaLabel = 'Stock';
  for (const stock of stocks) {
    const name = nqName(stock);
    const suffix = name === stock.s ? '' : ` · ${name}`;
    const option = el('option', null, `${stock.s}${suffix} · ${priceText(stock.p)}`);
    option.value = stock.s;
    list.append(option);
  }
  list.value = chosen.s;
  label.append(list);
  const chart = el('div', 'cchart');
  const draw = () => {
    const stock = stocks.find(({ s }) => s === list.value) ?? chosen;
    STK = stock.s;
    chart.replaceChildren(priceLine(stock));
    return stock;
  };
  list.onchange = draw;
  draw();
  box.append(label, chart);
  const row = el('div', 'crow');
  const amount = coinsField(row);
  v3Btn(row, 'Buy', (button) => buy(draw(), amount, 4, button)).disabled = Boolean(opensAgain(info, 'stock'));
  box.append(row);
}

function showTrades(body: HTMLElement, trades: Trade[]) {
  const box = v3Box(body, 'Recent trades');
  for (const { side, s, price, coins: spent, pnl } of trades.slice(0, 10)) {
    const row = el('div', 'ckv');
    row.append(el('span', null, `${zezoT(side === 'buy' ? 'Bought' : 'Sold')} ${s} @ ${priceText(price)}`));
    const earned = `${pnl > 0 ? '+' : ''}${coins(pnl)}`;
    row.append(side === 'buy' ? el('b', null, coins(spent)) : el('b', sgn(pnl), earned));
    box.append(row);
  }
}
