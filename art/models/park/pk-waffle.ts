import { roundKiosk } from '../../kit/kiosk.ts';
import { material, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';

const WAFFLE = material('#e8a548', { glow: '#ffa02e', strength: 0.1 });
const SIDE = 5.4;

/** A waffle with cream and strawberries. */
export default function waffleStall(model: Model): void {
  roundKiosk(model, material('#8a5233'), '#c9743a', () =>
    towardsTheViewer(model, 0.1, () => {
      model.at({ tilt: -0.2 }, () => {
        model.cushion([SIDE, SIDE, 0.7], shaded(WAFFLE, 0.72), {}, 0.3);
        for (let rib = 0; rib <= 4; rib++) {
          const along = 0.25 + rib * ((SIDE - 0.5) / 4);
          model.cushion([0.42, SIDE, 1.2], WAFFLE, { x: along - SIDE / 2 }, 0.15);
          model.cushion([SIDE, 0.42, 1.2], WAFFLE, { y: along - 0.21 }, 0.15);
        }
      });
      for (const [x, y, size] of [
        [-1.5, SIDE - 0.1, 0.95],
        [0, SIDE + 0.2, 1.25],
        [1.5, SIDE - 0.1, 0.95],
        [0, SIDE + 1.4, 0.75],
      ] as const)
        model.ball(size, WHITE, { x, y, z: -0.8 });
      for (const x of [-1.3, 1.3]) drawStrawberry(model, { x, y: SIDE + 1.2, z: -0.4, roll: -x * 0.2 });
    }),
  );
}

function drawStrawberry(model: Model, place: Placement): void {
  model.at(place, () => {
    model.ball(0.72, material('#e8243a', { gloss: 0.6 }), { scale: [1, 1.2, 1] });
    model.cylinder([0.6, 0.05], 0.35, material('#4f9a34'), { y: 0.65 }, 6);
  });
}
