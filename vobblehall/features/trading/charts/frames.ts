import '../../../../page/look/trading/charts.css';
import { el } from '../../../shared/elements.ts';

/** Milliseconds until the service counts as unavailable. */
const TIMEOUT_MS = 8000;

/**
 * Embeds a live chart of TradingView: `tv(box, 'symbol-profile', { symbol })`. Creates the frame itself, as the
 * service's script would have access to the player's session. Returns false if the service is unavailable.
 */
export function tv(box: HTMLElement, widget: string, choices: object) {
  const settings = { locale: 'en', ...choices };
  const address = `${SETTINGS.chartWidgets}/${widget}/?locale=en#${encodeURIComponent(JSON.stringify(settings))}`;
  return frameIn(box, address, 'Live chart by TradingView');
}

/** Embeds the chart of a coin's pool from DexScreener. */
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

/** The page's theme. Both services use the same names. */
export function themeNow() {
  return document.documentElement.dataset.theme === 'light' ? 'light' : 'dark';
}

async function frameIn(box: HTMLElement, address: string, title: string) {
  const waiting = el('p', 'cnone', 'Loading live chart…');
  box.replaceChildren(waiting);
  // Frames don't report failed connections, so check the address first.
  const question = { mode: 'no-cors', signal: AbortSignal.timeout(TIMEOUT_MS) } as const;
  const isThere = await fetch(address, question).then(
    () => true,
    () => false,
  );
  // The box may have other content by now.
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
