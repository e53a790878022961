import type { View } from '../../catalogue.ts';
import type { Model } from '../../kit/model.ts';
import { racingCar } from './coaster-cars.ts';

/** Blue, to stand out against its red track. */
export default function steelCoasterCar(model: Model, view: View): void {
  racingCar(model, view, '#2f7fe6', 1);
}
