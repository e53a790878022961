/*
 * A slatted bench and a lantern post are drawn in separate local frames, so either can be moved
 * without touching its inner coordinates. Slats run along z, and the seat faces positive x.
 */
import { inGarden } from '../../kit/furnish.ts';
import { DARK, material, shaded } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';

const SLAT = material('#c98545');
const LANTERN = material('#fff2d2', { glow: '#ffd28a', strength: 3 });

/** A bench of wrought iron and wood, with a lantern beside it. */
export default function bench(model: Model): void {
  inGarden(model, 1.6, () => {
    model.at({ z: 0.14 }, () => drawBench(model));
    model.at({ x: -0.2, z: -0.72 }, () => {
      model.cylinder([0.07, 0.05], 0.3, DARK, {}, 10);
      model.cylinder(0.025, 2.3, DARK, {}, 8);
      // The arm starts inside the post and curves over to 2.42, exactly the top of the lantern's
      // cap.
      tube(
        model,
        [
          [0, 2.2, 0],
          [0.06, 2.52, 0],
          [0.26, 2.55, 0],
          [0.3, 2.42, 0],
        ],
        0.022,
        DARK,
      );
      model.ball(0.14, LANTERN, { x: 0.3, y: 2.24 });
      model.cylinder([0.15, 0.03], 0.08, DARK, { x: 0.3, y: 2.34 }, 12);
      // The light sits about 0.155 from the lantern's centre, just outside its radius of 0.14, so
      // the ball does not enclose it.
      model.light(26, { x: 0.45, y: 2.2 }, '#ffbd68', 1.3);
    });
  });
}

function drawBench(model: Model): void {
  // One pass lays a seat slat further back and a back slat higher up, so both sets share the same
  // step in brightness, from 0.94 to 1.09.
  for (let slat = 0; slat < 4; slat++) {
    const wood = shaded(SLAT, 0.94 + 0.05 * slat);
    model.box([0.1, 0.035, 1.24], wood, { x: 0.2 - slat * 0.12, y: 0.42 });
    model.box([0.035, 0.1, 1.24], wood, { x: -0.24 - slat * 0.03, y: 0.5 + slat * 0.12, roll: 0.25 });
  }
  for (const z of [-0.58, 0.58]) {
    // The first curve is the front leg, which bends back into the armrest. The second is the rear
    // leg, which continues up behind the back slats.
    const curls: Point[][] = [
      [
        [0.26, 0, z],
        [0.18, 0.2, z],
        [0.24, 0.42, z],
        [0.3, 0.62, z],
        [0.1, 0.66, z],
        [-0.28, 0.62, z],
      ],
      [
        [-0.3, 0, z],
        [-0.2, 0.22, z],
        [-0.24, 0.5, z],
        [-0.36, 0.96, z],
      ],
    ];
    for (const curl of curls) tube(model, curl, 0.028, DARK);
    model.bar([0.22, 0.4, z], [-0.22, 0.4, z], 0.022, DARK);
  }
}
