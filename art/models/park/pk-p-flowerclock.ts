/*
 * Plants a round flower bed that leans like a display, on a cream and lawn base. Blossoms, hour
 * stones and hub are drawn inside the tilted frame and share RADIUS, while the bushes and lights
 * stay upright outside it.
 */
import { GILT, litPaint } from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { CREAM, material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bush } from '../../kit/trees.ts';

const RADIUS = 10.4;
/** Colours of the flowers, from the rim to the middle. */
const RINGS = ['#ff4f7a', '#ffffff', '#ffc62e', '#ff8a3a', '#a770e8', '#ff9fc8'];

/** A flower bed as a clock face. The game draws the hands. */
export default function flowerClock(model: Model): void {
  const green = material('#4f9a34', { pattern: 'leaf' });
  model.cylinder([14.2, 13.6], 0.7, CREAM, {}, 56);
  model.cylinder(13.2, 0.2, material('#62b03e', { pattern: 'lawn', size: 1.3 }), { y: 0.6 }, 56);
  // Turning outside and tilting inside makes the face lean towards the diagonal rather than along
  // one axis.
  model.at({ y: 3.6, turn: Math.PI / 4 }, () =>
    model.at({ tilt: 0.32 }, () => {
      model.cylinder([RADIUS + 1.4, RADIUS + 0.6], 3, green, { y: -2.9 }, 56);
      model.cylinder(RADIUS + 0.7, 0.4, CREAM, {}, 56);
      model.cylinder(RADIUS, 0.3, green, { y: 0.2 }, 56);
      drawBlossoms(model);
      drawHours(model);
      model.cylinder(1, 1.4, GILT, { y: 0.5 }, 20);
    }),
  );
  for (const [x, , z] of ringOf(4, 12, 0, { turn: Math.PI / 4 }))
    if (x + z < 12) bush(model, { x, y: 0.6, z, scale: 1.3 });
  for (const [x, z] of [
    [7, 7],
    [10, -3],
    [-3, 10],
    [0, 0],
  ] as const)
    model.light(13, { x, y: 8, z }, '#ffe2b0', 1.5);
}

function drawBlossoms(model: Model): void {
  for (const [ring, color] of RINGS.entries()) {
    const reach = RADIUS - 0.9 - ring * 1.35;
    // A little more than 2 pi per unit of radius keeps blossoms about one unit apart: the outer
    // ring of 9.5 gets 61, the inner one of 2.75 gets 18.
    const count = Math.round(reach * 6.4);
    for (const row of [0, 0.62])
      for (const [x, , z] of ringOf(count, reach - row, 0, { turn: row }))
        model.ball(0.4, material(color), { x, y: 0.62, z }, 1);
  }
}

/** Twelve stones. Those of the quarter hours are larger. */
function drawHours(model: Model): void {
  for (const [hour, [x, , z]] of ringOf(12, RADIUS - 1.6, 0).entries()) {
    // Hours 0, 3, 6 and 9 give a remainder of zero. The list of three paints below repeats at the
    // same pace, so these stones also glow.
    const size = hour % 3 ? 1.1 : 1.9;
    model.cylinder(
      size * 0.62,
      0.9,
      cycle([litPaint('#fff2c8', 1), WHITE, WHITE], hour),
      { x, y: 0.4, z },
      16,
    );
  }
}
