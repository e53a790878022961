import { inRoom } from '../../kit/furnish.ts';
import { BARK, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const GREEN = material('#3f9a44', { gloss: 0.25 });

/** A fiddle-leaf fig in a white pot. */
export default function plant(model: Model): void {
  inRoom(model, () => {
    model.revolve(
      [
        [0.13, 0],
        [0.19, 0.3],
        [0.17, 0.3],
        [0.01, 0.27],
      ],
      WHITE,
      {},
      28,
    );
    model.bar([0, 0.25, 0], [0.03, 1, 0.02], [0.025, 0.014], BARK, 6);
    for (let leaf = 0; leaf < 22; leaf++) {
      const [angle, y] = [leaf * 2.4, 0.55 + leaf * 0.038];
      const reach = 0.3 - leaf * 0.006;
      const place = { x: reach * 0.7 * Math.cos(angle), y: y + 0.05, z: reach * 0.7 * Math.sin(angle) };
      model.ball(
        0.16,
        shaded(GREEN, 0.75 + 0.6 * model.random()),
        { ...place, turn: -angle, roll: 0.5, scale: [1.1, 0.14, 0.66] },
        1,
      );
    }
  });
}
