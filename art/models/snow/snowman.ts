/*
 * Stacks three overlapping snowballs and dresses them with scarf, nose, eyes, buttons, hat and
 * arms. The figure faces +z inside a group turned by 45 degrees, and the heap beside it lies
 * outside that turn.
 */
import { BLACK, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { SNOW, snowHeap } from '../../kit/snow.ts';

const SCARF = material('#e0392c');
const CARROT = material('#ff8a2f');

/** A snowman as tall as a person. */
export default function snowman(model: Model): void {
  model.lot = 3.5;
  model.at({ turn: Math.PI / 4 }, () => {
    // Reaches from -0.4 to 3.4, so it sinks into the ground and overlaps the next ball, which
    // starts at 2.6.
    model.ball(1.9, SNOW, { y: 1.5 }, 3);
    model.ball(1.4, SNOW, { y: 4 }, 3);
    model.ball(1, SNOW, { y: 6 }, 3);
    model.ring(1, 0.26, SCARF, { y: 5.1, tilt: Math.PI / 2 });
    model.box([0.5, 1.6, 0.26], SCARF, { x: 0.7, y: 3.6, z: 1.1 });
    model.bar([0, 5.9, 0.9], [0, 5.8, 2], [0.2, 0.03], CARROT);
    for (const x of [-0.36, 0.36]) model.ball(0.15, BLACK, { x, y: 6.3, z: 0.92 }, 1);
    for (const y of [3.5, 4.2]) model.ball(0.16, BLACK, { y, z: 1.38 }, 1);
    model.cylinder(1.15, 0.16, BLACK, { y: 6.7 }, 20);
    model.cylinder(0.75, 1.2, BLACK, { y: 6.8 }, 20);
    for (const side of [-1, 1])
      model.bar([side * 1.2, 4.3, 0], [side * 3, 5.4, 0.2], 0.13, material('#6b4327'));
  });
  snowHeap(model, 1, { x: -2, z: 1.6 });
}
