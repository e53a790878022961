/*
 * Builds an arched bridge along x over a winding brook along z. The planks, rails and posts take
 * their points from one bow helper, so a change of the curve moves them together. The brook and
 * its stones follow their own sway curve.
 */
import { material, STONE, shaded, WOOD } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { bush } from '../../kit/trees.ts';
import { tube } from '../../kit/tube.ts';

const PARTS = 14;
const WATER = material('#3fb0dc', { pattern: 'water', gloss: 0.6, glow: '#3aa0d0', strength: 0.2 });
const RED = material('#c8452f');

/** An arched wooden bridge over a brook. */
export default function bridge(model: Model): void {
  model.lot = 7;
  drawBrook(model);
  for (let plank = 0; plank < PARTS * 2; plank++) {
    // The half puts each plank in the middle of its share of the bow.
    const part = (plank + 0.5) / (PARTS * 2);
    const [x, y] = bow(part, 0, 0);
    // The roll follows the slope roughly: about 0.53 at the first plank, 0 at the crown, negative
    // after it.
    model.box([0.5, 0.22, 4], shaded(WOOD, 0.95 + 0.4 * model.random()), { x, y, roll: 1.1 * (0.5 - part) });
  }
  for (const z of [-2, 2]) {
    for (const up of [1.3, 2.3])
      tube(
        model,
        [0, 0.25, 0.5, 0.75, 1].map((part) => bow(part, up, z)),
        0.16,
        RED,
      );
    for (const part of [0.02, 0.26, 0.5, 0.74, 0.98])
      model.bar(bow(part, -0.3, z), bow(part, 2.7, z), 0.2, RED, 7);
  }
}

/**
 * Part 0 lies at x = -6.2 and part 1 at 6.2; the deck rises from 0.2 to 2.2, and up is added to
 * that.
 */
function bow(part: number, up: number, z: number): Point {
  return [(part - 0.5) * 12.4, 0.2 + up + 2 * Math.sin(part * Math.PI), z];
}

function drawBrook(model: Model): void {
  for (let part = 0; part < 10; part++) {
    const sway = (z: number) => 0.7 * Math.sin(z * 0.6);
    // The near edge of one piece is the far edge of the next, so the water has no seams from -6.8
    // to 6.8.
    const [far, near] = [part * 1.36 - 6.8, part * 1.36 - 5.44];
    model.quad(
      [sway(near) - 2.6, 0.06, near],
      [sway(near) + 2.6, 0.06, near],
      [sway(far) + 2.6, 0.06, far],
      [sway(far) - 2.6, 0.06, far],
      WATER,
    );
    for (const side of [-2.7, 2.7]) {
      const size = 0.4 + 0.35 * model.random();
      model.ball(
        size,
        shaded(STONE, 0.75 + 0.3 * model.random()),
        { x: side + sway(far), z: far + 0.5, scale: [1, 0.7, 1.1] },
        1,
      );
    }
  }
  bush(model, { x: -4.4, z: 5, scale: 0.6 });
  bush(model, { x: 4.6, z: -5, scale: 0.7 });
}
