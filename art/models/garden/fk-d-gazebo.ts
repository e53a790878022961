/*
 * Six posts on a ring set the plan, and one loop over them draws each post together with its roof
 * beam, its railing and its roses. The floor, the roof and the lantern are then centred on the
 * same axis. Floor and roofs have six sides to match the posts.
 */
import { inGarden } from '../../kit/furnish.ts';
import { ringOf } from '../../kit/glass.ts';
import { GOLD, material, STONE, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';

const ROOF = material('#c9503c', { pattern: 'tile', size: 0.16 });
const LIGHT = material('#fff2d2', { glow: '#ffcf80', strength: 3 });
const ROSE = material('#f2618c');
const CUSHION = material('#f6d9a0');

/** A white gazebo with roses on its posts, and a lantern under its roof. */
export default function gazebo(model: Model): void {
  inGarden(model, 1.8, () => {
    model.cylinder([1.02, 1], 0.12, STONE, {}, 6);
    model.cylinder(0.94, 0.03, WOOD, { y: 0.12 }, 6);
    const posts = ringOf(6, 0.86, 0);
    for (const [index, [x, , z]] of posts.entries()) {
      model.cylinder(0.05, 2.15, WHITE, { x, y: 0.14, z }, 10);
      // The remainder joins the last post back to the first, and it keeps the index within the six
      // points that the cast relies on.
      const [nextX, , nextZ] = posts[(index + 1) % 6] as Point;
      // Sides 0 and 5 both touch post 0, so leaving out their railings opens the gazebo around
      // that post. The beam above is still drawn on every side.
      const open = index === 0 || index === 5;
      if (!open) drawRailing(model, [x, 0.14, z], [nextX, 0.14, nextZ]);
      model.bar([x, 2.2, z], [nextX, 2.2, nextZ], 0.05, WHITE, 6);
      drawRoses(model, [x, 0.14, z]);
    }
    model.cylinder([1.2, 0.2], 0.72, ROOF, { y: 2.26 }, 6);
    // The upper cone starts 0.02 below the top of the lower one, so no gap shows.
    model.cylinder([0.24, 0.02], 0.26, ROOF, { y: 2.96 }, 6);
    model.ball(0.06, GOLD, { y: 3.25 }, 2);
    // The cord begins inside the lantern ball and ends inside the roof.
    model.bar([0, 1.9, 0], [0, 2.4, 0], 0.012, GOLD, 5);
    model.ball(0.12, LIGHT, { y: 1.84 });
    model.cylinder(0.26, 0.05, WHITE, { y: 0.62 }, 20);
    model.cylinder([0.16, 0.03], 0.48, WHITE, { y: 0.14 }, 12);
    for (const z of [-0.5, 0.5]) model.cushion([0.34, 0.34, 0.3], CUSHION, { x: -0.1, y: 0.14, z }, 0.06);
    model.light(26, { y: 1.6 }, '#ffc070', 1.3);
  });
}

function drawRailing(model: Model, from: Point, to: Point): void {
  // Gives the point a fraction of the way from one post to the next, raised by a height above the
  // floor.
  const point = (part: number, up: number): Point => [
    from[0] + (to[0] - from[0]) * part,
    from[1] + up,
    from[2] + (to[2] - from[2]) * part,
  ];
  for (const up of [0.1, 0.62]) model.bar(point(0, up), point(1, up), 0.026, WHITE, 6);
  // Counting from 1 to 7 skips both ends, where the posts already stand.
  for (let baluster = 1; baluster < 8; baluster++)
    model.bar(point(baluster / 8, 0.1), point(baluster / 8, 0.62), 0.014, WHITE, 5);
}

function drawRoses(model: Model, [x, y, z]: Point): void {
  const leaf = material('#4a9434', { pattern: 'leaf', size: 0.4 });
  const height = 0.9 + 1.1 * model.random();
  // The plant winds around the post about 4.4 times while it climbs. Steps 0, 4, 8 and so on are
  // roses, which makes 7 blossoms among 19 leaves.
  for (let step = 0; step < 26; step++) {
    const angle = step * 1.1;
    const place = {
      x: x + 0.09 * Math.cos(angle),
      y: y + (height * step) / 26,
      z: z + 0.09 * Math.sin(angle),
    };
    model.ball(step % 4 ? 0.06 : 0.05, step % 4 ? leaf : ROSE, place, step % 4 ? 0 : 1);
  }
}
