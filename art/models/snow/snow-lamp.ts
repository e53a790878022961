/*
 * Stacks a post, a glowing lantern, a dark cap and a layer of snow on one axis, each placed by
 * height.
 */
import { DARK, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { SNOW, snowHeap } from '../../kit/snow.ts';

const LANTERN = material('#fff2d2', { glow: '#ffc878', strength: 3.4 });

/** A lantern on a curved arm, with snow on its roof. */
export default function snowLamp(model: Model): void {
  model.lot = 7;
  model.cylinder([0.4, 0.3], 1, DARK, {}, 10);
  model.cylinder([0.2, 0.15], 9, DARK, {}, 8);
  model.cylinder([0.5, 0.72], 1.4, LANTERN, { y: 9 }, 8);
  model.cylinder([0.95, 0.1], 0.7, DARK, { y: 10.4 }, 8);
  model.cylinder([0.9, 0.06], 0.8, SNOW, { y: 10.6 }, 10);
  snowHeap(model, 0.6, { x: 0.4, z: 0.4 });
  // The light sits below the lantern, which starts at y = 9, so it falls on the ground around the
  // post.
  model.light(13, { y: 7.6 }, '#ffbd68', 1.5);
}
