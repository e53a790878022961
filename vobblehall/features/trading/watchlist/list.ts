import { Bell } from 'lucide-static';
import { toast } from '../../../core/message.ts';
import { wlUi } from '../../../core/page/page-calls.ts';
import { lab } from '../../../core/page/prices.ts';
import { askNumber } from '../../../shared/ask.ts';
import { $, el } from '../../../shared/elements.ts';
import { pct, sgn, usd } from '../../../shared/format.ts';
import { deskPrice, readDeskPrices, TRADED } from '../prices.ts';
import { setIf } from '../set-if.ts';
import { sideOf } from './alerts.ts';
import { MAX_ASSETS, WL, wlSave } from './state.ts';

export function watchlist(open: (symbol: string) => void) {
  const state = [WL, WL.list.map((symbol) => deskPrice(symbol)?.price)];
  setIf($('wlist'), state, () => WL.list.map((symbol) => rowOf(symbol, open)));
  setIf($('wladd'), WL.list, () => [adder()]);
}

function change(next: Partial<typeof WL>) {
  Object.assign(WL, next);
  wlSave();
  wlUi();
}

function rowOf(symbol: string, open: (symbol: string) => void) {
  const price = deskPrice(symbol)?.price;
  if (price && !WL.base[symbol]) {
    WL.base[symbol] = price;
    wlSave();
  }
  const base = WL.base[symbol];
  const percent = price && base ? 100 * (price / base - 1) : undefined;
  const row = el('li');
  const name = el('button', 'wlname', lab(symbol));
  name.type = 'button';
  name.title = 'Open in the order ticket';
  name.onclick = () => open(symbol);
  const moved = percent === undefined ? el('em') : el('em', sgn(percent) || 'up', pct(percent));
  row.append(name, el('b', null, usd(price)), moved, bellOf(symbol), removerOf(symbol));
  return row;
}

function bellOf(symbol: string) {
  const own = WL.alerts.filter(({ s }) => s === symbol);
  const button = el('button', own.length ? 'wlbell on' : 'wlbell');
  button.type = 'button';
  button.title = own.length ? own.map(sideOf).join(', ') : 'Set a price alert';
  button.ariaLabel = `${lab(symbol)}: ${button.title}`;
  button.innerHTML = Bell;
  button.onclick = () => setAlert(symbol);
  return button;
}

async function setAlert(s: string) {
  // The prices may not be loaded yet.
  if (!deskPrice(s)) await readDeskPrices();
  const price = deskPrice(s)?.price;
  if (!price) return toast(`There is no price of ${lab(s)} yet.`);
  const p = await askNumber({
    title: `Price alert for ${lab(s)}`,
    text: `Alert me when ${lab(s)} hits this price (now ${usd(price)}). Leave empty to remove alerts.`,
    value: Number((price * 1.05).toPrecision(5)),
    parts: true,
    empty: 0,
  });
  if (p === null) return;
  const others = WL.alerts.filter((alert) => alert.s !== s);
  if (!p) return change({ alerts: others });
  // The price may have changed while the player was typing.
  const alert = { s, p, d: p >= (deskPrice(s)?.price ?? price) ? 1 : -1 } as const;
  change({ alerts: [...others, alert] });
  toast(`Alert set: ${lab(s)} ${sideOf(alert)}`);
}

function removerOf(symbol: string) {
  const button = el('button', 'wlbell', '✕');
  button.type = 'button';
  button.ariaLabel = `Remove ${symbol}`;
  button.onclick = () => {
    const { [symbol]: _, ...base } = WL.base;
    const list = WL.list.filter((each) => each !== symbol);
    change({ list, base, alerts: WL.alerts.filter(({ s }) => s !== symbol) });
  };
  return button;
}

function adder() {
  const row = el('label', 'cfield');
  const select = el('select');
  select.ariaLabel = 'Add an asset to the watchlist';
  select.append(el('option', null, '+ Add asset'));
  for (const { symbol, name } of TRADED) {
    if (WL.list.includes(symbol)) continue;
    const option = el('option', null, `${lab(symbol)} · ${name}`);
    option.value = symbol;
    select.append(option);
  }
  select.onchange = () => {
    if (WL.list.length < MAX_ASSETS) return change({ list: [...WL.list, select.value] });
    toast(`Max ${MAX_ASSETS} on your watchlist`);
    select.selectedIndex = 0;
  };
  row.append(select);
  return row;
}
