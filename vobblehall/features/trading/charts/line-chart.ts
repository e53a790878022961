import { DAY } from '../../../../records/time.ts';
import '../../../../page/look/trading/charts.css';
import { el } from '../../../shared/elements.ts';
import { fmtClock, fmtDate } from '../../../shared/format.ts';
import { drawingOf, type Line } from './drawing.ts';
import { answerPointer, type Texts } from './pointing.ts';
import { type Point, roundValues, type Scale, scaleFor } from './scale.ts';

interface Chart extends Texts {
  /** For screen readers. */
  title: string;
  /** Touching the chart shows the values of the first line. */
  lines: [Line, ...Line[]];
  /** Dashed horizontal lines. Those far from the chart are left out. */
  levels?: { value: number; text: string }[];
  marks?: { point: Point; text: string }[];
}

export function lineChart({ title, lines, levels = [], marks = [], ...texts }: Chart) {
  const box = el('div', 'lchart');
  const [{ points, classes }] = lines;
  const [first, last] = [points[0], points.at(-1)];
  if (!first || !last) return box;

  const values = lines.flatMap((line) => line.points.map(({ value }) => value));
  const near = levels.filter(({ value }) => isNear(value, values));
  const scale = scaleFor([...values, ...near.map(({ value }) => value)], first, last);
  const rounds = roundValues(scale);

  const plot = el('div', 'lcplot');
  plot.role = 'img';
  plot.ariaLabel = title;
  const addLabel = (kind: string, x: number, value: number, text?: string) => {
    const part = el('span', kind, text);
    part.style.setProperty('--x', `${(100 * x).toFixed(2)}%`);
    part.style.top = `${(100 * scale.down(value)).toFixed(2)}%`;
    plot.append(part);
  };
  plot.append(drawingOf(lines, { lcgrid: rounds, lclevels: near.map(({ value }) => value) }, scale));
  for (const value of rounds) addLabel('lcvalue', 1, value, texts.write(value));
  for (const { value, text } of near) addLabel('lclevel', 0, value, text);
  for (const { point, text } of marks)
    addLabel(markClass(point, scale), scale.right(point), point.value, text);
  addLabel(`lcdot ${classes}`, 1, last.value);
  answerPointer(plot, points, scale, texts);
  box.append(plot, timeLine(points));
  return box;
}

/** Whether the chart can include this value without flattening the line. */
function isNear(value: number, values: readonly number[]) {
  const [lowest, highest] = [Math.min(...values), Math.max(...values)];
  return Math.max(lowest - value, value - highest) <= highest - lowest;
}

/** Texts are on the right of their mark, except near the edge. */
function markClass(point: Point, scale: Scale) {
  return scale.right(point) > 0.85 ? 'lcmark left' : 'lcmark';
}

/** The time axis, with days, or hours if the chart covers only one. */
function timeLine(points: readonly Point[]) {
  const line = el('div', 'lctimes');
  const at = (part: number) => points[Math.round(part * (points.length - 1))]?.at ?? '';
  const isShort = Date.parse(at(1)) - Date.parse(at(0)) < 1.5 * DAY;
  const texts = [0, 1 / 3, 2 / 3, 1].map((part) => (isShort ? fmtClock : fmtDate)(at(part)));
  line.append(...[...new Set(texts)].map((text) => el('span', null, text)));
  return line;
}
