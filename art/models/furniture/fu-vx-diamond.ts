import { brilliant } from '../../kit/emblems.ts';
import { inRoom } from '../../kit/furnish.ts';
import { material, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const BLUE = material('#2f7df0', { gloss: 1, glow: '#3f9cff', strength: 0.6 });
const GOLD = material('#f2b52e', { gloss: 0.9 });
const VELVET = material('#8d3fc4');
const MARBLE = material('#f4efe6', { gloss: 0.3 });

/** A large diamond on a cushion, behind ropes. */
export default function diamond(model: Model): void {
  inRoom(model, () => {
    const column: FlatPoint[] = [
      [0.27, 0],
      [0.27, 0.05],
      [0.2, 0.1],
      [0.16, 0.16],
      [0.15, 0.46],
      [0.2, 0.52],
      [0.25, 0.55],
      [0.25, 0.6],
      [0.001, 0.6],
    ];
    model.revolve(column, MARBLE, {}, 40);
    for (let flute = 0; flute < 16; flute++)
      model.at({ turn: (flute / 16) * 2 * Math.PI }, () =>
        model.bar([0.155, 0.17, 0], [0.148, 0.46, 0], 0.013, shaded(MARBLE, 0.84), 6),
      );
    model.ring(0.25, 0.014, GOLD, { y: 0.575, tilt: Math.PI / 2 });
    model.cushion([0.4, 0.12, 0.4], VELVET, { y: 0.6, turn: Math.PI / 4 }, 0.06);
    for (let corner = 0; corner < 4; corner++)
      model.at({ turn: (corner * Math.PI) / 2 }, () => {
        model.ball(0.028, GOLD, { x: 0.265, y: 0.655 }, 1);
        model.cylinder([0.03, 0.012], 0.06, GOLD, { x: 0.275, y: 0.585 }, 8);
      });
    brilliant(model, 0.34, 1, () => BLUE, { y: 0.69, scale: [1, 1.35, 1] });
    drawRopes(model);
  });
}

function drawRopes(model: Model): void {
  const posts = [0, 1, 2, 3].map((corner) => {
    const angle = Math.PI / 4 + (corner * Math.PI) / 2;
    return [0.52 * Math.cos(angle), 0.52 * Math.sin(angle)] as const;
  });
  posts.forEach(([x, z], index) => {
    model.cylinder([0.055, 0.045], 0.02, GOLD, { x, z }, 16);
    model.cylinder(0.013, 0.36, GOLD, { x, z }, 8);
    model.ball(0.027, GOLD, { x, y: 0.375, z }, 2);
    const [nextX, nextZ] = posts[(index + 1) % 4] ?? [0, 0];
    const at = (part: number) =>
      [x + (nextX - x) * part, 0.33 - 0.4 * part * (1 - part), z + (nextZ - z) * part] as const;
    for (let part = 0; part < 10; part++)
      model.bar(at(part / 10), at((part + 1) / 10), 0.016, material('#c9283c'), 6);
  });
}
