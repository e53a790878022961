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

type Again = (choice: Partial<typeof PERF>) => void;

/**
 * Draws an account's performance beside the S&P 500. `key` is a name in lower case, and `value` the current value. Both
 * are missing for players without an account.
 */
export async function perfChart(host: HTMLElement, key?: string, value?: number): Promise<void> {
  const asked = { key, ...PERF };
  host.dataset.asked = JSON.stringify(asked);
  host.classList.add('deskperf');
  if (!host.childElementCount) host.append(el('div', 'cwait'));
  const rows = key ? await historyOf(key, PERF.range).catch(() => null) : [];
  // The player may have changed the selection meanwhile.
  if (host.dataset.asked !== JSON.stringify(asked)) return;
  if (!rows) {
    host.replaceChildren();
    return showFailure(host, 'This could not be loaded.', () => perfChart(host, key, value));
  }
  const again: Again = (choice) => {
    Object.assign(PERF, choice);
    perfChart(host, key, value);
  };
  const mine = courseOf(rows, key, value);
  const spy = beside(mine[0], courseOf(rows, SPY, deskPrice('SPY')?.price));
  const parts: HTMLElement[] = [headOf(mine, value, key, again)];
  if (mine.length > 1) parts.push(chartOf(mine, PERF.spy ? spy : []));
  else parts.push(el('p', 'cnone', 'Not enough history for this range yet'));
  if (spy.length) parts.push(legend(mine, spy, () => again({ spy: !PERF.spy })));
  host.replaceChildren(...parts, dRankEl(value ?? START));
}

function headOf(mine: Point[], value: number | undefined, key: string | undefined, again: Again) {
  const head = el('header', 'pchead');
  const told = el('div');
  told.append(el('b', null, pts(mine.at(-1)?.value ?? value ?? START)), el('small', ...changeIn(mine, key)));
  const ranges = Object.entries(RANGES).map(([range, { button }]) => [range as Range, button] as const);
  head.append(
    told,
    choiceOf('Time', ranges, PERF.range, (range) => again({ range })),
  );
  return head;
}

function courseOf(rows: DeskPoint[], key: string | undefined, now: number | undefined): Point[] {
  const points = rows.filter((row) => row.handle_key === key);
  const live = now ? [{ at: new Date(cityNow()).toISOString(), value: now }] : [];
  return [...points, ...live].map(({ at, value }) => ({ x: Date.parse(at), value, at }));
}

function changeIn(points: Point[], key?: string): [classes: string | null, text: string] {
  if (!key) return [null, 'Start trading to see your chart'];
  const [first, last] = [points[0], points.at(-1)];
  if (!first || !last || points.length < 2) return [null, 'Your chart fills up hour by hour.'];
  const change = last.value - first.value;
  const percent = pct((100 * change) / first.value);
  return [sgn(change), `${signed(change)} (${percent}) ${RANGES[PERF.range].words}`];
}

/** Scales the S&P 500 to start with the same points. Empty until two of its prices are known. */
function beside(first: Point | undefined, spy: Point[]) {
  const seen = spy.filter(({ x }) => first && x >= first.x);
  const [start] = seen;
  if (!first || !start || seen.length < 2) return [];
  return seen.map((point) => ({ ...point, value: (point.value / start.value) * first.value }));
}

function chartOf(mine: Point[], spy: Point[]) {
  const [first = 0, last = 0] = [mine[0]?.value, mine.at(-1)?.value];
  const best = mine.reduce((high, each) => (each.value > high.value ? each : high));
  return lineChart({
    title: `What the desk was worth: ${pts(first)} to ${pts(last)} points`,
    lines: [
      { points: mine, classes: last < first ? 'dn' : 'up' },
      { points: spy, classes: 'soft' },
    ],
    levels: [{ value: first, text: '' }],
    marks: mine.length > 3 ? [{ point: best, text: PERF.range === 'ALL' ? 'ATH' : 'High' }] : [],
    write: pts,
    when: fmtOwnWhen,
  });
}

function legend(mine: Point[], spy: Point[], flip: () => void) {
  const row = el('div', 'plegend');
  const button = el('button', PERF.spy ? 'on' : null, 'S&P 500');
  button.type = 'button';
  button.ariaPressed = String(PERF.spy);
  button.onclick = flip;
  row.append(el('span', null, 'Portfolio'), button);
  if (!PERF.spy) return row;
  const ahead = changeOf(mine) - changeOf(spy);
  const word = ahead >= 0 ? 'Beating' : 'Behind';
  row.append(el('small', sgn(ahead), `${word} the S&P 500 by ${Math.abs(ahead).toFixed(2)}%`));
  return row;
}

function changeOf(points: Point[]) {
  const [first, last] = [points[0]?.value ?? 1, points.at(-1)?.value ?? 1];
  return 100 * (last / first - 1);
}
