import { litPaint } from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { DARK, type Material, material, STEEL, shaded, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';
import { terraceRail } from './alpine.ts';

/** The lift climbs towards -z. Chairs go up on the right cable, and down on the left one. */

export const CABLE_HEIGHT = 14;
/** Distance of each cable from the middle of the lift. */
export const CABLE_SIDE = 3.6;
export const RED = material('#e0392c', { gloss: 0.5 });
/** Height of the platform, which matches the height of the chairs. */
const PLATFORM = 5.2;
const SIZE = [12.6, 12] as const;

/** A house with the platform on its roof, and the wheel that the cable runs around. The cable leaves towards `way`. */
export function liftStation(model: Model, way: 1 | -1, wall: Material, place: Placement): void {
  model.at(place, () => {
    model.box([SIZE[0], PLATFORM - 0.4, SIZE[1]], wall);
    onWalls(model, SIZE, (length, side) => {
      if (side > 1) return;
      for (const x of [-length / 3, length / 3])
        wallWindow(model, [2, 2], { x, y: 1.6 }, { lit: 1, bars: 2 });
      door(model, [2, 3.4], RED, {});
      wallLamp(model, { x: 1.7, y: 2.8 });
    });
    model.box([SIZE[0] + 0.8, 0.4, SIZE[1] + 0.8], shaded(WOOD, 1.2), { y: PLATFORM - 0.4 });
    for (const x of [-1, 1])
      terraceRail(
        model,
        SIZE[1],
        { x: (x * SIZE[0]) / 2, y: PLATFORM, turn: Math.PI / 2, scale: [1, 1.4, 1] },
        RED,
      );
    model.at({ y: PLATFORM, z: -way * 0.8 }, () => drawWheel(model, way));
  });
}

function drawWheel(model: Model, way: number): void {
  const y = CABLE_HEIGHT - PLATFORM;
  const rim = litPaint('#ffc23a', 0.9);
  for (const x of [-1.9, 1.9])
    for (const z of [-2.2, 2.2]) model.bar([x * 1.2, 0, z * 1.2], [x * 0.4, y - 0.5, z * 0.4], 0.3, STEEL, 8);
  model.ring(CABLE_SIDE, 0.4, rim, { y, tilt: Math.PI / 2 });
  for (const [x, , z] of ringOf(6, CABLE_SIDE, 0)) model.bar([0, y, 0], [x, y, z], 0.2, rim, 6);
  model.cylinder(1.1, 0.7, DARK, { y: y - 0.4 }, 16);
  model.cushion([2.6, 1.7, 2.6], RED, { y: y + 0.3 }, 0.4);
  for (const x of [-CABLE_SIDE, CABLE_SIDE]) model.bar([x, y, 0], [x, y, way * 7.4], 0.17, DARK, 6);
  for (const [x, z] of [
    [4, 4],
    [-3, 4],
    [4, -3],
  ] as const)
    model.light(9, { x, y: 5, z }, '#ffd09a', 1.4);
}
