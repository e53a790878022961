/*
 * Draws a single bush, enlarged to 1.3, on a lot of 1.
 */
import type { Model } from '../../kit/model.ts';
import { bush } from '../../kit/trees.ts';

export default function bushOnItsOwn(model: Model): void {
  model.lot = 1;
  bush(model, { scale: 1.3 });
}
