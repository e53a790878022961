export interface Point {
  /** A time, or an index if nights are left out. */
  x: number;
  value: number;
  at: string;
}

/** Converts values to fractions of the chart's width and height. */
export interface Scale {
  low: number;
  high: number;
  right(point: Point): number;
  down(value: number): number;
}

/** Creates a scale that fits all values with a margin. */
export function scaleFor(values: readonly number[], first: Point, last: Point): Scale {
  const [lowest, highest] = [Math.min(...values), Math.max(...values)];
  // Nearly constant values are drawn as a flat line in the middle.
  const calm = highest - lowest < highest / 1000 ? highest / 2000 : 0;
  const room = calm + 0.08 * (highest - lowest + 2 * calm);
  const [low, high] = [lowest - room, highest + room];
  return {
    low,
    high,
    right: ({ x }) => (x - first.x) / (last.x - first.x || 1),
    down: (value) => (high - value) / (high - low || 1),
  };
}

/** Round values for the grid. */
export function roundValues({ low, high }: Pick<Scale, 'low' | 'high'>) {
  const rough = (high - low) / 5;
  const size = 10 ** Math.floor(Math.log10(rough));
  const step = size * ([1, 2, 5].find((each) => each * size >= rough) ?? 10);
  const first = Math.ceil(low / step);
  return Array.from({ length: Math.floor(high / step) - first + 1 }, (_, index) => (first + index) * step);
}
