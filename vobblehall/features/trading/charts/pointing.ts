/*
 * Lets a pointer read values off a chart: the point nearest to it horizontally gets a cursor, a
 * dot and a small box with its value and time. The three parts are added once, hidden, and from
 * then on only moved, filled and hidden again.
 */
import { el } from '../../../shared/elements.ts';
import type { Point, Scale } from './scale.ts';

export interface Texts {
  write(value: number): string;
  when(at: string): string;
}

export function answerPointer(plot: HTMLElement, points: readonly Point[], scale: Scale, texts: Texts) {
  const [cursor, dot, tip] = ['lccursor', 'lcdot', 'lctip'].map((classes) => el('span', classes));
  if (!cursor || !dot || !tip) return;
  const show = (isShown: boolean) => {
    for (const part of [cursor, dot, tip]) part.hidden = !isShown;
  };
  show(false);
  plot.append(cursor, dot, tip);
  const point = ({ clientX }: PointerEvent) => {
    const { left, width } = plot.getBoundingClientRect();
    // Both sides are fractions of the width: 100 pixels into a plot of 400 is 0.25.
    const distance = (each: Point) => Math.abs(scale.right(each) - (clientX - left) / width);
    // On a tie the earlier point stays. An empty list would throw here, but lineChart returns
    // before it gets this far.
    const nearest = points.reduce((best, each) => (distance(each) < distance(best) ? each : best));
    for (const part of [cursor, dot, tip])
      part.style.setProperty('--x', `${(100 * scale.right(nearest)).toFixed(2)}%`);
    dot.style.top = `${(100 * scale.down(nearest.value)).toFixed(2)}%`;
    tip.replaceChildren(el('b', null, texts.write(nearest.value)), el('small', null, texts.when(nearest.at)));
    show(true);
  };
  plot.onpointermove = plot.onpointerdown = point;
  plot.onpointerleave = () => show(false);
}
