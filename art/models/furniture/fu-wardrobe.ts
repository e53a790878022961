/*
 * Builds a plank cabinet with two white doors, a mirror between them, a cornice and two boxes on
 * top. The front is towards positive x.
 */
import { inRoom } from '../../kit/furnish.ts';
import { GOLD, material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** White sliding doors with a mirror between them. */
export default function wardrobe(model: Model): void {
  inRoom(model, () => {
    model.box([0.6, 2, 1.6], material('#e6d6be', { pattern: 'plank', size: 0.2 }));
    for (const [z, isMirror] of [
      [-0.52, false],
      [0, true],
      [0.52, false],
    ] as const) {
      const paint = isMirror ? material('#a8d0e0', { gloss: 1 }) : WHITE;
      model.cushion([0.05, 1.84, 0.5], paint, { x: 0.3, y: 0.08, z }, 0.01);
      // Multiplying by 0.62 moves the handle from the door's middle at 0.52 to 0.322, near the
      // edge beside the mirror.
      if (!isMirror) model.box([0.03, 0.5, 0.03], GOLD, { x: 0.34, y: 0.8, z: z * 0.62 });
    }
    // A slanted streak of light, 0.006 in front of the mirror's surface at 0.325 so that it is not
    // hidden.
    model.quad(
      [0.331, 0.4, 0.1],
      [0.331, 0.4, -0.02],
      [0.331, 1.5, -0.18],
      [0.331, 1.5, -0.06],
      material('#e8f6fa', { gloss: 1 }),
    );
    model.box([0.64, 0.07, 1.66], WHITE, { y: 2 });
    for (const z of [-0.4, 0.25])
      model.cushion([0.4, 0.24, 0.46], material(z < 0 ? '#c9805a' : '#4f8f9c'), { y: 2.07, z }, 0.04);
  });
}
