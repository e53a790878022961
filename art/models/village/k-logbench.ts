/*
 * Draws a bench from a half trunk on two stumps, with a back rest, a separate stump and three
 * mushrooms. The trunk and back are flat outlines pushed out to a length and turned to lie along
 * x.
 */
import { atPersonScale } from '../../kit/farm.ts';
import { BARK, material, shaded } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';

const CUT = material('#e2b077', { pattern: 'plank', size: 0.2 });

/** Half a trunk on two stumps, with mushrooms. */
export default function logBench(model: Model): void {
  atPersonScale(model, 4, () => {
    for (const x of [-0.75, 0.75]) model.cylinder([0.26, 0.22], 0.42, BARK, { x }, 10);
    // The rounded side points down and sinks 0.06 into the stumps. Its flat top ends at 0.36 + 0.3
    // = 0.66, where the cut surface is laid.
    model.slab(
      [
        [-0.3, 0.3],
        [-0.2, 0.08],
        [0, 0],
        [0.2, 0.08],
        [0.3, 0.3],
      ],
      2.2,
      BARK,
      { y: 0.36, turn: Math.PI / 2 },
    );
    model.box([2.18, 0.03, 0.58], CUT, { y: 0.66 });
    // The 0.4 scale squeezes the outline into a thin back board.
    model.slab(
      [
        [-0.22, 0],
        [0.22, 0],
        [0.22, 0.3],
        [0, 0.4],
        [-0.22, 0.3],
      ],
      2.1,
      shaded(BARK, 1.2),
      { y: 0.85, z: -0.34, turn: Math.PI / 2, scale: [0.4, 1, 1] },
    );
    for (const x of [-0.8, 0.8]) model.bar([x, 0.5, -0.3], [x, 1.2, -0.36], 0.07, BARK, 6);
    model.cylinder([0.4, 0.36], 0.5, BARK, { x: 0.4, z: 1 }, 12);
    model.cylinder(0.34, 0.03, CUT, { x: 0.4, y: 0.5, z: 1 }, 12);
    drawMushroom(model, { x: -0.5, z: 0.7 });
    drawMushroom(model, { x: -0.75, z: 0.85, scale: 0.7 });
    drawMushroom(model, { x: 1.25, z: 0.4, scale: 0.8 });
  });
}

function drawMushroom(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder([0.07, 0.05], 0.2, material('#fff6e8'), {}, 8);
    model.ball(0.17, material('#e8402f'), { y: 0.22, scale: [1, 0.65, 1] }, 2);
    // At 0.1 from the middle the cap is about 0.31 high, so the dots sit half sunk in its surface.
    for (const angle of [0.3, 1.6, 2.9, 5])
      model.ball(
        0.035,
        material('#ffffff'),
        { x: 0.1 * Math.cos(angle), y: 0.31, z: 0.1 * Math.sin(angle) },
        0,
      );
  });
}
