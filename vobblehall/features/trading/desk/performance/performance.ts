/*
 * Draws an account's figures, line chart, legend and rank into a host element, and draws them all
 * again after each choice. `perfChart` loads the history, `courseOf` turns its rows into points
 * that end with the current value, and `scaledTo` makes the S&P 500 comparable. The remaining
 * functions build elements from these points. The selected range and comparison are module state,
 * so they also apply to charts drawn later in other hosts.
 */
import { type DeskPoint, START } from '../../../../../records/trading/desk.ts';
import { choiceOf, showFailure } from '../../../../panel/kit.ts';
import { cityNow } from '../../../../shared/city-clock.ts';
import { el } from '../../../../shared/elements.ts';
import { fmtOwnWhen, pct, pts, sgn } from '../../../../shared/format.ts';
import { lineChart } from '../../charts/line-chart.ts';
import type { Point } from '../../charts/scale.ts';
import { signed } from '../../points.ts';
import { deskPrice } from '../../prices.ts';
import { dRankEl } from '../rank-box.ts';
import { historyOf, RANGES, type Range, SPY } from './history.ts';

/** The player's selection for all of these charts. */
const PERF = { range: '1W' as Range, spy: true };

type Change = (choice: Partial<typeof PERF>) => void;

/**
 * Draws an account's performance beside the S&P 500. `key` is a name in lower case, and `value` the current value. Both
 * are missing for players without an account.
 */
export async function perfChart(host: HTMLElement, key?: string, value?: number): Promise<void> {
  // A copy, because `PERF` can change during the request.
  const request = { key, ...PERF };
  // The host remembers its latest request. An older answer that arrives late no longer matches and
  // is dropped.
  host.dataset.asked = JSON.stringify(request);
  host.classList.add('deskperf');
  // Only for an empty host: an existing chart stays visible while another range loads.
  if (!host.childElementCount) host.append(el('div', 'cwait'));
  // Null stands for a failed request, an empty list for an account without history. Without a key
  // nothing is requested.
  const rows = key ? await historyOf(key, PERF.range).catch(() => null) : [];
  // The player may have changed the selection meanwhile.
  if (host.dataset.asked !== JSON.stringify(request)) return;
  if (!rows) {
    host.replaceChildren();
    return showFailure(host, 'This could not be loaded.', () => perfChart(host, key, value));
  }
  const change: Change = (choice) => {
    // The selection must change before the call below, which copies it into its request.
    Object.assign(PERF, choice);
    perfChart(host, key, value);
  };
  const course = courseOf(rows, key, value);
  const spy = scaledTo(course[0], courseOf(rows, SPY, deskPrice('SPY')?.price));
  const parts: HTMLElement[] = [headOf(course, value, key, change)];
  // A line needs two points. This check also protects `chartOf`, which can't handle an empty
  // course.
  if (course.length > 1) parts.push(chartOf(course, PERF.spy ? spy : []));
  else parts.push(el('p', 'cnone', 'Not enough history for this range yet'));
  parts.push(legend(course, spy, () => change({ spy: !PERF.spy })));
  host.replaceChildren(...parts, dRankEl(value ?? START));
}

function headOf(course: Point[], value: number | undefined, key: string | undefined, change: Change) {
  const head = el('header', 'pchead');
  const figures = el('div');
  figures.append(
    el('b', null, pts(course.at(-1)?.value ?? value ?? START)),
    el('small', ...changeIn(course, key)),
  );
  const ranges = Object.entries(RANGES).map(([range, { button }]) => [range as Range, button] as const);
  head.append(
    figures,
    choiceOf('Time', ranges, PERF.range, (range) => change({ range })),
  );
  return head;
}

/**
 * Adds the current value as a last point dated now, as the stored history may end earlier. A
 * missing or zero value adds nothing.
 */
function courseOf(rows: DeskPoint[], key: string | undefined, now: number | undefined): Point[] {
  const points = rows.filter((row) => row.handle_key === key);
  const live = now ? [{ at: new Date(cityNow()).toISOString(), value: now }] : [];
  return [...points, ...live].map(({ at, value }) => ({ x: Date.parse(at), value, at }));
}

function changeIn(points: Point[], key?: string): [classes: string | null, text: string] {
  if (!key) return [null, 'Start trading to see your chart'];
  const [first, last] = [points[0], points.at(-1)];
  if (!first || !last || points.length < 2) return [null, 'Your chart fills up hour by hour.'];
  // From 100,000 to 105,000 points, the change is 5,000 and the percentage 5.
  const change = last.value - first.value;
  const percent = pct((100 * change) / first.value);
  return [sgn(change), `${signed(change)} (${percent}) ${RANGES[PERF.range].words}`];
}

/** Scales the S&P 500 to start with the same points. Empty until two of its prices are known. */
function scaledTo(first: Point | undefined, spy: Point[]) {
  // Leaves out prices from before the account's first point, so an account opened in the middle of
  // the range is compared from its own start.
  const visible = spy.filter(({ x }) => first && x >= first.x);
  const [start] = visible;
  if (!first || !start || visible.length < 2) return [];
  // If the index goes from 600 to 606 and the account started with 100,000 points, the scaled line
  // goes from 100,000 to 101,000.
  return visible.map((point) => ({ ...point, value: (point.value / start.value) * first.value }));
}

function chartOf(course: Point[], spy: Point[]) {
  const [first = 0, last = 0] = [course[0]?.value, course.at(-1)?.value];
  // Without an initial value, `reduce` throws on an empty list. Of several equal highs, the
  // earliest is marked.
  const best = course.reduce((high, each) => (each.value > high.value ? each : high));
  return lineChart({
    title: `What the desk was worth: ${pts(first)} to ${pts(last)} points`,
    lines: [
      { points: course, classes: last < first ? 'dn' : 'up' },
      { points: spy, classes: 'soft' },
    ],
    levels: [{ value: first, text: '' }],
    marks: course.length > 3 ? [{ point: best, text: PERF.range === 'ALL' ? 'ATH' : 'High' }] : [],
    write: pts,
    when: fmtOwnWhen,
  });
}

function legend(course: Point[], spy: Point[], flip: () => void) {
  const row = el('div', 'plegend');
  const button = el('button', PERF.spy ? 'on' : null, 'S&P 500');
  button.type = 'button';
  button.ariaPressed = String(PERF.spy);
  button.onclick = flip;
  row.append(el('span', changeOf(course) < 0 ? 'fell' : null, 'Portfolio'), button);
  if (!PERF.spy || !spy.length) return row;
  // `spy` is already scaled, which doesn't alter its change in percent. With 5% for the portfolio
  // and 2% for the index, the text says 3.00%.
  const ahead = changeOf(course) - changeOf(spy);
  const word = ahead >= 0 ? 'Beating' : 'Behind';
  row.append(el('small', sgn(ahead), `${word} the S&P 500 by ${Math.abs(ahead).toFixed(2)}%`));
  return row;
}

function changeOf(points: Point[]) {
  // Without points both values are 1, so the change is 0 instead of NaN.
  const [first, last] = [points[0]?.value ?? 1, points.at(-1)?.value ?? 1];
  return 100 * (last / first - 1);
}
