import { inRoom } from '../../kit/furnish.ts';
import { cycle } from '../../kit/lists.ts';
import { GOLD, material, painted, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const WALNUT = painted(material('#5a3a2b'));
const COLORS = ['#e2503f', '#3f9a5a', '#f2b634', '#8a5fd0', '#4fb0d0'];

/** A counter with two stools, in front of a lit shelf of bottles. */
export default function bar(model: Model): void {
  inRoom(model, () => {
    model.box([0.2, 1.5, 1.6], WALNUT, { x: -0.5 });
    drawBack(model);
    for (const y of [0.85, 1.2]) {
      model.box([0.2, 0.03, 1.5], material('#ffe2a8', { glow: '#ffb84e', strength: 2 }), { x: -0.34, y });
      for (let bottle = 0; bottle < 11; bottle++) {
        const place = { x: -0.34, y: y + 0.03, z: (bottle - 5) * 0.135 };
        const glass = material(cycle(COLORS, bottle + (y > 1 ? 2 : 0)), { gloss: 0.8 });
        model.cylinder(0.035, 0.15, glass, place, 8);
        model.cylinder(0.013, 0.24, glass, place, 6);
      }
    }
    model.box([0.34, 0.92, 1.6], painted(WOOD), { x: 0.08 });
    model.box([0.46, 0.06, 1.7], material('#2f2a30', { gloss: 0.8 }), { x: 0.1, y: 0.92 });
    model.bar([0.3, 0.2, -0.8], [0.3, 0.2, 0.8], 0.02, GOLD);
    for (const z of [-0.42, 0.42]) {
      model.cylinder(0.025, 0.62, GOLD, { x: 0.52, z }, 8);
      model.cylinder(0.14, 0.03, GOLD, { x: 0.52, z }, 16);
      model.cylinder(0.15, 0.08, material('#c9403a'), { x: 0.52, y: 0.62, z }, 20);
    }
    model.cylinder([0.03, 0.06], 0.14, WHITE, { x: 0.14, y: 0.98, z: 0.3 }, 10);
    model.light(9, { x: -0.1, y: 1.2 }, '#ffb85a', 1);
  });
}

function drawBack(model: Model): void {
  for (const z of [-0.52, 0, 0.52]) {
    model.cushion([0.03, 1.32, 0.46], shaded(WALNUT, 1.3), { x: -0.605, y: 0.09, z }, 0.012);
    model.cushion([0.03, 1.2, 0.34], shaded(WALNUT, 0.95), { x: -0.615, y: 0.15, z }, 0.012);
  }
  const pink = material('#ff7ac8', { glow: '#ff4fb4', strength: 2.2 });
  const green = material('#8af0a8', { glow: '#5fe08a', strength: 2 });
  const x = -0.65;
  for (const side of [-1, 1]) model.bar([x, 0.86, 0], [x, 1.12, side * 0.17], 0.012, pink, 6);
  model.bar([x, 1.12, -0.17], [x, 1.12, 0.17], 0.012, pink, 6);
  model.bar([x, 0.86, 0], [x, 0.62, 0], 0.012, pink, 6);
  model.bar([x, 0.62, -0.1], [x, 0.62, 0.1], 0.012, pink, 6);
  model.bar([x, 0.98, 0.02], [x, 1.24, -0.12], 0.009, green, 6);
}
