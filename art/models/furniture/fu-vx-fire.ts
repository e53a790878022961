import { inRoom } from '../../kit/furnish.ts';
import { cycle } from '../../kit/lists.ts';
import { BLACK, GOLD, material, shaded, WOOD } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const LIMESTONE = material('#e9dcc0', { gloss: 0.1 });
const SOOT = material('#3b302b');
const FLAMES = ['#ffd84a', '#ff9a2e', '#ff6a1f', '#ffb93a'].map((color) =>
  material(color, { glow: color, strength: 2.4 }),
);

/** A stone fireplace with an arch, two stockings, and a rug. It takes two cells across. */
export default function fireplace(model: Model): void {
  inRoom(model, () =>
    model.at({ turn: -Math.PI / 2 }, () => {
      drawChimney(model);
      drawFire(model);
      drawMantel(model);
      model.box([0.36, 0.05, 1.6], shaded(LIMESTONE, 0.85), { x: 0.22 });
      for (const z of [-0.27, 0.27]) {
        const pillow = material(z < 0 ? '#c8414b' : '#2f7f8c');
        model.cushion([0.26, 0.1, 0.34], pillow, { x: 0.32, y: 0.05, z, turn: z * 0.5 }, 0.05);
      }
    }),
  );
}

function drawChimney(model: Model): void {
  model.box([0.1, 1.02, 1.4], SOOT, { x: -0.29 });
  model.box([0.42, 0.05, 1.4], SOOT, { x: -0.14 });
  model.box([0.02, 1.02, 1.46], shaded(LIMESTONE, 0.9), { x: -0.35 });
  for (const side of [-1, 1])
    for (let row = 0; row < 5; row++) {
      const wide = row % 2 ? 0.36 : 0.3;
      const block = shaded(LIMESTONE, 0.92 + 0.16 * model.random());
      model.cushion(
        [0.42, 0.2, wide],
        block,
        { x: -0.14, y: row * 0.204, z: side * (0.75 - wide / 2) },
        0.02,
      );
    }
  const arch = Array.from({ length: 9 }, (_, step): FlatPoint => {
    const angle = (step / 8) * Math.PI;
    return [0.42 * Math.cos(angle), 0.42 + 0.42 * Math.sin(angle)];
  });
  const lintel: FlatPoint[] = [[-0.46, 0.42], [-0.46, 1.02], [0.46, 1.02], [0.46, 0.42], ...arch];
  model.at({ x: -0.14, turn: Math.PI / 2 }, () => model.slab(lintel, 0.4, shaded(LIMESTONE, 1.04)));
  for (let stone = 0; stone < 9; stone++) {
    const angle = ((stone + 0.5) / 9) * Math.PI;
    const place = { x: 0.065, y: 0.42 + 0.48 * Math.sin(angle), z: 0.48 * Math.cos(angle) };
    const size = stone === 4 ? 0.16 : 0.12;
    model.at({ ...place, tilt: Math.PI / 2 - angle }, () =>
      model.cushion([0.06, size, 0.158], shaded(LIMESTONE, stone % 2 ? 0.86 : 1.06), { y: -size / 2 }, 0.015),
    );
  }
  model.cushion([0.36, 0.62, 0.96], shaded(LIMESTONE, 0.96), { x: -0.17, y: 1.1 }, 0.02);
  model.cushion([0.42, 0.07, 1.04], LIMESTONE, { x: -0.16, y: 1.7 }, 0.02);
}

function drawFire(model: Model): void {
  for (const z of [-0.14, 0.12]) model.bar([-0.12, 0.1, z - 0.18], [-0.06, 0.12, z + 0.2], 0.05, WOOD, 10);
  model.bar([-0.05, 0.2, -0.2], [-0.12, 0.19, 0.22], 0.045, shaded(WOOD, 1.2), 10);
  for (let flame = 0; flame < 11; flame++) {
    const z = (flame - 5) * 0.052;
    const height = 0.42 - Math.abs(z) * 0.9 + 0.1 * model.random();
    const place = { x: -0.1 + 0.06 * (flame % 3), y: 0.14, z, tilt: 0.3 * (model.random() - 0.5) };
    model.cylinder([0.055, 0.003], height, cycle(FLAMES, flame), place, 10);
  }
  for (let bar = 0; bar < 7; bar++)
    model.bar([0.1, 0.05, (bar - 3) * 0.12], [0.1, 0.2, (bar - 3) * 0.12], 0.01, BLACK, 6);
  model.bar([0.1, 0.2, -0.4], [0.1, 0.2, 0.4], 0.015, GOLD, 8);
  model.light(11, { x: 0.5, y: 0.4 }, '#ff9a3a', 1.6);
}

function drawMantel(model: Model): void {
  model.cushion([0.56, 0.08, 1.66], shaded(WOOD, 0.85), { x: -0.08, y: 1.02 }, 0.02);
  for (const side of [-1, 1]) {
    const wool = material(side < 0 ? '#d8343c' : '#2f8f57');
    model.at({ x: 0.14, y: 0.72, z: side * 0.62 }, () => {
      model.cushion([0.06, 0.26, 0.12], wool, {}, 0.03);
      model.cushion([0.06, 0.1, 0.2], wool, { y: -0.05, z: -side * 0.04 }, 0.04);
      model.cushion([0.075, 0.07, 0.14], material('#ffffff'), { y: 0.22 }, 0.025);
    });
    model.cylinder(0.035, 0.16 + 0.05 * side, material('#fff4dc'), { x: 0.06, y: 1.1, z: side * 0.66 }, 12);
    const wick = { x: 0.06, y: 1.3 + 0.05 * side, z: side * 0.66, scale: [0.7, 1.5, 0.7] } as const;
    model.ball(0.025, FLAMES[0] as never, wick, 1);
  }
  model.at({ x: 0.03, y: 1.42 }, () => {
    model.at({ roll: -Math.PI / 2 }, () => {
      model.cylinder(0.19, 0.05, GOLD, {}, 32);
      model.cylinder(0.16, 0.06, material('#fffaf0'), {}, 32);
    });
    model.bar([0.07, 0, 0], [0.07, 0.11, 0.03], 0.01, BLACK, 5);
    model.bar([0.07, 0, 0], [0.07, 0.03, -0.08], 0.012, BLACK, 5);
  });
}
