import { type Material, material, WHITE } from './material.ts';
import type { Model, Placement } from './model.ts';
import { awning, onWalls } from './walls.ts';

const SIZE = [7, 6] as const;
const HEIGHT = 4.4;

/** A small stall with counters and awnings on both streets; `drawSign` stands on its roof. */
export function kiosk(
  model: Model,
  wall: Material,
  stripes: string,
  drawSign: () => void,
  place: Placement = {},
): void {
  model.at(place, () => {
    model.box([SIZE[0] + 0.4, 0.4, SIZE[1] + 0.4], WHITE);
    model.box([SIZE[0], HEIGHT, SIZE[1]], wall, { y: 0.2 });
    onWalls(model, SIZE, (length) => {
      const inside = material('#ffe2ae', { glow: '#ffbe62', strength: 2 });
      model.box([length - 1.4, 1.8, 0.1], inside, { y: 1.9, z: 0.02 });
      model.box([length - 1, 0.25, 0.8], WHITE, { y: 1.7, z: 0.35 });
      awning(model, [length + 0.2, 1.7], stripes, { y: HEIGHT + 0.1 }, { drop: 0.7, stripe: 0.8 });
      model.light(6, { y: 2.4, z: 2 }, '#ffb85a', 1.1);
    });
    model.box([SIZE[0] + 0.3, 0.4, SIZE[1] + 0.3], WHITE, { y: HEIGHT + 0.1 });
    model.at({ y: HEIGHT + 0.5 }, drawSign);
  });
}
