import type { View } from '../../catalogue.ts';
import type { Model } from '../../kit/model.ts';
import { racingCar } from './coaster-cars.ts';

/** Crimson, to stand out against its golden track. */
export default function goldenCoasterCar(model: Model, view: View): void {
  racingCar(model, view, '#c8203c', 5);
}
