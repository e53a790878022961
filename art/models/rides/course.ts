import { type CourseRide, courseAt } from '../../../records/ride-courses.ts';
import type { Material } from '../../kit/material.ts';
import type { FlatPoint, Model, Point } from '../../kit/model.ts';

/** Geometry along the courses of karts, rafts, logs and swans. */

/** A point beside the course: `side` metres to its right, and `up` above it. */
export function besideCourse(ride: CourseRide, share: number, side = 0, up = 0): Point {
  const { place } = courseAt(ride, share);
  const ahead = courseAt(ride, share + 0.004).place;
  const behind = courseAt(ride, share - 0.004).place;
  const [x, z] = [ahead[0] - behind[0], ahead[2] - behind[2]];
  const length = Math.hypot(x, z);
  return [place[0] - (z / length) * side, place[1] + up, place[2] + (x / length) * side];
}

/**
 * A band along the whole course, between two distances from its middle. A pair in `up` gives the heights of its right
 * and left edge, for slopes and walls.
 */
export function courseBand(
  model: Model,
  ride: CourseRide,
  [left, right]: FlatPoint,
  up: number | FlatPoint,
  paintOf: (step: number) => Material,
  steps = 160,
): void {
  const [upRight, upLeft] = typeof up === 'number' ? [up, up] : up;
  for (let step = 0; step < steps; step++) {
    const [from, to] = [step / steps, (step + 1) / steps];
    model.quad(
      besideCourse(ride, from, right, upRight),
      besideCourse(ride, to, right, upRight),
      besideCourse(ride, to, left, upLeft),
      besideCourse(ride, from, left, upLeft),
      paintOf(step),
    );
  }
}
