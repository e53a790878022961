/*
 * Builds a tiled block with a gable roof and gives its walls their details through one callback.
 * The same size goes to the box, the walls and the roof, so a change there keeps the three
 * together. The roof starts at 4.6, the height of the box, and that number must be changed in both
 * places.
 */
import { planter } from '../../kit/garden.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';

const TILES = material('#bfe4e0', { pattern: 'slab', size: 0.6 });
const ROOF = material('#3f7f9c', { pattern: 'tile', size: 0.6 });

/** Two doors with signs of a man and a woman. */
export default function toilets(model: Model): void {
  const size = [10, 6.4] as const;
  model.at({ z: -1 }, () => {
    model.box([size[0], 4.6, size[1]], TILES);
    onWalls(model, size, (length, side) => {
      model.box([length + 0.2, 0.6, 0.2], WHITE, { z: 0.05 });
      // Side 0 alone gets the doors, signs and lamp; the others get a window and return early.
      if (side) {
        wallWindow(model, [2.2, 0.9], { y: 3 }, { lit: 1 });
        return;
      }
      for (const [x, color] of [
        [-2.6, '#2f6fc0'],
        [2.6, '#d8365f'],
      ] as const) {
        const paint = material(color);
        door(model, [1.6, 3], paint, { x });
        // Signs sit at about 0.99 from the middle, between the doors at 2.6.
        model.at({ x: x * 0.38, y: 1.5 }, () => {
          model.ball(0.32, paint, { y: 1.7, z: 0.1, scale: [1, 1, 0.4] });
          if (x < 0) model.box([0.6, 1.3, 0.15], paint, { z: 0.08 });
          else
            model.slab(
              [
                [-0.65, 0],
                [0.65, 0],
                [0.15, 1.3],
                [-0.15, 1.3],
              ],
              0.15,
              paint,
              { z: 0.1 },
            );
        });
      }
      wallLamp(model, { y: 3.6 });
    });
    gableRoof(model, size, 2.4, ROOF, TILES, { y: 4.6 }, { over: 0.8 });
  });
  for (const x of [-5.4, 5.4]) planter(model, { x, z: 4.4, scale: 1.1 });
}
