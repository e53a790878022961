/*
 * Draws a log cabin and then its yard. Walls, openings and roof are drawn inside the underSnow
 * callback, while the chimney, the seating corner and the trees follow outside it. The yard lies
 * mostly towards +z, the side where the lights hang.
 */
import { DARK, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { snowHeap, snowyPine, underSnow } from '../../kit/snow.ts';
import { parasol } from '../../kit/street.ts';
import { logWalls } from '../../kit/timber.ts';
import { door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';
import { firewood, stringLights } from '../../kit/yard.ts';
import { CARVED, fireBowl, LOG, skiRack, stoneChimney } from './alpine.ts';

const SIZE = [10, 8] as const;
const SHINGLES = material('#8a5a3c', { pattern: 'tile', size: 0.7 });
const FRAME = material('#f6e6c4');

/** A log cabin that sells tea and soup. */
export default function snowHut(model: Model): void {
  underSnow(model, () => {
    logWalls(model, SIZE, 4.6, LOG);
    onWalls(model, SIZE, (length, side) => {
      // Side 0 is the front with door and lamp, side 1 has windows only, and the remaining walls
      // stay plain logs.
      if (side > 1) return;
      // The front windows move with the wall's length to leave the middle free for the door.
      const places = side ? [-2, 2] : [-length / 3, length / 3];
      for (const x of places)
        wallWindow(model, [1.7, 1.8], { x, y: 1.4, z: 0.3 }, { frame: FRAME, bars: 2, lit: 1 });
      if (side) return;
      door(model, [2, 3.2], material('#c23a2c'), { z: 0.3 }, FRAME);
      wallLamp(model, { x: 1.6, y: 2.8, z: 0.3 });
    });
    // Starts 0.1 below the top of the 4.6 high walls, so no gap opens under the roof.
    gableRoof(model, SIZE, 4.6, SHINGLES, LOG, { y: 4.5 }, { over: 1.4, trim: CARVED });
  });
  stoneChimney(model, 10, { x: -2.6, z: -1.6, scale: 0.9 });
  firewood(model, 5, { x: 5.8, z: 0, turn: Math.PI / 2, scale: 1.1 });
  fireBowl(model, { x: 3.4, z: 9, scale: 1.1 });
  skiRack(model, 5, { x: -4, z: 6, scale: 1.1 });
  for (const [x, color] of [
    [-3.4, '#e8413c'],
    [0.4, '#ffb52e'],
  ] as const)
    parasol(model, color, { x, z: 9.4, scale: 1.5 });
  for (const x of [-6.4, 6.4]) model.box([0.2, 5, 0.2], DARK, { x, z: 12 });
  // The ends repeat the x, height and z of the two posts, so move them together.
  stringLights(model, [-6.4, 5, 12], [6.4, 5, 12], 1);
  snowyPine(model, { x: -7.4, z: -4, scale: 1.7 });
  snowyPine(model, { x: 7, z: -5, scale: 1.4 });
  snowHeap(model, 1.2, { x: -6.6, z: 4 });
  model.light(10, { y: 4, z: 9 }, '#ffb765', 1.2);
}
