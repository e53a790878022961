import { shade } from '../../../map/light/colours.ts';
import { lamplight } from '../../../map/light/evening.ts';
import { SIDES, tileAt } from '../../../map/plots/grid.ts';
import { area, line, type Point, type Surface } from '../../../map/shapes/paint.ts';
import type { Plot } from '../../../map/state.ts';
import { GPx, GPy, RD } from '../../../map/view/projection.ts';
import { stallAt } from './stalls.ts';

/** The distance between two stalls that are connected by flags, in plots. */
const STALL_SPACING = 2;
/**
 * How the line hangs between stalls side by side, and between one and the next behind it: its ends as fractions of the
 * way, and their heights in world pixels.
 */
const SIDEWAYS_LINE = { from: 0.2, to: 0.77, first: 22, last: 22 };
const BACKWARDS_LINE = { from: 0.18, to: 0.92, first: 25, last: 20 };
const SAG = 5;
const FLAGS = 7;
const COLOURS = ['#e84142', '#f5c542', '#3ad1a0', '#2b8cff', '#b56cff'];

/** Draws lines of flags from a stall to those behind it. (sx, sy) is the middle of its plot. */
export function drawBunting(surface: Surface, stall: Plot, sx: number, sy: number) {
  const { x, y } = stall;
  for (const [dx, dy] of SIDES) {
    const other = { x: x + STALL_SPACING * dx, y: y + STALL_SPACING * dy };
    if (RD(other.x, other.y) > RD(x, y) || !stallAt(other)?.agent || tileAt(x + dx, y + dy)?.item) continue;
    const [across, down] = [GPx(other.x, other.y) - GPx(x, y), GPy(other.x, other.y) - GPy(x, y)];
    const { from, to, first, last } = across < 0 ? SIDEWAYS_LINE : BACKWARDS_LINE;
    const pointAt = (done: number): Point => {
      const part = from + (to - from) * done;
      const high = first + (last - first) * done - 4 * SAG * done * (1 - done);
      return [sx + part * across, sy + part * down - high];
    };
    drawFlags(surface, pointAt);
  }
}

function drawFlags(surface: Surface, pointAt: (done: number) => Point) {
  const points = Array.from({ length: 13 }, (_, step) => pointAt(step / 12));
  line(surface, shade('#5a3a20', 1), 0.6, ...points);
  // The lamps of the stalls light the flags at night.
  const light = 1 + 0.9 * lamplight();
  for (let flag = 1; flag <= FLAGS; flag++) {
    const [x, y] = pointAt(flag / (FLAGS + 1));
    const colour = shade(COLOURS[flag % COLOURS.length] as string, light);
    area(surface, colour, [x - 2, y], [x + 2, y], [x, y + 4.2]);
  }
}
