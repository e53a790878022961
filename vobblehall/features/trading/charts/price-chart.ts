/*
 * Fills a box with an asset's price chart, below a header with the last price, its change and a
 * choice of period. The prices are read first, then cut to the period, and the result replaces
 * what the box held. The box's data-symbol tells which asset it is for, so a late answer for
 * another one is dropped.
 */
import { DAY } from '../../../../records/time.ts';
import { lab } from '../../../core/page/prices.ts';
import { choiceOf } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { fmtOwnWhen, pct, sgn, usd } from '../../../shared/format.ts';
import { lineChart } from './line-chart.ts';
import { pastPrices } from './past-prices.ts';

const ranges = [
  [1, '1D'],
  [7, '1W'],
  [14, '2W'],
] as const;

/**
 * Shared by all price charts, so a chosen period also applies to the next asset.
 */
let days: number = 7;

export interface Level {
  value: number;
  text: string;
}

export async function priceChart(box: HTMLElement, symbol: string, levels: Level[] = []) {
  box.dataset.symbol = symbol;
  // An earlier chart stays in place until the new prices are there.
  if (!box.querySelector('.lchart')) box.replaceChildren(el('div', 'cwait'));
  const past = await pastPrices(symbol).catch(() => null);
  // The player may have selected another asset by now.
  if (box.dataset.symbol !== symbol) return;
  if (!past) return box.replaceChildren(el('p', 'cnone', "Prices can't be reached right now."));
  // The period ends at the last price, not now. Without prices this is NaN, which no time reaches,
  // so nothing is visible.
  const from = Date.parse(past.at(-1)?.at ?? '') - days * DAY;
  const visible = past.filter(({ at }) => Date.parse(at) >= from);
  const [first, last] = [visible[0], visible.at(-1)];
  if (!first || !last || visible.length < 2)
    return box.replaceChildren(el('p', 'cnone', 'No prices yet. They come every half hour of trading.'));

  // From 20 to 21 is 100 * (21 / 20 - 1), a rise of 5%.
  const change = 100 * (last.price / first.price - 1);
  const head = el('header', 'pchead');
  const price = el('p');
  price.append(el('b', null, usd(last.price)), ' ', el('em', sgn(change), pct(change)));
  head.append(
    price,
    choiceOf('Time', ranges, days, (chosen) => {
      days = chosen;
      priceChart(box, symbol, levels);
    }),
  );
  const points = visible.map(({ at, price }, x) => ({ x, value: price, at }));
  const chart = lineChart({
    title: `${lab(symbol)}: ${usd(first.price)} to ${usd(last.price)}`,
    lines: [{ points, classes: change < 0 ? 'dn' : 'up' }],
    levels,
    write: usd,
    when: fmtOwnWhen,
  });
  box.replaceChildren(head, chart);
}
