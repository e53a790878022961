/*
 * Draws a tower from the ground up: base, railing, lit foot, ribbed mast, platform and a pair of
 * binoculars turned to the viewer. The platform and binoculars get their height from TOP, and the
 * foot and bulbs get their radius from MAST. The cabin imports MAST and the bulb colour from here,
 * which keeps its inner radius and lights in step with this mast.
 */
import type { View } from '../../catalogue.ts';
import {
  floodlights,
  GILT,
  litPaint,
  rideGround,
  roundRailing,
  runningLights,
  ticketBooth,
} from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { DARK, material, STEEL } from '../../kit/material.ts';
import type { FlatPoint, Model, Point } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';
import { ribbedMast } from './mast.ts';

export const MAST = 1.9;
export const PEARL_LIGHT = '#dfe8ff';
const WHITE_MAST = material('#f5f4ee', { gloss: 0.4, glow: '#c9d6ff', strength: 1.4 });
const NAVY = litPaint('#3a5a9c', 0.9);
const TOP = 46;

/** A slender mast with huge binoculars on top. The cabin has a picture of its own. */
export default function skyTower(model: Model, view: View): void {
  rideGround(model, [30.6, 30.6], material('#cfd3d0', { pattern: 'slab', size: 2 }), 15);
  roundRailing(model, 13.9, STEEL);
  floodlights(model, 10.5, '#cfdcff');
  ticketBooth(model, '#3a5a9c', { x: 12.2, z: 12.2, scale: 0.95 });
  const foot: FlatPoint[] = [
    [9.8, 0.4],
    [9.4, 1.5],
    [5, 2],
    [MAST, 2.1],
  ];
  model.revolve(foot, NAVY, {}, 36);
  runningLights(model, ringOf(20, 9.4, 1.7), PEARL_LIGHT, view, 0.42);
  ribbedMast(model, MAST, 1.6, TOP - 1, WHITE_MAST);
  // The 36 bulbs climb about three turns (35 × 0.55 = 19.25 radians) from height 4 to 43.9, just
  // outside the mast. The climb does not follow TOP, so a shorter mast needs a smaller step here.
  const spiral = Array.from({ length: 36 }, (_, bulb): Point => {
    const angle = Math.PI / 4 + bulb * 0.55;
    return [MAST * 1.08 * Math.sin(angle), 4 + bulb * 1.14, MAST * 1.08 * Math.cos(angle)];
  });
  runningLights(model, spiral, PEARL_LIGHT, view, 0.44);
  model.cylinder([2, 3.4], 1.6, NAVY, { y: TOP - 1 }, 20);
  model.cylinder(3.5, 0.6, GILT, { y: TOP + 0.6 }, 20);
  towardsTheViewer(model, TOP + 4.6, () => drawGlasses(model));
  for (const y of [10, 24, 38]) model.light(15, { x: 6, y, z: 6 }, '#c9d6ff', 0.8);
}

function drawGlasses(model: Model): void {
  const lens = material('#a9d8ee', { gloss: 1, glow: '#fff0c8', strength: 2.8 });
  model.at({ tilt: 0.2, turn: -0.45 }, () => {
    for (const side of [-1, 1]) {
      // The tilt lays the cylinders along z, so y now runs from the eyepiece at -6 to the lens.
      // The lens ends at 4.5, just past the gilt ring's 4.4, and would be buried if it were moved
      // back.
      model.at({ x: side * 2.9, tilt: Math.PI / 2 }, () => {
        model.cylinder([1.5, 1.7], 4, DARK, { y: -6 }, 20);
        model.cylinder([1.7, 2.9], 3, NAVY, { y: -2 }, 20);
        model.cylinder(2.9, 3.2, NAVY, { y: 1 }, 20);
        model.cylinder(3.05, 0.7, GILT, { y: 3.7 }, 20);
        model.cylinder(2.5, 0.2, lens, { y: 4.3 }, 20);
      });
    }
    model.box([3, 1.6, 2.4], DARK, { y: -0.6, z: -1 });
    model.cylinder(0.8, 1.8, GILT, { y: 0.6, z: -1 }, 12);
    model.cylinder(1, 4, DARK, { y: -4.4, z: -0.6 }, 12);
  });
}
