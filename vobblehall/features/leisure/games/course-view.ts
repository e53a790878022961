import type { Pull } from '../../../../records/leisure/golf.ts';
import type { Size } from '../play-window.ts';

/** The size of a course in its own units. */
export const [WIDE, HIGH] = [640, 400];

export interface CourseView {
  scale: number;
  isUpright: boolean;
  left: number;
  top: number;
}

export function lieIn({ wide, high }: Size): CourseView {
  const isUpright = high > wide;
  const [across, down] = isUpright ? [HIGH, WIDE] : [WIDE, HIGH];
  const scale = Math.min(wide / across, high / down);
  return { scale, isUpright, left: (wide - across * scale) / 2, top: (high - down * scale) / 2 };
}

/** Converts a movement on the screen to the units of the course. */
export function toCourse({ scale, isUpright }: CourseView, right: number, down: number): Pull {
  const way = isUpright ? [-down, right] : [right, down];
  return way.map((part) => Math.round(part / scale)) as unknown as Pull;
}

export function inWindow({ scale, isUpright, left, top }: CourseView, x: number, y: number) {
  return isUpright ? [left + y * scale, top + (WIDE - x) * scale] : [left + x * scale, top + y * scale];
}
