/*
 * Draws a tapering striped tower, a slide wound around it and a lantern room on top. HEIGHT sets
 * the tower, the base of the lantern room and the start of the slide, so these move together. The
 * slide's floor, rim, bulbs and riders all take their places from one helper that maps a share of
 * the way down to a point, which keeps them aligned.
 */
import { GILT, litPaint, rideGround, rider, stripedCone } from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { flag } from '../../kit/street.ts';

const PAINT = [litPaint('#e8443a', 1), litPaint('#fff6e2', 0.8)];
const SLIDE = litPaint('#ffc83a', 1.2);
const RIM = litPaint('#ff9a2a', 1.1);
const BULB = material('#fff2c8', { glow: '#ff9a5a', strength: 3.2 });
const [HEIGHT, TURNS] = [23, 2.25];

/** A striped lighthouse with a slide around it. */
export default function spiralSlide(model: Model): void {
  rideGround(model, [15.2, 15.2], material('#d9c29a', { pattern: 'slab', size: 1.4 }), 7);
  for (let band = 0; band < 11; band++) {
    // A band's top radius equals the next one's bottom radius, so the wall runs smoothly from 3.4
    // to 2, the radius at which the gilt collar starts.
    const radius = (level: number) => 3.4 - 1.4 * (level / 11);
    model.cylinder(
      [radius(band), radius(band + 1)],
      HEIGHT / 11,
      cycle(PAINT, band),
      { y: 0.4 + (band * HEIGHT) / 11 },
      20,
    );
  }
  drawSlide(model);
  model.at({ y: HEIGHT + 0.4 }, () => {
    model.cylinder([2, 3], 0.9, GILT, {}, 16);
    for (const [x, , z] of ringOf(6, 2.3, 0)) model.cylinder(0.18, 3.4, WHITE, { x, y: 0.9, z }, 6);
    model.cylinder(1.5, 3.2, material('#ffe2ae', { glow: '#ffb24a', strength: 2.4 }), { y: 0.9 }, 12);
    stripedCone(model, [3.5, 3.8], PAINT, 12, { y: 4.5 });
    for (const [x, , z] of ringOf(10, 3.5, 0)) model.ball(0.32, BULB, { x, y: 4.1, z }, 1);
    flag(model, 3, '#2f86e0', { y: 8, scale: 1.2 });
  });
  for (const y of [6, 15]) model.light(11, { x: 5, y, z: 5 }, '#ffb07a', 1.3);
}

/** Winds down from the door at the top, wider with each turn. */
function drawSlide(model: Model): void {
  // `part` runs from 0 at the top to 1 at the bottom, and `out` is the distance from the inner
  // edge. The angle is counted back from the end, so the exit stays at an eighth of a turn when
  // TURNS changes. The inner radius grows from 2.2 to 3.7 and so stays outside the widening tower.
  const point = (part: number, out: number): Point => {
    const angle = Math.PI / 4 - (1 - part) * TURNS * 2 * Math.PI;
    const radius = 2.2 + 1.5 * part + out;
    return [radius * Math.sin(angle), 1 + (HEIGHT - 1.6) * (1 - part), radius * Math.cos(angle)];
  };
  const steps = 84;
  for (let step = 0; step < steps; step++) {
    const [from, to] = [step / steps, (step + 1) / steps];
    // Each piece covers about 9.6 degrees and starts at exactly the points where the last one
    // ended, so no seams open.
    model.quad(point(from, 0), point(from, 2.3), point(to, 2.3), point(to, 0), SLIDE);
    const rim = (part: number, up: number): Point => {
      const [x, y, z] = point(part, 2.3);
      return [x, y + up, z];
    };
    model.quad(rim(from, -0.4), rim(to, -0.4), rim(to, 0.75), rim(from, 0.75), RIM);
    if (step % 5 === 0)
      model.ball(0.27, BULB, { x: rim(from, 0)[0], y: rim(from, 0.9)[1], z: rim(from, 0)[2] }, 1);
  }
  for (const [index, part] of [0.235, 0.62, 0.965].entries()) {
    const [x, y, z] = point(part, 1.2);
    // Turning by the angle of the spot makes the rider face along the slide, downhill.
    model.at({ x, y, z, turn: Math.atan2(x, z) }, () => {
      model.cushion([2.4, 0.3, 1.6], litPaint('#2f86e0', 0.6), {}, 0.14);
      rider(model, index * 2, { y: 0.2, scale: 0.85 }, true);
    });
  }
}
