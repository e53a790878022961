import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { sprDir } from '../../../../map/pictures/facings.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { facingOf, moverAt, xP } from '../places.ts';
import { placeAround, type Round } from '../streets.ts';
import { type Owned, ridesOf } from '../vehicles.ts';

interface Boat {
  /** The prefix of its sprites. */
  base: string;
  course: Round;
  /** Cells that it has travelled. */
  travelled: number;
  size: number;
}

/** The course of players' yachts, beyond the piers. */
const YACHTS: Round = [41.5, 1, 53, 41];
const YACHT_SPACING = 103;
const YACHT_SPEED = 0.85;
/** The city's own boats. */
const CITY_BOATS: readonly (readonly [kind: string, speed: number, size: number, ...course: Round])[] = [
  ['speedboat', 1.7, 1.2, 40, 4, 50, 30],
  ['sail', 0.5, 1.3, 44, -6, 57, 34],
  ['yacht', 0.7, 1.25, 46.5, 6, 56, 46],
  ['speedboat', 1.5, 1.2, 43, 14, 59, 44],
];
const WAKE = 22;

export function boats(seconds: number): Moving[] {
  const yachts = ridesOf('yacht').map(
    ({ ahead }): Boat => ({
      base: 'boat_megayacht_',
      course: YACHTS,
      travelled: distanceSailed(seconds, ahead),
      size: 1.6,
    }),
  );
  const others = CITY_BOATS.map(
    ([kind, speed, size, ...course], index): Boat => ({
      base: `boat_${kind}_`,
      course,
      travelled: speed * seconds + 17 * index,
      size,
    }),
  );
  return [...yachts, ...others].map((boat) => sail(boat, seconds));
}

function distanceSailed(seconds: number, ahead: number) {
  return YACHT_SPEED * seconds + YACHT_SPACING * ahead;
}

export function yachtsOut(seconds: number) {
  return ridesOf('yacht').map(({ ahead, ...ride }): Owned => {
    const { u, v } = placeAround(YACHTS, distanceSailed(seconds, ahead));
    return { ride, at: [u, v], up: 52 };
  });
}

function sail(boat: Boat, seconds: number): Moving {
  const { u, v, du, dv } = placeAround(boat.course, boat.travelled);
  const draw = (surface: Surface, x: number, y: number) => {
    drawWake(surface, boat);
    sprDir(
      surface,
      boat.base,
      facingOf(du, dv),
      x,
      y + Math.sin(1.3 * seconds + boat.travelled / 9),
      boat.size,
    );
  };
  return moverAt([u, v], draw, { height: 170 });
}

function drawWake(surface: Surface, { course, travelled, size }: Boat) {
  const behind = Array.from({ length: WAKE }, (_, step) =>
    placeAround(course, travelled - 0.13 * size * step),
  );
  surface.lineCap = 'round';
  behind.slice(1).forEach((to, step) => {
    const from = behind[step] ?? to;
    // No wake at corners.
    if (from.du !== to.du) return;
    surface.strokeStyle = `rgba(190,232,255,${(0.62 * (1 - step / WAKE)).toFixed(2)})`;
    surface.lineWidth = size * (2.2 - (1.6 * step) / WAKE);
    surface.beginPath();
    for (const side of [-1, 1]) {
      const [near, far] = [0.06 + 0.03 * step, 0.09 + 0.03 * step].map((out) => side * size * out) as [
        number,
        number,
      ];
      surface.moveTo(...xP(from.u - near * from.dv, from.v + near * from.du));
      surface.lineTo(...xP(to.u - far * to.dv, to.v + far * to.du));
    }
    surface.stroke();
  });
  surface.lineCap = 'butt';
}
