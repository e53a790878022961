import type { Model } from '../../kit/model.ts';
import { trainCar } from './train.ts';

export default function frontCar(model: Model): void {
  trainCar(model, 1);
}
