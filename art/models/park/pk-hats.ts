/*
 * Builds a round stall from stacked cylinders and covers it with a revolved top hat instead of a
 * roof. Four party hats stand on the counter between the glowing core and the brim, and lights are
 * set around the stall and higher up on three sides.
 */
import { star } from '../../kit/emblems.ts';
import { stripedCone } from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { GOLD, material, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';

const SILK = material('#4a2f7f', { gloss: 0.5, glow: '#5a38a8', strength: 0.3 });
const BAND = material('#f0455f', { glow: '#ff4f6a', strength: 0.4 });

/** A stall with a huge hat as its roof, and smaller ones below the brim. */
export default function hatStall(model: Model): void {
  model.cylinder(4, 0.4, WHITE, {}, 32);
  model.cylinder(3.5, 1.9, material('#f5c04a'), { y: 0.3 }, 32);
  model.cylinder(3.9, 0.25, WHITE, { y: 2.1 }, 32);
  // Reaches 5.3, a little into the hat placed at 5.1, so no gap shows.
  model.cylinder(2.9, 3, material('#ffe2ae', { glow: '#ffbe62', strength: 1.8 }), { y: 2.3 }, 24);
  drawTopHat(model, { y: 5.1 });
  const colors = ['#e8413c', '#2f9fd0', '#6fc04a', '#ffb52e'];
  // The counter top is at 2.1 + 0.25 = 2.35, where the hats stand.
  for (const [hat, [x, , z]] of ringOf(4, 3.5, 0, { columns: 2 }).entries())
    drawPartyHat(model, cycle(colors, hat), { x, y: 2.35, z });
  for (const [x, y, z] of ringOf(4, 5.6, 3)) model.light(6, { x, y, z }, '#ffb85a', 1.1);
  for (const [x, z] of [
    [4.5, 4.5],
    [6, -1],
    [-1, 6],
  ] as const)
    model.light(9, { x, y: 9, z }, '#ffd9a0', 1.5);
}

function drawTopHat(model: Model, place: Placement): void {
  model.at(place, () => {
    // Pairs are radius and height: out along the underside to the brim's edge, back in to the
    // crown, up, and almost to the axis to close the top.
    model.revolve(
      [
        [0.1, -0.1],
        [4.2, 0],
        [5.5, 0.7],
        [5.6, 0.9],
        [4.2, 0.35],
        [2.9, 0.3],
        [2.75, 3],
        [3.3, 6],
        [3.1, 6.25],
        [0.01, 6.3],
      ],
      SILK,
      {},
      48,
    );
    // Tapers with the crown, staying just outside the silk: 2.95 against about 2.89 at its foot.
    model.cylinder([2.95, 2.82], 1.3, BAND, { y: 0.5 }, 48);
    model.at({ y: 1.2, turn: Math.PI / 4 }, () => star(model, 1.15, GOLD, { z: 3 }, 0.3));
  });
}

function drawPartyHat(model: Model, color: string, place: Placement): void {
  stripedCone(model, [0.7, 1.7], [material(color), WHITE], 8, place, 0.05);
}
