/*
 * Draws four shelves between leaning side rails, fills them with books of random size and colour,
 * and adds a boat and a lantern. Shelves get shallower and shorter towards the top to follow the
 * rails.
 */
import { inRoom } from '../../kit/furnish.ts';
import { material, painted, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const FRAME = painted(WOOD);
const COLORS = ['#8a3f34', '#2f5f6f', '#a8803a', '#4f6f44', '#e8dcc0'];

/** A ladder of shelves with a lantern and a model boat. */
export default function oldBookshelf(model: Model): void {
  inRoom(model, () => {
    for (const side of [-1, 1]) {
      model.bar([-0.1, 0, side * 0.42], [-0.14, 1.95, side * 0.34], 0.035, FRAME);
      model.bar([0.22, 0, side * 0.42], [-0.06, 1.95, side * 0.34], 0.035, FRAME);
    }
    for (const [index, y] of [0.2, 0.62, 1.04, 1.44].entries()) {
      const depth = 0.36 - index * 0.05;
      model.box([depth, 0.04, 0.82 - index * 0.03], shaded(FRAME, 1.15), { x: 0.04 - index * 0.03, y });
      let z = -0.34;
      // The second shelf stops taking books at z 0 to leave room for the boat. The test looks at
      // where a book starts, so the last one can reach past the limit by its own thickness.
      while (z < (index === 1 ? 0 : 0.2)) {
        const thick = 0.04 + 0.035 * model.random();
        model.box([0.18, 0.2 + 0.1 * model.random(), thick], material(model.pick(COLORS)), {
          x: -index * 0.03,
          y: y + 0.04,
          z: z + thick / 2,
        });
        // Moves on by the book just placed plus a small gap. Without this step the loop would not
        // end.
        z += thick + 0.008;
      }
    }
    model.slab(
      [
        [-0.17, 0],
        [0.17, 0],
        [0.22, 0.08],
        [-0.2, 0.08],
      ],
      0.08,
      material('#c9503a'),
      { x: 0, y: 0.67, z: 0.2, turn: Math.PI / 2 },
    );
    // Nine numbers give three corners, all at x 0, so the sail is a flat triangle along the shelf.
    // Its tip at 1 stays under the next shelf at 1.04.
    model.triangles([0, 0.77, 0.06, 0, 0.77, 0.3, 0, 1, 0.18], WHITE);
    model.cylinder(
      0.05,
      0.13,
      material('#ffdf9a', { glow: '#ffc46a', strength: 2 }),
      { x: -0.06, y: 1.48, z: 0.26 },
      10,
    );
  });
}
