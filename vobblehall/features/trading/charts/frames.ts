import '../../../../page/look/trading/charts.css';
import { el } from '../../../shared/elements.ts';

/** After so many milliseconds the service counts as away. */
const PATIENCE = 8000;

/**
 * Puts a live chart of TradingView into a box: `tv(box, 'symbol-profile', { symbol })`. Its own script would run beside
 * the player's sign-in, only to make this frame. It answers false when the service is away.
 */
export function tv(box: HTMLElement, widget: string, choices: object) {
  const told = { locale: 'en', ...choices };
  const address = `${SETTINGS.chartWidgets}/${widget}/?locale=en#${encodeURIComponent(JSON.stringify(told))}`;
  return frameIn(box, address, 'Live chart by TradingView');
}

/** The same with the pool where a coin trades, on DexScreener. */
export function poolChart(box: HTMLElement, pool: string, title: string) {
  const look = themeNow();
  const query = new URLSearchParams({
    embed: '1',
    loadChartSettings: '0',
    trades: '0',
    tabs: '0',
    info: '0',
    chartLeftToolbar: '0',
    chartTheme: look,
    theme: look,
    chartStyle: '1',
    chartType: 'usd',
    interval: '15',
  });
  return frameIn(box, `${SETTINGS.poolCharts}/${pool}?${query}`, title);
}

/** The page's own look, by the name that both services have for it. */
export function themeNow() {
  return document.documentElement.dataset.theme === 'light' ? 'light' : 'dark';
}

async function frameIn(box: HTMLElement, address: string, title: string) {
  const waiting = el('p', 'cnone', 'Loading live chart…');
  box.replaceChildren(waiting);
  // A frame doesn't tell when nobody answers.
  const question = { mode: 'no-cors', signal: AbortSignal.timeout(PATIENCE) } as const;
  const isThere = await fetch(address, question).then(
    () => true,
    () => false,
  );
  // By then the box may show something else.
  if (!box.contains(waiting)) return true;
  if (!isThere) return false;
  const frame = el('iframe', 'livechart');
  frame.title = title;
  frame.setAttribute('sandbox', 'allow-scripts allow-same-origin allow-popups');
  frame.referrerPolicy = 'origin';
  frame.src = address;
  box.replaceChildren(frame);
  return true;
}
