/*
 * Turns two colours and a pattern into a paint function for `solid`. The paint first covers
 * everything in `c1`, then sets `c2` and lets the chosen pattern fill its marks within a box.
 * Patterns don't set a colour themselves, and some overshoot the box, so both steps count on the
 * clip that `solid` sets before it calls the paint.
 */
import type { Wrap } from '../../../../../records/creations/rides.ts';
import type { Point, Surface } from '../../../../map/shapes/paint.ts';

interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** Functions that draw the second colour, within the bounds of the painted part. */
const PATTERNS: Record<Wrap['p'], (surface: Surface, box: Box) => void> = {
  // Draws nothing, which leaves `c1` everywhere.
  solid() {},
  stripe(surface, { left, top, width, height }) {
    surface.fillRect(left, top + 0.42 * height, width, 0.16 * height);
  },
  racing(surface, { left, top, width, height }) {
    // Two bands, from 40% to 48% and from 52% to 60%, so that they lie evenly around the middle.
    for (const share of [0.4, 0.52]) surface.fillRect(left + share * width, top, 0.08 * width, height);
  },
  split(surface, { left, top, width, height }) {
    surface.fillRect(left, top + height / 2, width, height / 2);
  },
  check(surface, { left, top, width, height }) {
    // Four rows set the size of the squares. A box of 300 by 90 gives squares of 22.5 and 14
    // columns, the last of which sticks out by 15.
    const side = height / 4;
    for (let column = 0; column * side < width; column++) {
      for (let row = 0; row < 4; row++)
        if ((column + row) % 2) surface.fillRect(left + column * side, top + row * side, side, side);
    }
  },
  flames(surface, { left, top, width, height }) {
    surface.beginPath();
    for (let tongue = 0; tongue < 5; tongue++) {
      const at = (across: number, down: number): Point => [left + width * across, top + height * down];
      // Each tongue starts 4 units lower than the one before and reaches further, with tips from
      // 38% to 62% of the width.
      const begin: Point = [left, top + 0.55 * height + 4 * tongue];
      surface.moveTo(...begin);
      surface.quadraticCurveTo(
        ...at(0.2 + 0.08 * tongue, 0.15 + 0.08 * tongue),
        ...at(0.38 + 0.06 * tongue, 0.5),
      );
      surface.quadraticCurveTo(...at(0.25 + 0.07 * tongue, 0.75), ...at(0, 0.95));
    }
    surface.fill();
  },
  dots(surface, { left, top, width, height }) {
    surface.beginPath();
    for (let dot = 0; dot < 14; dot++) {
      // The remainders scatter the dots without chance, so a redraw gives the same picture. In a
      // box of 420 by 70, dot 5 lands at 65, 55.
      const [x, y] = [left + ((97 * dot) % width), top + ((53 * dot) % height)];
      // Moves to where the arc starts, as the path would otherwise join the dots with lines.
      surface.moveTo(x + 9, y);
      surface.arc(x, y, 9, 0, 2 * Math.PI);
    }
    surface.fill();
  },
};

/** Returns a paint with both colours in their pattern. */
export function painted({ c1, c2, p }: Wrap, [left, top]: Point, [width, height]: Point) {
  return (surface: Surface) => {
    surface.fillStyle = c1;
    // Far larger than the box, so that parts of the shape outside the pattern still get the main
    // colour.
    surface.fillRect(-600, -600, 1200, 1200);
    surface.fillStyle = c2;
    PATTERNS[p](surface, { left, top, width, height });
  };
}
