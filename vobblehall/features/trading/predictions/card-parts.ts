/*
 * Builds the parts of a stock's prediction card and updates those that change. `pricesOf` and
 * `pointsLine` leave elements empty but mark them with the stock's symbol; `showPrices` and
 * `showPoints` later find these marks inside `#stocks` and fill them. Cards can so be updated
 * without being rebuilt, which keeps the rest of them as it is. Elements outside `#stocks` stay
 * empty.
 */
import { type RoundStock, WORTH } from '../../../../records/trading/predictions.ts';
import { barOf } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { el } from '../../../shared/elements.ts';
import { ago, counted, usd } from '../../../shared/format.ts';
import { byPrices } from '../../../shared/real.ts';
import { mini, openChart } from '../charts/chart-window.ts';
import { deskPrice } from '../prices.ts';
import { draftOf, maxPts } from './draft.ts';
import { WEEK } from './week.ts';

export function headOf({ symbol, name, tv }: RoundStock) {
  const head = el('header', 'phead');
  const title = el('h3', null, `${symbol} `);
  // Shows only what precedes the colon, so `X:Y` gives `X`.
  title.append(el('small', null, `${name} · ${tv.split(':')[0]}`));
  head.append(title);
  return head;
}

/** The current price, and the first one of the week once it is known. */
export function pricesOf({ symbol, open_price }: RoundStock) {
  const rows = el('div', 'pprices');
  const live = el('span');
  live.dataset.live = symbol;
  kv(rows, 'Live price', live);
  if (open_price) kv(rows, 'Monday open', usd(open_price));
  return rows;
}

/** Updates the prices on all cards. */
export function showPrices() {
  for (const line of document.querySelectorAll<HTMLElement>('#stocks [data-live]')) {
    const now = deskPrice(line.dataset.live ?? '');
    // While no price is known, the line keeps what it showed before.
    if (now) line.replaceChildren(usd(now.price), ' ', el('small', null, ago(now.updated_at)));
  }
}

export function chartOf(stock: RoundStock) {
  const part = el('div', 'pchart');
  const chart = el('div');
  // The card doesn't wait for the chart, whose element is already in place.
  void mini(chart, stock);
  const larger = el('button', null, `${byPrices('Pro chart · technicals · profile', 'Larger chart')} ›`);
  larger.type = 'button';
  larger.onclick = () => openChart(stock);
  part.append(chart, larger);
  return part;
}

export function crowdOf({ symbol }: RoundStock) {
  const crowd = WEEK.crowd.get(symbol);
  // An empty array lets the caller spread the result without a check of its own.
  if (!crowd) return [];
  const { longs, shorts, avg_target } = crowd;
  // With 3 longs and 1 short, the share is 75%, which the text and the bar both show.
  const share = Math.round((100 * longs) / (longs + shorts));
  const text = `Herd: ${share}% long · avg target ${usd(avg_target)} · ${counted(longs + shorts, 'trader')}`;
  const part = el('div', 'pherd');
  part.append(el('small', null, text), barOf(share, 100));
  return [part];
}

/** The points that the draft can bring. Filled in by `showPoints`. */
export function pointsLine(symbol: string) {
  const line = el('p', 'pmax');
  line.dataset.max = symbol;
  return line;
}

export function showPoints(factor: number) {
  for (const line of document.querySelectorAll<HTMLElement>('#stocks [data-max]')) {
    const { max: symbol = '' } = line.dataset;
    const most = maxPts(symbol);
    // The possible loss grows with the leverage and the factor, but counts only the worth of the
    // direction.
    const risk = Math.round(draftOf(symbol).leverage * WORTH.direction * factor);
    // The factor is rounded for display only. With 200 points and a factor of 0.333, the line
    // shows `200 × 0.33` but 67 points, not 66.
    const text = `Max now: ${most} × ${factor.toFixed(2)} = `;
    if (line.dataset.told === text) continue;
    line.dataset.told = text;
    line.replaceChildren(
      text,
      el('b', null, `${Math.round(most * factor)} points`),
      el('small', null, `On the wrong side you lose ${risk}.`),
    );
  }
}
