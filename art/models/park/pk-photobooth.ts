import { litPaint } from '../../kit/funfair.ts';
import { BLACK, DARK, material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';

const TEAL = material('#1fa89a', { gloss: 0.3 });
const CLOTH = material('#d8324a');
const SIZE = [8.4, 5.6, 5] as const;

/** A curtain with legs below it, and a camera on the roof. */
export default function photoBooth(model: Model): void {
  model.box([SIZE[0] + 0.6, 0.4, SIZE[2] + 0.6], WHITE);
  model.box(SIZE, TEAL, { y: 0.4 });
  drawCurtain(model);
  drawStrip(model);
  model.box([SIZE[0] + 0.5, 0.5, SIZE[2] + 0.5], litPaint('#ffd23a', 1), { y: 6 });
  towardsTheViewer(model, 6.5, () => drawCamera(model));
  model.light(8, { x: 4, y: 9, z: 5 }, '#ffe2b8', 1.5);
  model.light(7, { x: -1, y: 2.6, z: 5.4 }, '#ffc070', 1.3);
  model.light(7, { x: 6.4, y: 3 }, '#ffc070', 1.2);
}

function drawCurtain(model: Model): void {
  const z = SIZE[2] / 2;
  model.box([4.6, 4.8, 0.1], material('#ffe9c0', { glow: '#ffc46a', strength: 2.2 }), { x: -1.4, y: 0.7, z });
  for (const x of [-2, -0.8]) {
    model.box([0.5, 1.5, 0.4], material('#2f4f8a'), { x, y: 0.7, z: z + 0.1 });
    model.cushion([0.6, 0.35, 0.9], WHITE, { x, y: 0.6, z: z + 0.3 }, 0.15);
  }
  for (let fold = 0; fold < 9; fold++)
    model.cylinder(
      0.3,
      3.4,
      shaded(CLOTH, fold % 2 ? 0.85 : 1.1),
      { x: -3.5 + fold * 0.46, y: 2, z: z + 0.15 },
      8,
    );
  model.bar([-3.9, 5.45, z + 0.2], [1, 5.45, z + 0.2], 0.12, STEEL, 6);
}

/** A strip of four photos towards each street. */
function drawStrip(model: Model): void {
  const faces = ['#ffd23a', '#ff8fb5', '#7fd0ff', '#8fe07a'];
  const strip = () => {
    model.box([1.7, 5, 0.12], WHITE, { y: 0.6 });
    for (const [index, color] of faces.entries()) {
      const y = 0.8 + index * 1.2;
      model.box([1.35, 1.05, 0.16], litPaint(color, 0.9), { y });
      model.ball(0.32, material('#f3c8a2'), { y: y + 0.5, z: 0.12, scale: [1, 1.1, 0.4] }, 1);
    }
  };
  model.at({ x: 2.9, z: SIZE[2] / 2 + 0.06 }, strip);
  model.at({ x: SIZE[0] / 2 + 0.06, turn: Math.PI / 2 }, strip);
}

function drawCamera(model: Model): void {
  const body = material('#f4efe4', { gloss: 0.3, glow: '#ffe0b0', strength: 0.12 });
  model.cushion([6.4, 3.9, 2.4], body, {}, 0.5);
  model.box([6.5, 1.3, 2.3], material('#e8583f'), { y: 1.2 });
  model.cushion([2.2, 1.1, 1.8], body, { x: -0.4, y: 3.6 }, 0.3);
  model.cylinder(0.5, 0.5, CLOTH, { x: 2.2, y: 3.8 }, 14);
  drawLens(model, { x: -0.3, y: 1.9, z: 1.2 });
  model.box([1.1, 0.7, 0.3], litPaint('#fffbe0', 3), { x: 2.2, y: 2.85, z: 1.15 });
}

function drawLens(model: Model, place: Placement): void {
  model.at({ ...place, tilt: Math.PI / 2 }, () => {
    model.cylinder(1.55, 0.6, DARK, {}, 32);
    model.cylinder(1.3, 0.5, STEEL, { y: 0.4 }, 32);
    model.cylinder(1.1, 0.1, BLACK, { y: 0.85 }, 32);
    model.cylinder(
      0.8,
      0.1,
      material('#2f5fc8', { gloss: 0.9, glow: '#3f7fff', strength: 0.7 }),
      { y: 0.9 },
      24,
    );
    model.ball(0.24, WHITE, { x: -0.4, y: 1, z: -0.4 }, 1);
  });
}
