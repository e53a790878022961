import type { View } from '../../catalogue.ts';
import type { Model } from '../../kit/model.ts';
import { racingCar } from './coaster-cars.ts';

/** As green as it was on opening day. */
export default function woodenCoasterCar(model: Model, view: View): void {
  racingCar(model, view, '#1f9c5a', 2);
}
