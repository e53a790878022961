import type { View } from '../../catalogue.ts';
import { hen } from '../../kit/farm.ts';
import { onMeadow } from '../../kit/herd.ts';
import type { Model } from '../../kit/model.ts';

export default function whiteHen(model: Model, view: View): void {
  onMeadow(model, view, ({ isEating, swing }) => {
    hen(model, { y: isEating ? 0.08 : 0.02 * swing, roll: isEating ? -0.75 : 0.12 * swing, scale: 1.15 });
  });
}
