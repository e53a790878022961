/*
 * Stands a donut upright on a round kiosk, made of a dough ring, a slightly thinner icing ring
 * moved forwards, and 44 sprinkles laid on the icing by calculation.
 */
import { roundKiosk } from '../../kit/kiosk.ts';
import { cycle } from '../../kit/lists.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';

const SPRINKLES = ['#ffffff', '#ffd23a', '#5fd0e8', '#8fe05a', '#8a5be0'].map((color) => material(color));

/** An upright pink donut with sprinkles. */
export default function donutStall(model: Model): void {
  roundKiosk(model, material('#f7a8c4'), '#f06a9c', () =>
    towardsTheViewer(model, 3.4, () => {
      model.ring(2.2, 1.25, material('#d99a4e'));
      model.ring(2.2, 1.2, material('#ff6fa8', { gloss: 0.5 }), { z: 0.28 });
      for (let sprinkle = 0; sprinkle < 44; sprinkle++) {
        // Steps of 2.4 radians, close to the golden angle, scatter the sprinkles evenly without
        // random numbers, while the sine keeps them within 0.75 of the ring's centre line.
        const [angle, out] = [sprinkle * 2.4, 2.2 + 0.75 * Math.sin(sprinkle * 1.7)];
        const place = { x: out * Math.cos(angle), y: out * Math.sin(angle), roll: sprinkle };
        // Height of the round icing at that distance, sunk by 0.04. At out 2.2 it gives 1.44; a
        // distance above 1.2 would make the root NaN.
        const z = 0.24 + Math.sqrt(1.2 ** 2 - (out - 2.2) ** 2);
        model.box([0.5, 0.17, 0.17], cycle(SPRINKLES, sprinkle), { ...place, z });
      }
    }),
  );
}
