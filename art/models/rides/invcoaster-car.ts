/*
 * Passes the view and an amber colour to hangingSeats for this coaster.
 */
import type { View } from '../../catalogue.ts';
import type { Model } from '../../kit/model.ts';
import { hangingSeats } from './coaster-cars.ts';

export default function invertedCoasterSeats(model: Model, view: View): void {
  hangingSeats(model, view, '#ffb52e');
}
