/*
 * Passes the model to `before` with a fixed 1.
 */
import type { Model } from '../../kit/model.ts';
import { before } from './site.ts';

export default function siteInFront(model: Model): void {
  before(model, 1);
}
