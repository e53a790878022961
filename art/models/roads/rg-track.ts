/*
 * Stacks one piece of railway from the gravel up, each layer starting slightly inside the one
 * below, so no gaps show.
 */
import { material, STEEL, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const GRAVEL = material('#a39a8c', { pattern: 'rough' });
const SLEEPER = material('#76583c', { pattern: 'plank', size: 0.3 });

/** One plot of railway along x. It overlaps its neighbours, to avoid seams. */
export default function track(model: Model): void {
  model.lot = 0;
  model.box([16.1, 0.14, 6.4], shaded(GRAVEL, 0.85));
  model.box([16.1, 0.3, 4.6], GRAVEL);
  for (let sleeper = 0; sleeper < 12; sleeper++) {
    // The spacing is 16 / 12, about 1.33, with half of it left at each end, so the rhythm
    // continues into the next plot.
    model.box([0.55, 0.16, 3.6], SLEEPER, { x: (sleeper - 5.5) * (16 / 12), y: 0.26 });
  }
  for (const z of [-1, 1]) {
    model.box([16.1, 0.26, 0.26], shaded(STEEL, 0.6), { y: 0.4, z });
    model.box([16.1, 0.06, 0.2], STEEL, { y: 0.66, z });
  }
}
