import { inRoom } from '../../kit/furnish.ts';
import { material, painted, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const WOOL = painted(material('#e2b45a'));

/** A knitted footstool. */
export default function pouf(model: Model): void {
  inRoom(model, () => {
    model.ball(0.33, shaded(WOOL, 0.7), { y: 0.2, scale: [1, 0.62, 1] });
    for (let thread = 0; thread < 18; thread++) {
      model.at({ y: 0.2, turn: (thread / 18) * 2 * Math.PI }, () => {
        for (let stitch = 0; stitch < 7; stitch++) {
          const angle = -1.2 + stitch * 0.42;
          const place = { y: 0.215 * Math.sin(angle), z: 0.34 * Math.cos(angle), tilt: -angle };
          model.ball(0.05, shaded(WOOL, thread % 2 ? 1.1 : 0.92), { ...place, scale: [1, 1.3, 0.6] }, 1);
        }
      });
    }
    model.ball(0.05, material('#c9503a'), { y: 0.42 }, 1);
  });
}
