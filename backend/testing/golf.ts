import { type Pull, strokesOf } from '../../records/leisure/golf.ts';
import type { Course } from '../../records/leisure/golf-courses.ts';

/** Finds a round that ends in the hole: with one stroke if the course allows that, otherwise with two. */
export function shortestRound(course: Course): Pull[] {
  for (const first of [[], ...pulls(16, [80, 150, 220]).map((pull) => [pull])])
    for (const last of pulls(1440, [100, 116, 132, 148, 164, 180, 196, 220]))
      if (strokesOf(course, [...first, last])) return [...first, last];
  throw new Error('The hole is out of reach');
}

function pulls(directions: number, strengths: number[]): Pull[] {
  return Array.from({ length: directions }, (_, index) => (2 * Math.PI * index) / directions).flatMap(
    (angle) =>
      strengths.map(
        (power): Pull => [Math.round(power * Math.cos(angle)), Math.round(power * Math.sin(angle))],
      ),
  );
}
