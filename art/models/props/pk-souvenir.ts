/*
 * Draws a kiosk and hands it a callback that adds the balloons, their strings and the box they
 * rise from.
 */
import { kiosk } from '../../kit/kiosk.ts';
import { cycle } from '../../kit/lists.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const COLORS = ['#e83f5a', '#ffb52e', '#2f9fd0', '#6fc04a', '#a85fd8', '#ff7fb0'];

/** With a huge bunch of balloons on its roof. */
export default function souvenirStall(model: Model): void {
  kiosk(model, material('#f2c04a'), '#8a5fd0', () => {
    for (let balloon = 0; balloon < 15; balloon++) {
      // The square root spreads the spiral evenly, and a longer reach lowers the balloon into a
      // dome: number 0 hangs at 6.1, number 14 at about 4.4.
      const [angle, reach] = [balloon * 2.4, 0.4 + Math.sqrt(balloon) * 0.62];
      const place = { x: reach * Math.cos(angle), y: 6.4 - reach * 0.75, z: reach * Math.sin(angle) };
      const color = cycle(COLORS, balloon);
      model.bar([0, 0, 0], [place.x, place.y - 0.9, place.z], 0.035, WHITE, 4);
      model.ball(0.95, material(color, { gloss: 0.7, glow: color, strength: 0.25 }), {
        ...place,
        scale: [1, 1.2, 1],
      });
    }
    model.box([1.6, 0.8, 1.6], material('#8a5fd0'));
  });
}
