/*
 * Places an iron bowl on the shared stage and fills it with flames in three rings, from wide and
 * low outside to narrow and tall inside. The ring number sets the count, reach, height, width and
 * colour of the tongues.
 */
import { cycle } from '../../kit/lists.ts';
import { material } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { stage } from './trophy.ts';

const IRON = material('#4a4550', { gloss: 0.6 });
const FLAMES = [
  material('#ff5a1f', { glow: '#ff4a14', strength: 2 }),
  material('#ff9a2a', { glow: '#ff8a1e', strength: 2.4 }),
  material('#ffe05a', { glow: '#ffd23a', strength: 3 }),
];

/** A bowl of fire. */
export default function fireTrophy(model: Model): void {
  const y = stage(model, '#ff9a4a');
  model.at({ y }, () => {
    // After the rim at height 3 the profile turns back down to the centre, which gives the bowl an
    // inside.
    model.revolve(
      [
        [1.5, 0],
        [0.6, 0.6],
        [0.5, 1.4],
        [2.6, 2.6],
        [2.8, 3],
        [2.4, 2.9],
        [0.01, 2.4],
      ],
      IRON,
      {},
      32,
    );
    for (const ring of FLAMES.keys()) {
      // Gives 6, 4 and 2 tongues; a fourth entry in FLAMES would get none.
      const count = 6 - ring * 2;
      for (let tongue = 0; tongue < count; tongue++) {
        // Adding the ring number as radians keeps the tongues of different rings from lining up.
        const angle = (tongue / count) * 2 * Math.PI + ring;
        const reach = 1.45 - ring * 0.5;
        const height = 3.4 + ring * 1.15 + 0.8 * model.random();
        const place = { x: reach * Math.sin(angle), y: 2.5, z: reach * Math.cos(angle) };
        const shape: FlatPoint[] = [
          [0.5, 0],
          [0.95, 0.22],
          [0.8, 0.48],
          [0.36, 0.78],
          [0.02, 1],
        ];
        const grown = shape.map(([radius, up]): FlatPoint => [radius * (1 - ring * 0.14), up * height]);
        model.revolve(
          grown,
          cycle(FLAMES, ring),
          { ...place, roll: -0.1 * Math.sin(angle), tilt: 0.1 * Math.cos(angle) },
          12,
        );
      }
    }
    model.light(14, { x: 3, y: 6, z: 3 }, '#ff8a30', 2);
  });
}
