import type { View } from '../../catalogue.ts';
import { runningLights } from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { type Material, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model, Point } from '../../kit/model.ts';

/**
 * Parts that slide along a mast. The game draws their picture over the tower's, so they omit what the mast hides. They
 * are drawn at their lowest position.
 */

const STEPS = 44;

/** Rotates a profile of [radius, height] pairs around a mast, from the upper inner edge to the lower outer one. */
export function aroundMast(
  model: Model,
  mast: number,
  profile: readonly FlatPoint[],
  paintOf: Material | ((step: number) => Material),
): void {
  const rings = profile.map(([radius, y]): Point[] => {
    const hidden = Math.asin(Math.min(1, mast / radius));
    return Array.from({ length: STEPS + 1 }, (_, step) => {
      const angle = Math.PI + hidden + (step / STEPS) * 2 * (Math.PI - hidden);
      return [radius * Math.sin(angle), y, radius * Math.cos(angle)];
    });
  });
  for (const [index, outer] of rings.slice(1).entries()) {
    const inner = rings[index] as Point[];
    for (let step = 0; step < STEPS; step++) {
      const [a, b, c, d] = [outer[step], outer[step + 1], inner[step + 1], inner[step]] as [
        Point,
        Point,
        Point,
        Point,
      ];
      model.quad(a, b, c, d, typeof paintOf === 'function' ? paintOf(step) : paintOf);
    }
  }
}

/** Positions of the seats that the mast doesn't hide, facing outwards. */
export function seatsAround(
  count: number,
  radius: number,
  mast: number,
): { x: number; z: number; turn: number }[] {
  return ringOf(count, radius, 0, { turn: Math.PI / count }).flatMap(([x, , z]) =>
    z < 0 && Math.abs(x) < mast + 0.8 ? [] : { x, z, turn: Math.atan2(x, z) - Math.PI / 2 },
  );
}

/** Running lights around the mast, without those behind it. */
export function lightsAround(
  model: Model,
  [count, radius, y]: readonly [number, number, number],
  mast: number,
  color: string,
  view: View,
): void {
  const isHidden = ([x, , z]: Point) => z < 0 && Math.abs(x) < mast + 0.4;
  const bulbs = ringOf(count, radius, y).map((bulb) => (isHidden(bulb) ? undefined : bulb));
  runningLights(model, bulbs, color, view, 0.42);
}

/** A round mast with vertical ribs. */
export function ribbedMast(
  model: Model,
  radius: number,
  from: number,
  height: number,
  paint: Material,
): void {
  model.cylinder(radius * 0.93, height, paint, { y: from }, 24);
  for (const [x, , z] of ringOf(8, radius * 0.87, 0, { turn: Math.PI / 8 }))
    model.cylinder(radius * 0.13, height, shaded(paint, 1.25), { x, y: from, z }, 6);
}
