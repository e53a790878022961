import type { View } from '../../catalogue.ts';
import type { Model } from '../../kit/model.ts';
import { snowHeap, snowyPine } from '../../kit/snow.ts';

/** Position and size of each tree in a picture. */
const GROUPS = [
  [[0, 0, 1.75]],
  [
    [-1.2, 1.2, 1.45],
    [2.2, -1.6, 1.05],
  ],
  [
    [0, 0, 2.1],
    [3.4, 1.2, 0.8],
  ],
  [
    [-1.6, -2.6, 1.6],
    [2.6, -0.6, 1.9],
    [-2.6, 2.8, 1.25],
  ],
] as const;

/** Snow-covered pines, alone or in groups. */
export default function snowPine(model: Model, { part }: View): void {
  const group = GROUPS[Number(part)] ?? GROUPS[0];
  model.lot = 4.5;
  for (const [x, z, scale] of group) {
    snowyPine(model, { x, z, scale }, model.pick(['#2c7350', '#2a6a55', '#347a4a']));
    snowHeap(model, 0.5 * scale, { x: x + 0.4, z: z + 0.4 });
  }
}
