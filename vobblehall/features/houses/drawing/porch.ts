import type { Wall } from '../../../../records/houses/house-design.ts';
import { lamplit } from '../../../map/buildings/custom-house/house-cells.ts';
import type { Rgb } from '../../../map/light/colours.ts';
import { lamplight } from '../../../map/light/evening.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';
import { line, type Point, type Surface } from '../../../map/shapes/paint.ts';
import { at } from './grid.ts';
import { patch } from './solid.ts';

const WHITE: Rgb = [252, 249, 243];
/** The heights of the roof at the wall, and at its front edge. */
const [HIGH, LOW] = [55, 46];

/** Draws a small roof with a lamp above a door. If there is a floor in front, the roof has two posts. */
export function drawPorch(
  surface: Surface,
  [x, y, direction]: Wall,
  { tiles, isOnFloor }: { tiles: Rgb; isOnFloor: boolean },
) {
  const isAlongX = direction === 'h';
  const [light, deep] = [isAlongX ? 1 : 0.78, isOnFloor ? 0.8 : 0.42];
  const on = (share: number, out: number, up: number): Point =>
    isAlongX ? at(x + share, y + out, up) : at(x + out, y + 1 - share, up);
  const [from, to] = [0.02, 0.98];
  shine(surface, glowImg(255, 190, 110), 0.6 * lamplight(), ...on(0.5, 0.2, 34), 60, 56);
  for (const share of isOnFloor ? [from + 0.07, to - 0.07] : []) {
    line(surface, lamplit(WHITE, 0.8 * light), 4, on(share, deep - 0.08, 1), on(share, deep - 0.08, LOW));
    line(
      surface,
      lamplit(WHITE, 1.02 * light),
      2.4,
      on(share - 0.01, deep - 0.08, 1),
      on(share - 0.01, deep - 0.08, LOW),
    );
  }
  const [left, right] = [on(from, deep, LOW), on(to, deep, LOW)];
  const below = ([across, down]: Point): Point => [across, down + 4];
  patch(surface, lamplit(WHITE, 0.96 * light), left, right, below(right), below(left));
  // The end of the roof that faces the viewer.
  const end = isAlongX ? to : from;
  patch(
    surface,
    lamplit(WHITE, isAlongX ? 0.76 : 1),
    on(end, 0, HIGH),
    on(end, deep, LOW),
    below(on(end, deep, LOW)),
    on(end, 0, LOW - 4),
  );
  patch(surface, lamplit(tiles, isAlongX ? 1.08 : 0.86), on(from, 0, HIGH), on(to, 0, HIGH), right, left);
  for (const share of [0.33, 0.66]) {
    const up = HIGH + share * (LOW - HIGH);
    line(surface, lamplit(tiles, 0.8 * light), 0.9, on(from, share * deep, up), on(to, share * deep, up));
  }
}
