/*
 * Draws the still tower with its lights, while MAST and ICE_LIGHT are shared with the model of the
 * cabin. The base and the mast come first, then the crystals, the rows of bulbs and the crown.
 * Heights near the top are measured from TOP, so the crown, its bulbs and the upper end of the
 * mast move together.
 */
import type { View } from '../../catalogue.ts';
import { brilliant } from '../../kit/emblems.ts';
import {
  floodlights,
  litPaint,
  rideGround,
  roundRailing,
  runningLights,
  ticketBooth,
} from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { ribbedMast } from './mast.ts';

export const MAST = 2.4;
export const ICE_LIGHT = '#4fdcff';
const ICE = litPaint('#57c8ee', 1.3);
const GEM = material('#5ccdf2', { pattern: 'glass', gloss: 0.7, glow: '#52d8ff', strength: 1.5 });
const TOP = 46;

/** A mast between crystals, with a diamond on top. The seats have a picture of their own. */
export default function skyDrop(model: Model, view: View): void {
  rideGround(model, [30.6, 30.6], material('#bccbd6', { pattern: 'slab', size: 2 }), 8);
  roundRailing(model, 13.9, STEEL);
  floodlights(model, 10.5, '#6fdcff');
  ticketBooth(model, '#2c8fc4', { x: 12.4, z: 12.4, scale: 0.95 });
  model.cylinder([9.4, 8.8], 1.4, WHITE, { y: 0.4 }, 8);
  runningLights(model, ringOf(24, 9.2, 1.7), ICE_LIGHT, view, 0.42);
  ribbedMast(model, MAST, 1.8, TOP - 1, material('#e4f2f7', { gloss: 0.5, glow: '#58cdf5', strength: 0.75 }));
  drawCrystals(model);
  // Three rows of bulbs run down the mast, on its +z side, its +x side and the corner between
  // them, where the bulbs are larger.
  for (const turn of [0, Math.PI / 2, Math.PI / 4]) {
    const [x, z] = [Math.sin(turn) * (MAST + 0.15), Math.cos(turn) * (MAST + 0.15)];
    runningLights(
      model,
      Array.from({ length: 20 }, (_, bulb): Point => [x, TOP - 3 - bulb * 1.9, z]),
      ICE_LIGHT,
      view,
      turn === Math.PI / 4 ? 0.55 : 0.4,
    );
  }
  model.cylinder([2.4, 4.6], 2.6, ICE, { y: TOP - 1.4 }, 8);
  brilliant(model, 7.6, 2.6, (side) => shaded(GEM, 0.8 + 0.3 * (side % 3)), { y: TOP - 0.6 });
  // The collar starts at 44.6 and is 2.6 high, so its upper edge is at 47.2. The bulbs are at that
  // height, 0.3 outside its radius of 4.6.
  runningLights(model, ringOf(16, 4.9, TOP + 1.2), ICE_LIGHT, view, 0.5);
  for (const [x, y, z] of [
    [6, 8, 6],
    [6, 22, 6],
    [6, 36, 6],
    [9, 48, 9],
  ] as const)
    model.light(16, { x, y, z }, '#7fe4ff', 0.8);
}

/** Crystals that lean away from the mast, behind the seats. */
function drawCrystals(model: Model): void {
  // With 0.5 added, the angles run from 2 to 6.5. This leaves the side between +z and +x open,
  // where the seats are seen.
  for (const [angle, height, out] of [
    [2.2, 11, 10.2],
    [2.9, 15, 10.6],
    [3.7, 12.5, 10.8],
    [4.5, 15.5, 10.4],
    [5.3, 10, 10.2],
    [1.5, 7, 11],
    [6, 7, 11],
  ] as const)
    model.at(
      { x: out * Math.sin(angle + 0.5), z: out * Math.cos(angle + 0.5), turn: angle + 0.5, tilt: 0.2 },
      () => {
        for (const side of [0, 1, 2, 3, 4, 5]) {
          // A corner of the six-sided crystal at a given height and radius. Step 6 is a full turn
          // and so meets step 0, which closes the last side.
          const edge = (step: number, y: number, radius: number): Point => [
            radius * Math.sin((step / 6) * 2 * Math.PI),
            y,
            radius * Math.cos((step / 6) * 2 * Math.PI),
          ];
          const glass = shaded(GEM, [0.5, 1.3, 0.8, 1.7, 0.6, 1.1][side] ?? 1);
          // The sides widen from 1.3 to 1.7 up to 72% of the height, 7.92 for a crystal of 11.
          model.quad(
            edge(side, 0, 1.3),
            edge(side + 1, 0, 1.3),
            edge(side + 1, height * 0.72, 1.7),
            edge(side, height * 0.72, 1.7),
            glass,
            true,
          );
          // Above that, one triangle for each side closes the crystal in a tip, set 0.3 off the
          // middle so that it looks naturally grown.
          model.triangles(
            [...edge(side, height * 0.72, 1.7), ...edge(side + 1, height * 0.72, 1.7), 0.3, height, 0],
            glass,
          );
        }
      },
    );
}
