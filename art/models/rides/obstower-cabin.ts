/*
 * Builds the cabin's shell as five stacked bands, from the roof at height 7 down to the floor at
 * -0.2, and adds a ring of lights. Each band is a profile of radius and height points that starts
 * where the band above it ends, so moving a joint means changing both bands or a gap opens.
 */
import type { View } from '../../catalogue.ts';
import { GILT, litPaint } from '../../kit/funfair.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';
import { aroundMast, lightsAround } from './mast.ts';
import { MAST, PEARL_LIGHT } from './obstower.ts';

const SHELL = litPaint('#f7f5ee', 1.5);
const RED = litPaint('#e2503c', 0.9);
const POST = litPaint('#f7f5ee', 0.6);

/** A ring of windows around the mast. */
export default function skyTowerCabin(model: Model, view: View): void {
  model.lot = 0;
  const panes = [1, 2, 3].map((tone) =>
    material('#6fb2d2', { gloss: 0.9, glow: '#ffc46a', strength: 1.5 + 0.3 * tone }),
  );
  towardsTheViewer(model, 2.4, () => {
    aroundMast(
      model,
      MAST,
      [
        [MAST + 0.3, 7],
        [4.4, 6.6],
        [7.4, 5.4],
      ],
      SHELL,
    );
    aroundMast(
      model,
      MAST,
      [
        [7.4, 5.4],
        [8, 4.9],
      ],
      GILT,
    );
    // Every fourth step is a post and the others take pane `step % 3`: steps 0 to 4 give post,
    // pane 1, pane 2, pane 0, post.
    aroundMast(
      model,
      MAST,
      [
        [8, 4.9],
        [8.2, 2.4],
      ],
      (step) => (step % 4 === 0 ? POST : (panes[step % 3] ?? POST)),
    );
    aroundMast(
      model,
      MAST,
      [
        [8.2, 2.4],
        [8, 1.5],
      ],
      RED,
    );
    aroundMast(
      model,
      MAST,
      [
        [8, 1.5],
        [6.4, 0.3],
        [3.4, -0.2],
      ],
      SHELL,
    );
    lightsAround(model, [28, 7.7, 5.6], MAST, PEARL_LIGHT, view);
  });
}
