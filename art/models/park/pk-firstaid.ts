/*
 * Builds a small white hut with green trim, a hip roof and a large heart bearing a crossed
 * plaster. Walls are furnished in one onWalls callback that branches on the side, and the emblem
 * is drawn in a frame turned to the viewer above the roof.
 */
import { heart } from '../../kit/emblems.ts';
import { litPaint } from '../../kit/funfair.ts';
import { planter } from '../../kit/garden.ts';
import { material, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';
import { hipRoof } from '../../kit/roofs.ts';
import { door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';

const GREEN = material('#12a06a', { gloss: 0.2, glow: '#12c07a', strength: 0.3 });
const SIZE = [9, 6.6] as const;
const PLASTER = material('#f2c79a', { gloss: 0.2 });

/** A white hut with a heart and a plaster on its roof. */
export default function firstAid(model: Model): void {
  model.box([SIZE[0] + 0.8, 0.4, SIZE[1] + 0.8], shaded(WHITE, 0.9));
  model.box([SIZE[0], 4.6, SIZE[1]], WHITE, { y: 0.3 });
  onWalls(model, SIZE, (length, side) => {
    model.box([length + 0.1, 0.7, 0.1], GREEN, { y: 0.9 });
    // Side 0 falls through to the door, window and lamp; other sides get one window and stop here.
    if (side) {
      wallWindow(model, [2.6, 1.7], { y: 2.2 }, { lit: 1, frame: GREEN });
      return;
    }
    door(model, [2, 3.3], GREEN, { x: -2, y: 0.4 });
    wallWindow(model, [2.2, 1.7], { x: 1.9, y: 2.2 }, { lit: 1, frame: GREEN });
    wallLamp(model, { x: -0.3, y: 3 });
  });
  // The walls start at 0.3 and are 4.6 high, so the roof begins at 4.9.
  hipRoof(model, SIZE, 1.7, GREEN, { y: 4.9 }, { over: 0.7 });
  towardsTheViewer(model, 9.2, () => {
    drawHeart(model);
    // Both cushions are lowered by half their height, so the strip and its pad roll about the same
    // centre. The depth of 0.9 brings them in front of the heart.
    model.at({ z: 0.9, roll: 0.6 }, () => {
      model.cushion([3.6, 1.3, 0.3], PLASTER, { y: -0.65 }, 0.3);
      model.cushion([1.3, 1, 0.4], shaded(PLASTER, 1.2), { y: -0.5 }, 0.1);
    });
  });
  model.light(8, { x: 4.5, y: 9, z: 4.5 }, '#ffd9c0', 1.2);
  for (const [x, z] of [
    [-5, 4.6],
    [5.4, 4.2],
  ] as const)
    planter(model, { x, z, scale: 1.1 });
}

function drawHeart(model: Model): void {
  // Shrinks the emblem's outline to the size needed here, keeping its proportions.
  const outline = heart(40).map(([x, y]): FlatPoint => [x / 5.6, y / 5.6]);
  model.slab(outline, 1.4, litPaint('#e8283f', 0.5), {}, 0.3);
}
