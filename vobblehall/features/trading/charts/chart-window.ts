import { choiceOf } from '../../../panel/kit.ts';
import { showDialog } from '../../../shared/dialog.ts';
import { el } from '../../../shared/elements.ts';
import { advanced } from './chart-into.ts';
import { themeNow, tv } from './frames.ts';
import { priceChart } from './price-chart.ts';

/** A stock with its symbol at TradingView. */
interface Stock {
  symbol: string;
  name: string;
  tv: string;
}

const views = [
  ['chart', 'Chart'],
  ['tech', 'Technicals'],
  ['info', 'Profile'],
] as const;

type View = (typeof views)[number][0];

const filling = { width: '100%', height: '100%', isTransparent: true };

/** A small chart of the last month for a stock's card. */
export async function mini(box: HTMLElement, stock: Stock) {
  const isLive =
    SETTINGS.realStocks &&
    (await tv(box, 'mini-symbol-overview', {
      ...filling,
      symbol: stock.tv,
      dateRange: '1M',
      colorTheme: themeNow(),
      autosize: true,
      largeChartUrl: '',
    }));
  if (!isLive) await priceChart(box, stock.symbol);
}

export function openChart(stock: Stock) {
  const dialog = el('dialog', 'chartwin');
  dialog.id = 'modal';
  dialog.ariaLabel = 'Chart';
  const close = el('button', 'btn sm ghost', '✕');
  close.ariaLabel = 'Close';
  close.onclick = () => dialog.close();
  const head = el('header');
  head.append(el('h3', null, `${stock.symbol} · ${stock.name}`), close);
  const box = el('div', 'chartbox');
  const show = (view: View) => void showView(box, stock, view);
  dialog.append(head);
  if (SETTINGS.realStocks) dialog.append(choiceOf('View', views, 'chart', show));
  dialog.append(box);
  showDialog(dialog);
  show('chart');
}

async function showView(box: HTMLElement, stock: Stock, view: View) {
  if (!SETTINGS.realStocks || !(await liveView(box, stock.tv, view))) await priceChart(box, stock.symbol);
}

function liveView(box: HTMLElement, symbol: string, view: View) {
  const colorTheme = themeNow();
  if (view === 'info') return tv(box, 'symbol-profile', { ...filling, symbol, colorTheme });
  if (view === 'chart')
    return tv(box, 'advanced-chart', {
      ...advanced(symbol),
      hide_side_toolbar: false,
      details: true,
      studies: ['STD;RSI', 'STD;MACD'],
    });
  return tv(box, 'technical-analysis', {
    ...filling,
    symbol,
    colorTheme,
    interval: '1D',
    showIntervalTabs: true,
    displayMode: 'multiple',
  });
}
