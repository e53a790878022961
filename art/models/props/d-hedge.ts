/*
 * Draws two square hedge rings around a fountain by turning the same side four times.
 */
import { fountain, hedge } from '../../kit/garden.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** A small maze with a fountain in the middle. */
export default function maze(model: Model): void {
  model.box([15.6, 0.14, 15.6], material('#e6d6b4', { pattern: 'rough' }));
  for (const [reach, gap] of [
    [7, 0],
    [4.3, 2],
  ] as const) {
    for (let side = 0; side < 4; side++) {
      model.at({ turn: (side * Math.PI) / 2 }, () => {
        // The gap side is split in two, leaving an opening from -1.2 to 1.2. Gaps 0 and 2 put the
        // openings on opposite sides.
        if (side === gap) {
          hedge(model, [-reach, reach], [-1.2, reach], 1.6, 1);
          hedge(model, [1.2, reach], [reach, reach], 1.6, 1);
        } else hedge(model, [-reach, reach], [reach, reach], 1.6, 1);
      });
    }
  }
  fountain(model, { scale: 0.75 });
}
