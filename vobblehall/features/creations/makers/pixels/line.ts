import { PIXELS } from '../../../../../records/creations/art.ts';
import type { PicturePoint } from '../painting/hand.ts';
import { cellAt } from './cells.ts';

/** Returns all cells between two points, so that quick fingers leave no gaps. */
export function cellsBetween(from: PicturePoint, to: PicturePoint) {
  const longest = Math.max(Math.abs(to.x - from.x), Math.abs(to.y - from.y));
  const steps = Math.max(1, Math.ceil(2 * PIXELS * longest));
  const cells = Array.from({ length: steps }, (_, index) => {
    const part = (index + 1) / steps;
    return cellAt(from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part);
  });
  return [...new Set(cells)].filter((cell) => cell !== null);
}
