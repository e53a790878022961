import { inRoom } from '../../kit/furnish.ts';
import { BLACK, GOLD, material, painted, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const LACQUER = painted(material('#1f2026', { gloss: 1 }));

/** A black grand piano with an open lid, and a stool. */
export default function piano(model: Model): void {
  inRoom(model, () => {
    const body: FlatPoint[] = [
      [0.36, -0.74],
      [0.36, 0.74],
      [-0.1, 0.74],
      [-0.4, 0.56],
      [-0.62, 0.1],
      [-0.9, -0.22],
      [-0.9, -0.6],
      [-0.7, -0.74],
    ];
    const flat = body.map(([x, z]): FlatPoint => [x, -z]);
    for (const [x, z] of [
      [0.24, -0.62],
      [0.24, 0.62],
      [-0.7, -0.5],
    ] as const) {
      model.cylinder([0.03, 0.05], 0.56, LACQUER, { x, z }, 8);
      model.ball(0.035, GOLD, { x, y: 0.03, z }, 1);
    }
    model.at({ y: 0.67, tilt: -Math.PI / 2 }, () => model.slab(flat, 0.24, LACQUER));
    model.at({ y: 0.8, tilt: -Math.PI / 2 }, () =>
      model.slab(
        flat.map(([x, z]): FlatPoint => [x * 0.9 - 0.03, z * 0.9]),
        0.02,
        GOLD,
      ),
    );
    model.at({ y: 0.82, z: -0.74, tilt: -0.75 }, () =>
      model.at({ tilt: -Math.PI / 2 }, () =>
        model.slab(
          flat.map(([x, z]): FlatPoint => [Math.min(x, 0.06), z - 0.74]),
          0.03,
          LACQUER,
        ),
      ),
    );
    model.bar([-0.2, 0.8, 0.5], [-0.2, 1.45, -0.05], 0.012, GOLD);
    model.box([0.2, 0.05, 1.36], BLACK, { x: 0.42, y: 0.62 });
    model.box([0.15, 0.02, 1.26], WHITE, { x: 0.43, y: 0.67 });
    for (let key = 0; key < 17; key++)
      if (key % 7 !== 2 && key % 7 !== 6)
        model.box([0.09, 0.02, 0.035], BLACK, { x: 0.4, y: 0.69, z: -0.58 + key * 0.072 });
    model.cushion([0.3, 0.08, 0.56], material('#c9403a'), { x: 0.86, y: 0.42 }, 0.03);
    for (const x of [0.76, 0.96])
      for (const z of [-0.2, 0.2]) model.cylinder(0.022, 0.42, LACQUER, { x, z }, 6);
  });
}
