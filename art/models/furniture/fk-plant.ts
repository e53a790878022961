import { inRoom } from '../../kit/furnish.ts';
import { material, shaded, WOOD } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';

const FERN = material('#5a9a3c');

/** A basket of ferns on a wooden stool. */
export default function fern(model: Model): void {
  inRoom(model, () => {
    for (let leg = 0; leg < 3; leg++) {
      const angle = leg * 2.094 + 0.5;
      model.bar(
        [0.17 * Math.cos(angle), 0, 0.17 * Math.sin(angle)],
        [0.1 * Math.cos(angle), 0.36, 0.1 * Math.sin(angle)],
        0.024,
        WOOD,
      );
    }
    model.cylinder(0.18, 0.04, WOOD, { y: 0.36 }, 20);
    model.cylinder([0.13, 0.18], 0.22, material('#c8965a', { pattern: 'slab', size: 0.05 }), { y: 0.4 }, 20);
    for (let frond = 0; frond < 26; frond++) {
      const [angle, rise] = [frond * 2.4, 0.32 + 0.2 * model.random()];
      const [cosine, sine] = [Math.cos(angle), Math.sin(angle)];
      const green = shaded(FERN, 0.7 + 0.7 * model.random());
      const bend: Point = [0.2 * cosine, 0.62 + rise, 0.2 * sine];
      model.bar([0.04 * cosine, 0.6, 0.04 * sine], bend, 0.02, green, 4);
      model.bar(bend, [0.38 * cosine, 0.62 + rise * 0.55, 0.38 * sine], [0.045, 0.008], green, 4);
    }
  });
}
