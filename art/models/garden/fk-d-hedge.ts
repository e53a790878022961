/*
 * A dark box fills the core, and leaves scattered over its four sides and top hide it. One routine
 * covers all five faces, since each caller supplies the mapping from face positions to points.
 */
import { inGarden } from '../../kit/furnish.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { addLeaf } from '../../kit/trees.ts';

const GREEN = material('#4f9c38', { pattern: 'leaf', size: 0.5 });
const [LENGTH, HEIGHT, DEPTH] = [1.7, 1.02, 0.62];

/** Exactly one cell long, so that several form a continuous hedge. */
export default function hedge(model: Model): void {
  inGarden(model, 1.1, () => {
    // The box stays slightly inside the leaf faces, so gaps between leaves show shade and not
    // emptiness.
    model.box([DEPTH - 0.04, HEIGHT - 0.03, LENGTH - 0.04], shaded(GREEN, 0.6));
    for (const side of [-1, 1]) {
      drawFace(model, 240, [side, 0, 0], (along, up) => [(side * DEPTH) / 2, up * HEIGHT, along * LENGTH]);
      drawFace(model, 90, [0, 0, side], (along, up) => [along * DEPTH, up * HEIGHT, (side * LENGTH) / 2]);
    }
    // On top, the upward share is shifted by 0.5 to run across the depth.
    drawFace(model, 150, [0, 1, 0], (along, up) => [(up - 0.5) * DEPTH, HEIGHT, along * LENGTH]);
  });
}

/** `placeOf` maps positions on the face to points: -0.5 to 0.5 along it, and 0 to 1 upwards. */
function drawFace(
  model: Model,
  leaves: number,
  out: Point,
  placeOf: (along: number, up: number) => Point,
): void {
  for (let leaf = 0; leaf < leaves; leaf++) {
    // Multiples of the golden ratio's fraction spread the leaves without visible rows: -0.5,
    // 0.118, -0.264 and so on, while the height rises evenly.
    const place = placeOf(((leaf * 0.618034) % 1) - 0.5, (leaf + 0.5) / leaves);
    addLeaf(model, place, out, 0.07 + 0.03 * model.random(), shaded(GREEN, 0.84 + 0.36 * model.random()));
  }
}
