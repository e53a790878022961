import { material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { van } from '../../kit/van.ts';
import { onStreet, sidePane, stripe } from '../../kit/vehicle.ts';
import { onWalls } from '../../kit/walls.ts';

const RED = material('#e0342c');
const BLUE = material('#3f7bff', { glow: '#3d78ff', strength: 2.6 });
const SIZE = [3.5, 2.35] as const;

export default function ambulance(model: Model): void {
  onStreet(model, () => {
    van(model, material('#fbf8f0', { gloss: 0.5 }), { length: 5.6 });
    model.at({ x: -1, y: 0.62 }, () => drawRoom(model));
    model.cushion([0.34, 0.24, 1.7], BLUE, { x: 0.95, y: 2.26 }, 0.08);
    for (const z of [-0.95, 0.95]) model.cushion([0.3, 0.2, 0.3], BLUE, { x: -2.5, y: 2.75, z }, 0.08);
  });
}

/** The rear part, with a red band and a cross on every side. */
function drawRoom(model: Model): void {
  const height = 2.1;
  model.cushion([SIZE[0], height, SIZE[1]], WHITE, {}, 0.1);
  onWalls(model, SIZE, (length, side) => {
    if (side === 1) return;
    stripe(model, length - 0.1, 0.34, RED, { y: 0.42, z: 0.02 });
    sidePane(model, [0.7, 0.5], { x: side === 2 ? -1 : 1, y: 1.2, z: 0.01 }, true);
    drawCross(model, { x: side % 2 ? -0.45 : 0, y: 1.45 });
  });
  model.at({ y: height + 0.02, tilt: -Math.PI / 2 }, () => drawCross(model, {}));
}

function drawCross(model: Model, place: { x?: number; y?: number }): void {
  model.at(place, () => {
    model.box([0.66, 0.22, 0.05], RED, { y: -0.11, z: 0.02 });
    model.box([0.22, 0.66, 0.05], RED, { y: -0.33, z: 0.02 });
  });
}
