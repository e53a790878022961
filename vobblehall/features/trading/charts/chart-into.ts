import { ASSETS, DEX } from '../../../core/page/prices.ts';
import { TZ } from '../../../shared/format.ts';
import { poolChart, themeNow, tv } from './frames.ts';
import { type Level, priceChart } from './price-chart.ts';

/**
 * Shows a live chart if the city uses real prices, or else one of the city's own prices, which differ from the
 * market's.
 */
export async function chartInto(box: HTMLElement, symbol: string, levels?: Level[]) {
  if (!(await liveChart(box, symbol))) await priceChart(box, symbol, levels);
}

async function liveChart(box: HTMLElement, symbol: string) {
  if (!SETTINGS.realStocks) return false;
  const pool = DEX.get(symbol);
  if (pool) return poolChart(box, pool, `$${symbol} chart on DexScreener`);
  const chart = ASSETS.find((asset) => asset.symbol === symbol)?.chart;
  if (!chart) return false;
  const isNarrow = window.innerWidth < 700;
  return tv(box, 'advanced-chart', {
    ...advanced(chart),
    hide_top_toolbar: false,
    hide_side_toolbar: isNarrow,
    studies: isNarrow ? [] : ['STD;RSI'],
  });
}

export function advanced(symbol: string) {
  return {
    autosize: true,
    symbol,
    interval: '60',
    timezone: TZ,
    theme: themeNow(),
    style: '1',
    allow_symbol_change: false,
    withdateranges: true,
    support_host: SETTINGS.chartSite,
  };
}
