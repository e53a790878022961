import { inRoom } from '../../kit/furnish.ts';
import { BLACK, material, painted, shaded, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const STONE = painted(material('#a8a098', { pattern: 'rough' }));

/** Field stones around a fire, with a pair of boots. */
export default function fireplace(model: Model): void {
  inRoom(model, () => {
    model.box([0.5, 1.1, 1.56], shaded(STONE, 0.6), { x: -0.08 });
    model.box([0.42, 0.9, 0.9], STONE, { x: -0.12, y: 1.1 });
    for (let stone = 0; stone < 90; stone++) {
      const [row, column] = [Math.floor(stone / 9), stone % 9];
      const [y, z] = [0.08 + row * 0.205, (column - 4) * 0.18 + (row % 2) * 0.07];
      const isHearth = Math.abs(z) < 0.44 && y < 0.72;
      if (isHearth || (y > 1.05 && Math.abs(z) > 0.44)) continue;
      const size = 0.095 + 0.03 * model.random();
      model.ball(
        size,
        shaded(STONE, 0.75 + 0.55 * model.random()),
        { x: y > 1.05 ? 0.09 : 0.17, y, z, scale: [0.7, 0.95, 1.15] },
        1,
      );
    }
    model.box([0.06, 0.7, 0.84], BLACK, { x: 0.14, y: 0.04 });
    model.box([0.6, 0.11, 1.74], painted(WOOD), { x: 0.02, y: 1.06 });
    for (const z of [-0.14, 0.1]) model.bar([0.24, 0.1, z - 0.15], [0.26, 0.13, z + 0.2], 0.05, WOOD);
    for (const [index, z] of [-0.18, -0.04, 0.1, 0.2].entries()) {
      const flame = material(index % 2 ? '#ffd24a' : '#ff8a2a', {
        glow: index % 2 ? '#ffc83a' : '#ff7a1e',
        strength: 2.6,
      });
      model.cylinder([0.08, 0.005], 0.28 + (index % 3) * 0.08, flame, { x: 0.24, y: 0.14, z }, 8);
    }
    model.box([0.3, 0.04, 1.5], shaded(STONE, 0.9), { x: 0.32 });
    for (const z of [0.56, 0.68])
      model.cushion([0.2, 0.2, 0.08], material('#6f4a30'), { x: 0.34, y: 0.04, z }, 0.03);
    model.light(11, { x: 0.6, y: 0.4 }, '#ff9a3a', 1.6);
  });
}
