/*
 * Draws a farm gateway inside atPersonScale, with posts and beam first, then a hanging board, two
 * leaves and two lit lanterns. The leaf and board helpers draw around their own origin, so the
 * placement around them decides where they end up.
 */
import { atPersonScale } from '../../kit/farm.ts';
import { GOLD, material, STONE, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const POLE = material('#a8703f');

/** Two stone posts, a beam with a lantern, and open gates. */
export default function farmGate(model: Model): void {
  atPersonScale(model, 7.9, () => {
    for (const x of [-2.2, 2.2]) {
      model.box([0.55, 1.5, 0.55], STONE, { x });
      model.box([0.7, 0.14, 0.7], WHITE, { x, y: 1.5 });
      model.bar([x, 1.6, 0], [x, 3.1, 0], 0.12, POLE, 7);
      model.bar([x, 2.4, 0], [x * 0.7, 3, 0], 0.08, POLE, 6);
    }
    model.bar([-2.7, 3.1, 0], [2.7, 3.1, 0], 0.14, shaded(POLE, 1.15), 8);
    drawBoard(model);
    // A leaf reaches from its hinge at x 0 towards positive x, so the right one needs the extra
    // half turn to point back to the middle. Both then swing to the same side.
    for (const side of [-1, 1])
      model.at({ x: side * 1.9, turn: side * 0.95 + (side > 0 ? Math.PI : 0) }, () => drawLeaf(model));
    const lantern = material('#ffe9c0', { glow: '#ffc060', strength: 2.6 });
    for (const x of [-1.45, 1.45]) {
      model.box([0.2, 0.28, 0.2], lantern, { x, y: 2.6 });
      model.light(7, { x, y: 2.4, z: 0.4 }, '#ffb25a', 1);
    }
  });
}

function drawLeaf(model: Model): void {
  for (const y of [0.2, 0.55, 0.9]) model.box([1.5, 0.12, 0.07], WHITE, { x: 0.75, y });
  for (const x of [0.06, 1.44]) model.box([0.12, 1, 0.09], WHITE, { x, y: 0.1 });
  model.bar([0.1, 0.2, 0.05], [1.4, 0.95, 0.05], 0.05, WHITE, 4);
}

function drawBoard(model: Model): void {
  const hill: FlatPoint[] = [
    [-0.8, 0],
    [0.8, 0],
    [0.8, 0.2],
    [0.3, 0.42],
    [-0.3, 0.3],
    [-0.8, 0.4],
  ];
  model.at({ y: 2.2 }, () => {
    for (const x of [-0.6, 0.6]) model.bar([x, 0.7, 0], [x, 0.95, 0], 0.03, POLE, 4);
    model.box([1.8, 0.86, 0.1], WHITE, { y: -0.05 });
    // Sky, sun and hill are 0.12, 0.15 and 0.16 thick, so each shows in front of the one before on
    // both faces.
    model.box([1.6, 0.7, 0.12], material('#7fd0ee'));
    model.slab(hill, 0.16, material('#4f9a3a'));
    model.at({ x: 0.3, y: 0.48, z: -0.075, tilt: Math.PI / 2 }, () =>
      model.cylinder(0.16, 0.15, GOLD, {}, 16),
    );
  });
}
