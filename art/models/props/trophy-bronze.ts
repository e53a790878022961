/*
 * Stands a medal with three raised bars on the shared stage and lays a wreath around it. The
 * height that stage returns carries the whole group, so stage has to run first.
 */
import { cycle } from '../../kit/lists.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { stage } from './trophy.ts';

const BRONZE = material('#c9783c', { gloss: 0.8, glow: '#e8863a', strength: 0.28 });
const RELIEF = material('#f0a860', { gloss: 0.8, glow: '#ffb060', strength: 0.8 });

/** A medal in a laurel wreath. */
export default function bronzeTrophy(model: Model): void {
  const y = stage(model, '#ffc890');
  model.at({ y, turn: Math.PI / 4 }, () => {
    model.box([3.6, 0.8, 1.9], BRONZE);
    model.at({ y: 3.7 }, () => {
      model.at({ z: -0.35, tilt: Math.PI / 2 }, () => model.cylinder(2.2, 0.7, BRONZE, {}, 40));
      model.ring(2.15, 0.22, RELIEF);
      for (const x of [-0.75, 0, 0.75]) model.box([0.42, 2, 0.95], RELIEF, { x, y: -1 });
      for (let leaf = 0; leaf < 22; leaf++) {
        // Leaves come in mirrored pairs: 0 and 1 share the angle -1.25 and lie at x -0.95 and
        // 0.95, and each next pair climbs by 0.24 radians.
        const side = cycle([-1, 1], leaf);
        const angle = -1.25 + Math.floor(leaf / 2) * 0.24;
        const [x, up] = [side * 3 * Math.cos(angle), 3 * Math.sin(angle)];
        model.ball(0.62, BRONZE, { x, y: up, roll: side * (angle + 0.5), scale: [0.42, 1, 0.3] }, 1);
      }
    });
  });
}
