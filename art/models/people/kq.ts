import type { View } from '../../catalogue.ts';
import type { Model } from '../../kit/model.ts';
import { shownIn } from './everybody.ts';
import { person } from './person.ts';

/** Everybody from near, standing. */
export default function fromNear(model: Model, view: View): void {
  const { look, size } = shownIn(view.code);
  person(look, { size })(model, view);
}
