import { type CourseRide, courseAt } from '../../../records/ride-courses.ts';
import type { Material } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';

/** Whatever follows the way that karts, rafts, logs and swans take. */

/** A point beside the course: `side` metres to its right and `up` above it. */
export function besideCourse(ride: CourseRide, share: number, side = 0, up = 0): Point {
  const { place } = courseAt(ride, share);
  const ahead = courseAt(ride, share + 0.004).place;
  const behind = courseAt(ride, share - 0.004).place;
  const [x, z] = [ahead[0] - behind[0], ahead[2] - behind[2]];
  const length = Math.hypot(x, z);
  return [place[0] - (z / length) * side, place[1] + up, place[2] + (x / length) * side];
}

/** A band along the whole course between two distances from its middle. */
export function courseBand(
  model: Model,
  ride: CourseRide,
  [left, right]: readonly [number, number],
  up: number,
  paintOf: (step: number) => Material,
  steps = 160,
): void {
  for (let step = 0; step < steps; step++) {
    const [from, to] = [step / steps, (step + 1) / steps];
    model.quad(
      besideCourse(ride, from, right, up),
      besideCourse(ride, to, right, up),
      besideCourse(ride, to, left, up),
      besideCourse(ride, from, left, up),
      paintOf(step),
    );
  }
}

/** An upright wall along the course. */
export function courseWall(
  model: Model,
  ride: CourseRide,
  side: number,
  [low, high]: readonly [number, number],
  paintOf: (step: number) => Material,
  steps = 160,
): void {
  for (let step = 0; step < steps; step++) {
    const [from, to] = [step / steps, (step + 1) / steps];
    model.quad(
      besideCourse(ride, from, side, low),
      besideCourse(ride, to, side, low),
      besideCourse(ride, to, side, high),
      besideCourse(ride, from, side, high),
      paintOf(step),
    );
  }
}
