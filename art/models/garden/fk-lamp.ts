/*
 * Turns a profile into the post, then sets a four-sided lantern on top and a light inside it. The
 * lantern's parts count their heights from 2.38, while the light uses the heights of the garden.
 */
import { inGarden } from '../../kit/furnish.ts';
import { DARK, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const PANE = material('#fff2d2', { glow: '#ffcf80', strength: 3 });

/** An old lantern on a fluted post. */
export default function gardenLamp(model: Model): void {
  inGarden(model, 1.7, () => {
    model.revolve(
      [
        [0.14, 0],
        [0.14, 0.06],
        [0.07, 0.16],
        [0.05, 0.5],
        [0.07, 0.54],
        [0.035, 0.6],
        [0.03, 2.25],
        [0.07, 2.3],
        [0.03, 2.36],
      ],
      DARK,
      {},
      12,
    );
    for (const z of [-1, 1]) model.bar([0, 2.1, 0], [0, 2.1, z * 0.16], 0.014, DARK, 6);
    // The frame bars stand on the axes of this placement, so an eighth of a turn makes the panes,
    // not the corners, face forwards.
    model.at({ y: 2.38, turn: Math.PI / 4 }, () => {
      model.cylinder([0.13, 0.2], 0.34, PANE, {}, 4);
      for (let corner = 0; corner < 4; corner++) {
        const angle = (corner * Math.PI) / 2;
        const [x, z] = [Math.sin(angle), Math.cos(angle)];
        model.bar([0.135 * x, 0, 0.135 * z], [0.205 * x, 0.34, 0.205 * z], 0.014, DARK, 5);
      }
      model.cylinder([0.26, 0.06], 0.16, DARK, { y: 0.34 }, 4);
      model.ball(0.04, DARK, { y: 0.53 }, 1);
    });
    model.light(28, { y: 2.4 }, '#ffbd68', 1.3);
  });
}
