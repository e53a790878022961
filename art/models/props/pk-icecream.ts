/*
 * Hands the kiosk a callback that fills a cone with scoops and adds a cherry and a stick.
 */
import { kiosk } from '../../kit/kiosk.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** With three scoops and a cherry in a huge cone. */
export default function iceCreamStall(model: Model): void {
  kiosk(model, material('#ffd0dc'), '#ff7fa0', () => {
    model.cylinder([1.1, 2.4], 3.6, material('#e0a050', { pattern: 'slab', size: 0.6 }), {}, 24);
    model.ring(2.3, 0.32, material('#e8b060'), { y: 3.6, tilt: Math.PI / 2 });
    // Three balls rest around the rim and the fourth sits on them. The cherry at 7.9 sinks
    // slightly into that one, whose top is at 7.65.
    for (const [x, y, z, color] of [
      [-1, 4.5, 0.7, '#ff9ab8'],
      [1, 4.5, 0.4, '#8fe0c0'],
      [0, 4.6, -1, '#8a5a3c'],
      [0, 6.1, 0, '#fff3d0'],
    ] as const) {
      model.ball(1.55, material(color, { gloss: 0.2 }), { x, y, z });
    }
    model.ball(0.55, material('#e0203a', { gloss: 0.8 }), { y: 7.9 });
    model.bar([1, 6, -1], [2.4, 8.8, -1.6], 0.26, material('#a8683a'), 8);
  });
}
