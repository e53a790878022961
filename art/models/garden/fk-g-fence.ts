/*
 * Two rails carry eight pickets along z, with small plants scattered on both sides. Rails and
 * pickets share one length, so neighbouring cells join without a break.
 */
import { inGarden } from '../../kit/furnish.ts';
import { material, shaded, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const LENGTH = 1.7;

/** Exactly one cell of white pickets, with daisies below. */
export default function fence(model: Model): void {
  inGarden(model, 1, () => {
    for (const y of [0.28, 0.72]) model.box([0.045, 0.08, LENGTH], WHITE, { x: -0.035, y });
    for (let picket = 0; picket < 8; picket++) {
      // Pickets keep half a gap at each end, so the first is at about -0.744 and the spacing
      // carries on into the next cell.
      const z = ((picket + 0.5) / 8 - 0.5) * LENGTH;
      // The sine makes the tops arch, from about 0.88 at the ends to 0.96 in the middle.
      const height = 0.86 + 0.1 * Math.sin(((picket + 0.5) / 8) * Math.PI);
      model.slab(
        [
          [-0.065, 0.06],
          [0.065, 0.06],
          [0.065, height],
          [0, height + 0.1],
          [-0.065, height],
        ],
        0.04,
        shaded(WHITE, picket % 2 ? 1 : 0.96),
        { z, turn: Math.PI / 2 },
      );
    }
    for (let flower = 0; flower < 16; flower++) {
      const [x, z] = [(flower % 2 ? 1 : -1) * (0.12 + 0.08 * model.random()), (model.random() - 0.5) * 1.5];
      model.ball(0.07, material('#5aa632'), { x, y: 0.05, z, scale: [1, 0.7, 1] }, 0);
      // Every third plant stays without a blossom, and the others alternate between yellow and
      // white.
      if (flower % 3)
        model.ball(0.035, material(flower % 3 > 1 ? '#ffffff' : '#ffd23f'), { x, y: 0.13, z }, 1);
    }
  });
}
