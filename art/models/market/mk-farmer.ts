/*
 * Sets up a stall of field produce through marketStall, which draws frame and counter first, then
 * the carrot in the roof sign's frame, then the objects on the floor. The helpers build around a
 * local origin, so their placements can change freely.
 */
import type { View } from '../../catalogue.ts';
import { hayBale } from '../../kit/farm.ts';
import { material } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { goods } from './goods.ts';
import { marketStall } from './stall.ts';

const CARROT = material('#ff8a22', { gloss: 0.3, glow: '#ff8a22', strength: 0.3 });
const LEAF = material('#58b83a', { glow: '#58b83a', strength: 0.15 });

/** Vegetables and corn, bales of hay, and a carrot on the roof. */
export default function farmer(model: Model, view: View): void {
  marketStall(model, view, {
    goods: ['veg', 'wheat', 'veg'],
    drawSign: () => drawCarrot(model, { y: 1.6 }),
    drawGround: () => {
      hayBale(model, { x: 4.6, y: 0.3, z: 5.2, turn: 0.4 }, 1.4);
      goods(model, 'veg', { x: -4.4, y: 0.35, z: 5.2, turn: -0.2 });
      for (const [x, z, size] of [
        [-1.4, 5, 0.9],
        [0.2, 5.6, 0.7],
        [1.3, 4.8, 0.8],
      ] as const)
        drawPumpkin(model, size, { x, y: 0.3, z });
    },
  });
}

function drawCarrot(model: Model, place: Placement): void {
  model.at(place, () => {
    model.bar([-2, 0.2, 0], [2.6, -0.2, 0], [1.1, 0.15], CARROT, 16);
    // Squashed to half its length, this ball rounds off the thick end of the bar, which has the
    // same radius of 1.1.
    model.ball(1.1, CARROT, { x: -2, y: 0.2, scale: [0.5, 1, 1] }, 2);
    // The roll grows with the offset, so the outer leaves fan away from the middle one while their
    // inner ends stay inside the carrot.
    for (const up of [-0.9, 0, 0.9])
      model.ball(0.42, LEAF, { x: -3.4, y: 0.3 + up, roll: -up * 0.6, scale: [2.6, 0.8, 0.8] }, 1);
  });
}

function drawPumpkin(model: Model, radius: number, place: Placement): void {
  const skin = material('#ff8a1e', { gloss: 0.25 });
  model.at(place, () => {
    // Each rib is narrowed along the ring, so neighbours overlap but leave grooves. The centre
    // height, 0.7 of the radius, nearly equals the half height, 0.62 * 1.15 = 0.713, so the
    // pumpkin rests on its placement at each size.
    for (let rib = 0; rib < 8; rib++) {
      const angle = (rib / 8) * 2 * Math.PI;
      const at = { x: radius * 0.45 * Math.cos(angle), y: radius * 0.7, z: radius * 0.45 * Math.sin(angle) };
      model.ball(radius * 0.62, skin, { ...at, turn: -angle, scale: [1, 1.15, 0.66] }, 2);
    }
    model.bar([0, radius, 0], [0.2, radius * 1.8, 0], 0.14, material('#6f8f3a'), 5);
  });
}
