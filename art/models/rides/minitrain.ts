/*
 * Builds the grounds of the miniature railway, without the train. Rails and track lights follow a
 * course chosen by name, while the pond, station, plants and lamps have fixed coordinates.
 * Changing the course therefore doesn't move the scenery, and its positions need checking against
 * the new rails.
 */
import { litPaint, rideGround, ticketBooth } from '../../kit/funfair.ts';
import { material, STEEL } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { streetLamp } from '../../kit/street.ts';
import { bush, pine, roundTree } from '../../kit/trees.ts';
import { layRails, lightTrack, station } from './track.ts';

const WATER = material('#35b4e0', { pattern: 'water', gloss: 0.5, glow: '#2a9cff', strength: 0.7 });

/** Rails around a pond and some trees, which never hide the train. */
export default function miniTrain(model: Model): void {
  model.lot = 44;
  rideGround(model, [94.8, 62.8], material('#68b644', { pattern: 'lawn', size: 2.4 }), 16);
  layRails(model, 'minitrain', { rail: STEEL, tie: litPaint('#7a4e2a', 0.2), half: 1.4, thick: 0.3 });
  lightTrack(model, 'minitrain', '#ffc880', 10);
  model.cylinder(
    12,
    0.5,
    material('#d8c08e', { pattern: 'rough' }),
    { x: 10, y: 0.3, z: 3, scale: [1.5, 1, 0.8] },
    40,
  );
  // The water shares the bank's centre and scale, so the sandy edge follows the same oval. It
  // covers 16.5 by 8.8 from the centre, and the lily pads below must stay within that.
  model.cylinder(11, 0.3, WATER, { x: 10, y: 0.7, z: 3, scale: [1.5, 1, 0.8] }, 40);
  for (const [x, z] of [
    [3, 0],
    [14, 6],
    [19, 1],
  ] as const)
    model.cylinder(1.1, 0.12, material('#3f9a48'), { x, y: 1, z }, 12);
  // The station is centred on x 0, and two of the lamps below flank it at -16 and 16.
  station(model, '#d8342f', 20, { x: 0, y: 0.4, z: 19 });
  for (const [x, z, scale] of [
    [-28, -8, 1],
    [-20, -5, 0.9],
    [-25, 0, 1],
    [-14, 0, 0.8],
  ] as const)
    pine(model, { x, y: 0.4, z, scale });
  for (const [x, z, scale] of [
    [-20, 9, 0.8],
    [30, -10, 0.9],
    [2, -24, 0.9],
    [-8, -24, 1],
  ] as const)
    roundTree(model, { x, y: 0.4, z, scale });
  for (const [x, z] of [
    [30, 10],
    [-10, 8],
    [-44, 28],
    [14, -8],
  ] as const)
    bush(model, { x, y: 0.4, z, scale: 1.3 });
  ticketBooth(model, '#d8342f', { x: 43, y: 0.4, z: 27 });
  for (const [x, z] of [
    [-16, 18],
    [16, 18],
    [34, -4],
  ] as const)
    streetLamp(model, { x, y: 0.4, z, scale: 1.4 }, 3);
}
