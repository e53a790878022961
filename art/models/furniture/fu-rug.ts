import { inRoom } from '../../kit/furnish.ts';
import { material, painted } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const RINGS = ['#f2e6c8', '#e2604a', '#f2a83b', '#f2e6c8', '#2f7f8c', '#e2604a'];

/** Concentric rings in sunset colours. */
export default function rug(model: Model): void {
  inRoom(model, () => {
    for (const [index, color] of RINGS.entries()) {
      const size = 2.46 - index * 0.38;
      model.cushion(
        [size, 0.02 + index * 0.005, size],
        painted(material(color, { pattern: 'rough' })),
        {},
        0.01,
      );
    }
    for (let tassel = 0; tassel < 25; tassel++) {
      const z = (tassel - 12) * 0.1;
      for (const x of [-1.27, 1.27]) model.box([0.09, 0.012, 0.03], material('#f2e6c8'), { x, z });
    }
  });
}
