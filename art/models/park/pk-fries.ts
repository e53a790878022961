/*
 * Fills an open, flaring carton with 27 chips on a kiosk roof. Front and back panels are slabs,
 * two quads join them at the sides, and the chips stand in three rows of nine that get lower
 * towards the front.
 */
import { kiosk } from '../../kit/kiosk.ts';
import { cycle } from '../../kit/lists.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';

const POTATO = ['#ffd24a', '#ffc02e', '#ffdf7a'].map((color) =>
  material(color, { glow: '#ffb52e', strength: 0.2 }),
);
const CARTON = material('#e2332b', { gloss: 0.3 });
/** The front of the box has a curved edge. */
const FRONT: FlatPoint[] = [
  [-1.9, 0],
  [1.9, 0],
  [2.8, 4.4],
  [1.7, 3.6],
  [0, 3.2],
  [-1.7, 3.6],
  [-2.8, 4.4],
];

/** A red box of chips. */
export default function friesStall(model: Model): void {
  kiosk(model, material('#ffd65a'), '#ffb21f', () =>
    towardsTheViewer(model, 0, () => {
      // Keeps the base and right corner of the front but replaces the dip with a peak at 5.2.
      model.slab([...FRONT.slice(0, 3), [0, 5.2], [-2.8, 4.4]], 0.2, CARTON, { z: -1.1 });
      model.slab(FRONT, 0.2, CARTON, { z: 1.1 });
      // Side multiplies both x and z, which is a half turn, so the corner order still faces
      // outwards on both sides.
      for (const side of [-1, 1])
        model.quad(
          [side * 1.9, 0, side],
          [side * 1.9, 0, -side],
          [side * 2.8, 4.4, -side],
          [side * 2.8, 4.4, side],
          CARTON,
        );
      for (let chip = 0; chip < 27; chip++) {
        const [column, row] = [chip % 9, Math.floor(chip / 9)];
        const x = (column - 4) * 0.5;
        const height = 5.6 + 1.7 * model.random() - row * 0.5;
        // The roll fans the chips outwards with the flare of the box.
        const place = { x, y: 0.4, z: -0.7 + row * 0.7, roll: -x * 0.1, tilt: (model.random() - 0.5) * 0.12 };
        // Adding the row matters: nine columns times two is a multiple of the three colours, so
        // without it a column would have one colour from front to back.
        model.box([0.44, height, 0.44], cycle(POTATO, chip * 2 + row), place);
      }
      for (const x of [-1.3, 0, 1.3]) model.box([0.5, 3.1, 0.06], WHITE, { x, z: 1.2, roll: -x * 0.12 });
    }),
  );
}
