/*
 * Builds an information stand from two groups, each with its own centre. The desk, posts and cone
 * roof share the centre x and z -1.4, and the map board stands at x and z 3.6, turned by 45
 * degrees. Coordinates inside each model.at are local, while the planter and the last light use
 * those of the whole model.
 */
import { planter } from '../../kit/garden.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const BLUE = material('#2f7fd0', { gloss: 0.3 });
const PINS = ['#e83f5a', '#ffb52e', '#2f9fd0', '#8a5fd0'];

/** A large map, and a round desk under a blue roof. */
export default function information(model: Model): void {
  model.cylinder([3.4, 3.2], 2, WHITE, { x: -1.4, z: -1.4 }, 24);
  model.cylinder(3.7, 0.3, BLUE, { x: -1.4, y: 2, z: -1.4 }, 24);
  model.at({ x: -1.4, z: -1.4 }, () => {
    for (const [x, , z] of ringOf(6, 3, 0)) model.cylinder(0.16, 5.4, WHITE, { x, z }, 8);
    model.cylinder(2.4, 2.8, material('#ffe2ae', { glow: '#ffbe62', strength: 1.6 }), { y: 2.2 }, 24);
    // The roof starts at 5.3 and the posts are 5.4 high, so they end inside it and leave no gap.
    model.cylinder([4.6, 0.6], 2.6, BLUE, { y: 5.3 }, 24);
    model.ball(0.9, WHITE, { y: 9.9 });
    model.cylinder([0.65, 0.5], 1.6, WHITE, { y: 7.2 }, 16);
  });
  model.at({ x: 3.6, z: 3.6, turn: Math.PI / 4 }, () => {
    for (const x of [-2.6, 2.6]) model.box([0.4, 4.8, 0.4], WOOD, { x });
    model.box([5.4, 3.2, 0.3], material('#9fd67a', { glow: '#d8f0a0', strength: 0.5 }), { y: 1.4 });
    model.box([5, 0.5, 0.36], material('#f2e4c0'), { y: 2.6, roll: 0.2 });
    model.box([0.5, 2.8, 0.36], material('#f2e4c0'), { x: 0.7, y: 1.6 });
    // Pins stand 1.2 apart and alternate between two heights: x -1.9, -0.7, 0.5, 1.7 with y 2.2,
    // 3.5, 2.2, 3.5.
    for (let pin = 0; pin < 4; pin++)
      model.ball(
        0.32,
        material(cycle(PINS, pin)),
        { x: -1.9 + pin * 1.2, y: 2.2 + (pin % 2) * 1.3, z: 0.25 },
        1,
      );
    model.box([6, 0.4, 1], BLUE, { y: 4.8 });
    model.light(7, { y: 3, z: 2.4 }, '#ffd08a', 1.2);
  });
  planter(model, { x: 5.6, z: -4, scale: 1.2 });
  model.light(8, { x: 2, y: 3, z: 2 }, '#ffc070', 1.1);
}
