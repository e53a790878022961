/*
 * Draws this coaster's car as a racing car in the station's green.
 */
import type { View } from '../../catalogue.ts';
import type { Model } from '../../kit/model.ts';
import { racingCar } from './coaster-cars.ts';

export default function woodenCoasterCar(model: Model, view: View): void {
  racingCar(model, view, '#1f9c5a', 2);
}
