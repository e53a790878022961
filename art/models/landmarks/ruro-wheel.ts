import type { View } from '../../catalogue.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { DARK, GOLD, material, shaded } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { AXLE, facingTheViewer, RAIL } from './ruro-sign.ts';

const RIM = material('#f4efe4', { glow: '#ff6fb0', strength: 0.9 });
const SPOKE = material('#f4efe4', { glow: '#58c8ff', strength: 0.5 });
const BULB = material('#fff2c8', { glow: '#ffd069', strength: 3 });
const CABINS = ['#e8503c', '#ffc83c'].map((color) =>
  material(color, { gloss: 0.5, glow: color, strength: 0.4 }),
);
const [RADIUS, SPOKES] = [5.3, 12];

/** A Ferris wheel on the roof of the funfair. Cabins alternate between two colours, which shortens the animation. */
export default function bigWheel(model: Model, { part }: View): void {
  model.lot = 0;
  const turn = (Number(part) / 24) * 2 * ((2 * Math.PI) / SPOKES);
  facingTheViewer(model, () => {
    for (const x of [-3, 3]) model.bar([x, 0, -1.5], [0, AXLE, -0.9], 0.24, RAIL);
    model.at({ y: AXLE }, () => {
      for (const z of [-0.7, 0.7]) {
        model.ring(RADIUS, 0.2, z > 0 ? RIM : shaded(RIM, 0.75), { z });
        model.ring(RADIUS * 0.55, 0.11, GOLD, { z });
      }
      for (const [index, [x, , y]] of ringOf(SPOKES, RADIUS, 0, { turn }).entries()) {
        for (const z of [-0.7, 0.7]) model.bar([0, 0, z], [x, y, z], 0.1, SPOKE, 6);
        for (const share of [0.35, 0.78, 1])
          model.ball(0.2, BULB, { x: x * share, y: y * share, z: 0.95 }, 0);
        drawCabin(model, [x, y, 0], index);
      }
    });
    model.light(8, { y: AXLE, z: 5 }, '#ffc060', 1);
  });
}

function drawCabin(model: Model, [x, y]: Point, index: number): void {
  const paint = cycle(CABINS, index);
  model.at({ x, y: y - 1.75, scale: 1.1 }, () => {
    model.cushion([1.35, 0.75, 1.3], paint, {}, 0.25);
    model.box([0.95, 0.5, 0.9], DARK, { y: 0.7 });
    model.cylinder([0.95, 0.1], 0.5, paint, { y: 1.15 }, 10);
  });
}
