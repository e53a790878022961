import {
  type AssetKind,
  MIN_TRADE,
  type StockPrice,
  type StocksInfo,
  stockRules,
} from '../../../../records/money/stock-exchange.ts';
import { zezoT } from '../../../core/language/language.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { changeInPercent } from '../../../shared/format.ts';
import { byPrices } from '../../../shared/real.ts';
import { lmGo } from '../../land/landmarks/go-to-landmark.ts';
import { buy, coinsField } from './orders.ts';
import { showPositions, totalOf } from './portfolio.ts';
import { priceLine } from './price-line.ts';
import { exchangeInfo, nqKind, nqName, opensAgain, priceText, showClosed } from './prices.ts';
import { NQ, TABS, type Tab } from './tower-tabs.ts';

const ABOUT: Record<AssetKind, string> = {
  stock: byPrices(
    'Real prices from the US stock market. Prices stand still when the market is closed.',
    "Prices of the city's own exchange. They stand still when the US market is closed.",
  ),
  etf: 'An ETF is a basket of many stocks in one buy: less risk than one company.',
  crypto: 'Crypto trades all week, day and night.',
};

function openTab(tab: Tab) {
  NQ.tab = tab;
  refreshScreen('nasdaq');
}

export function screen(body: HTMLElement) {
  v3Head(body, '📈 Nasdaq Tower', 'Stocks, ETFs and crypto for city coins');
  const info = exchangeInfo(body);
  if (!info) return;
  v3Btn(body, '📍 Show the tower on the map', () => lmGo('nasdaqtower'), 'ghost');
  const bar = el('div', 'cseg');
  for (const [tab, name] of Object.entries(TABS)) {
    const button = el('button', tab === NQ.tab ? 'on' : null, name);
    button.type = 'button';
    button.onclick = () => openTab(tab as Tab);
    bar.append(button);
  }
  body.append(bar);
  if (NQ.tab === 'mine') showPortfolio(body, info);
  else showPrices(body, info, NQ.tab);
}

function showPortfolio(body: HTMLElement, info: StocksInfo) {
  const box = v3Box(body, '💼 Your portfolio');
  if (!info.pos.length) {
    box.append(
      el(
        'p',
        null,
        `Nothing yet. Pick a stock, an ETF or a coin and buy for as little as ${MIN_TRADE} coins.`,
      ),
    );
    return;
  }
  const { value, change, trend } = totalOf(info);
  const total = el('b', 'ctotal', `${coins(value)} · `);
  total.append(el('span', trend, change));
  box.append(total);
  showPositions(box, info);
  showClosed(body, info);
}

function showTotal(body: HTMLElement, info: StocksInfo) {
  const { value, change, trend } = totalOf(info);
  const total = el('button', 'cbox cmine');
  total.type = 'button';
  const figures = el('b', null, `${coins(value)} · `);
  figures.append(el('b', trend, change));
  const line = el('div', 'ckv');
  line.append(el('b', null, '💼 Your portfolio'), figures);
  total.append(line);
  total.onclick = () => openTab('mine');
  body.append(total);
}

function showPrices(body: HTMLElement, info: StocksInfo, kind: AssetKind) {
  if (info.pos.length) showTotal(body, info);
  if (kind !== 'crypto') showClosed(body, info);
  body.append(el('p', null, ABOUT[kind]));
  const prices = info.prices.filter((each) => nqKind(each) === kind);
  if (!prices.length) {
    body.append(el('p', 'cnone', 'These prices are on their way. Check back in a few minutes.'));
    return;
  }
  const list = el('div', 'cprices');
  for (const price of prices) {
    list.append(priceRow(price, info));
    if (price.s === NQ.sel) list.append(buyBox(price, info));
  }
  body.append(list);
}

function priceRow(price: StockPrice, { pos }: StocksInfo) {
  const { s, p, prev } = price;
  const isOpen = s === NQ.sel;
  const row = el('button', isOpen ? 'on' : null);
  row.type = 'button';
  row.ariaExpanded = String(isOpen);
  const owned = pos.find((each) => each.s === s);
  const name = el('span');
  name.append(
    el('b', null, s),
    el('small', null, nqName(price) + (owned ? ` · you own ${coins(owned.value)}` : '')),
  );
  const now = el('span');
  now.append(el('b', null, priceText(p)));
  if (prev) {
    const change = (p / prev - 1) * 100;
    now.append(el('small', change >= 0 ? 'up' : 'dn', changeInPercent(change, 2)));
  }
  row.append(name, priceLine(price), now);
  row.onclick = () => {
    NQ.sel = isOpen ? undefined : s;
    refreshScreen('nasdaq');
  };
  return row;
}

function buyBox(price: StockPrice, info: StocksInfo) {
  const { s } = price;
  const box = el('div', 'cbuy');
  const chart = el('div', 'cchart');
  chart.append(priceLine(price));
  const row = el('div', 'crow');
  const amount = coinsField(row);
  const isClosed = Boolean(opensAgain(info, nqKind(price)));
  v3Btn(row, `${zezoT('Buy')} ${s}`, (button) => buy(price, amount, 6, button)).disabled = isClosed;
  const terms = `1 coin buys $1 of ${s}. ${stockRules.fee}% fee. Keep a fresh buy at least ${stockRules.holdMinutes} minutes before you sell.`;
  box.append(chart, row, el('small', null, terms));
  return box;
}
