/*
 * Groups six leaning glass crystals of different sizes on a six-sided base and adds two entrances.
 * drawCrystal builds each one from three rings of corners and a tip, then goes around it side by
 * side, adding the glass faces and the glowing edges.
 */
import { type Face, glassFace, ringOf, tintedGlass } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { DARK, shaded } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { door } from '../../kit/walls.ts';
import { gas, NIGHT_WALL, plaza } from './night.ts';

const VIOLET = '#c05fff';
const SIDES = 6;
/** Brightness of neighbouring faces, which makes the edges visible. */
const TONES = [1.5, 0.6, 1.15, 0.5, 1.3, 0.75];

/** A cluster of crystal towers. */
export default function neonSpire(model: Model): void {
  plaza(model, 63, VIOLET, [
    [-20, 27],
    [27, -20],
  ]);
  model.cylinder([25, 23.6], 1, NIGHT_WALL, { x: -2, y: 0.3, z: -2 }, 6);
  for (const [radius, height, tint, place] of [
    [8.4, 46, '#5f4fd8', { x: -15, z: -6, roll: 0.13 }],
    [8.6, 52, '#a04fd8', { x: -4, z: -15, tilt: -0.1 }],
    [12.6, 84, '#7a4fe0', { x: -3, z: -3 }],
    [7, 34, '#d84fc0', { x: 11.6, z: -6, roll: -0.17 }],
    [6.6, 27, '#4f7fe8', { x: -6, z: 12, tilt: 0.17 }],
    [4.6, 17, '#d84fc0', { x: 9.4, z: 9.4, roll: -0.16, tilt: 0.16 }],
  ] as const)
    drawCrystal(model, radius, height, tint, { ...place, y: 0.8 });
  for (const turn of [0, Math.PI / 2])
    model.at({ turn, x: turn ? 17 : 2.4, z: turn ? 2.4 : 17 }, () => {
      model.box([6.4, 5.4, 4], NIGHT_WALL, { y: 0.3 });
      door(model, [3, 4], gas('#ffb04a', 0.7), { y: 0.4, z: 2 }, DARK);
      model.box([7, 0.5, 5], gas(VIOLET), { y: 5.7 });
      model.light(10, { y: 4, z: 6 }, '#ffb070', 1.4);
    });
}

/** Widest near the bottom, with a slanted top. Each edge is a neon tube. */
function drawCrystal(model: Model, radius: number, height: number, tint: string, place: Placement): void {
  // All three rings of a crystal share this turn, so that corners with the same number lie above
  // each other. Taking it from the height gives crystals of different heights different
  // directions.
  const turn = height * 0.7;
  const foot = ringOf(SIDES, radius * 0.82, 0, { turn });
  const girdle = ringOf(SIDES, radius, height * 0.34, { turn });
  // Raises corners with larger x and lowers those with larger z, which slants the ring. The tip is
  // shifted the same way, towards positive x and negative z.
  const shoulder = ringOf(SIDES, radius * 0.66, height * 0.82, { turn }).map(
    ([x, y, z]): Point => [x, y + (x - z) * 0.22, z],
  );
  const tip: Point = [radius * 0.14, height, -radius * 0.14];
  const edge = gas('#eab8ff', 1.6);
  model.at(place, () => {
    for (let side = 0; side < SIDES; side++) {
      const corners = [foot, girdle, shoulder].map(
        (ring) => [cycle(ring, side), cycle(ring, side + 1)] as const,
      );
      const [[a, b], [c, d], [e, f]] = corners as [
        readonly [Point, Point],
        readonly [Point, Point],
        readonly [Point, Point],
      ];
      // Corners must follow the outline, hence b, d, c rather than b, c, d, which would cross
      // over. The top face is a triangle, so the tip fills two places.
      const faces: Face[] = [
        [a, b, d, c],
        [c, d, f, e],
        [e, f, tip, tip],
      ];
      for (const [level, face] of faces.entries())
        glassFace(model, face, [2.4, 3.4], () =>
          shaded(
            tintedGlass(model, { tint, lit: 0.5, light: ['#ff8af0', '#b88aff', '#8ad8ff', '#ffd0a0'] }),
            cycle(TONES, side + level * 2),
          ),
        );
      // Each side draws the upright edges at its first corner; the next side supplies those at the
      // other, so none is drawn twice.
      for (const [from, to] of [
        [a, c],
        [c, e],
        [e, tip],
        [e, f],
      ] as const)
        model.bar(from, to, radius * 0.026, edge, 6);
    }
    model.ball(radius * 0.07, gas('#ffffff', 3.4), { x: tip[0], y: tip[1], z: tip[2] }, 1);
  });
}
