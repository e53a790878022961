/*
 * Draws an eight-sided landing deck with markings and a ring of lamps, then sets a helicopter on
 * it. The helicopter is built around its own origin, and the caller's frame turns, enlarges and
 * lifts it to the deck's top at y 1.
 */
import { ringOf } from '../../kit/glass.ts';
import { DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const YELLOW = material('#ffc932', { glow: '#ffb82a', strength: 0.6 });
const SHELL = material('#d8342f', { gloss: 0.7 });
const LAMP = material('#8affb0', { glow: '#4aff8a', strength: 2.8 });

/** A landing pad with green lights and a helicopter. */
export default function helipad(model: Model): void {
  model.cylinder([7.6, 7.3], 0.9, STEEL, {}, 8);
  model.cylinder(7, 0.1, material('#565d68', { pattern: 'rough' }), { y: 0.9 }, 8);
  model.ring(5.7, 0.16, YELLOW, { y: 1, tilt: Math.PI / 2 });
  for (const x of [-1.7, 1.7]) model.box([0.8, 0.06, 5], WHITE, { x, y: 1 });
  // Joins the two strokes into an H; at 3 long it overlaps both across their 2.6 gap.
  model.box([3, 0.06, 0.8], WHITE, { y: 1 });
  for (const [x, , z] of ringOf(16, 6.7, 0)) model.cylinder(0.2, 0.3, LAMP, { x, y: 0.95, z }, 8);
  model.at({ y: 1, turn: 0.6, scale: 1.35 }, () => drawHelicopter(model));
  model.light(8, { x: 3, y: 2, z: 5 }, '#8affc0', 0.8);
  model.light(8, { x: 5, y: 2, z: 3 }, '#8affc0', 0.8);
}

function drawHelicopter(model: Model): void {
  const glass = material('#24384c', { gloss: 0.9, glow: '#ffc878', strength: 0.9 });
  model.ball(1, SHELL, { y: 1.55, scale: [1.8, 1.05, 1] });
  // The glass reaches x 1.885, just past the shell's 1.8, so it shows at the nose.
  model.ball(0.9, glass, { x: 0.85, y: 1.62, scale: [1.15, 0.95, 1.02] });
  model.bar([-1, 1.8, 0], [-4.6, 2.2, 0], [0.45, 0.16], SHELL, 12);
  const fin: FlatPoint[] = [
    [-4.2, 2.2],
    [-5.1, 3.2],
    [-5.4, 3.2],
    [-4.9, 1.8],
  ];
  model.slab(fin, 0.12, WHITE);
  model.cylinder(0.14, 0.8, DARK, { y: 2.4 }, 8);
  // Two bars at right angles make four blades, set near the mast's top at 3.2.
  for (const turn of [0.3, 0.3 + Math.PI / 2]) model.box([8, 0.07, 0.32], DARK, { y: 3.15, turn });
  for (const z of [-0.85, 0.85]) {
    model.bar([-1.3, 0.16, z], [1.5, 0.16, z], 0.09, STEEL, 6);
    // Scaling x and z at the upper end leans the struts inwards.
    for (const x of [-0.7, 0.8]) model.bar([x, 0.16, z], [x * 0.8, 0.9, z * 0.7], 0.07, STEEL, 6);
  }
  model.ball(0.14, material('#ff5040', { glow: '#ff3a28', strength: 3 }), { x: -5.2, y: 3.3 }, 1);
}
