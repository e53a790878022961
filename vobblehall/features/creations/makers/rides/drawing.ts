/*
 * Draws a vehicle scaled to the picture, with a shade on the ground beneath it or, for a boat,
 * with the sea over it.
 */
import type { Ride } from '../../../../../records/creations/rides.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { dropShade, onLayer } from '../showroom/solid.ts';
import { drawBoat, drawSea } from './boat.ts';
import { drawCar } from './car.ts';
import { drawJet } from './jet.ts';
import { drawScooter } from './scooter.ts';

const DRAWERS: Record<Ride['t'], (surface: Surface, ride: Omit<Ride, 'bg'>) => void> = {
  car: drawCar,
  sports: drawCar,
  pickup: drawCar,
  scooter: drawScooter,
  boat: drawBoat,
  jet: drawJet,
};

export function crDrawVeh(surface: Surface, width: number, height: number, ride: Omit<Ride, 'bg'>) {
  surface.save();
  // The origin is the middle, 72% down, and 512 units span the width: at 256 pixels, a unit is
  // half a pixel.
  surface.translate(width / 2, 0.72 * height);
  surface.scale(width / 512, width / 512);
  if (ride.t !== 'boat') dropShade(surface, [0, 32], [ride.t === 'scooter' ? 190 : 240, 20]);
  onLayer(surface, (layer) => DRAWERS[ride.t](layer, ride));
  if (ride.t === 'boat') drawSea(surface);
  surface.restore();
}
