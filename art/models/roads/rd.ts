import type { View } from '../../catalogue.ts';
import { cycle } from '../../kit/lists.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const HALF_PLOT = 8;
/** Extends beyond the plot, to avoid seams between neighbouring pieces. */
const REACH = 8.4;
const PAVEMENT = 2.7;
/** In order of quarter turns to the left. */
const SIDES = ['S', 'E', 'N', 'W'];
const ASPHALT = material('#565962', { pattern: 'rough' });
const SLABS = material('#d3c8b4', { pattern: 'slab', size: 1.35 });
const KERB = material('#eee6d6');
const YELLOW = material('#f3c04a');
const WHITE = material('#f2efe6');

/** One plot of street. The view's part contains the sides where it continues. With all four, it is a crossing. */
export default function street(model: Model, { part }: View): void {
  model.lot = 0;
  model.quad(
    [-REACH, 0.01, REACH],
    [REACH, 0.01, REACH],
    [REACH, 0.01, -REACH],
    [-REACH, 0.01, -REACH],
    ASPHALT,
  );
  const edge = HALF_PLOT - PAVEMENT / 2 + 0.2;
  const isOpen = (side: number) => part.includes(cycle(SIDES, side));
  SIDES.forEach((_, side) => {
    model.at({ turn: (side * Math.PI) / 2 }, () => {
      if (!isOpen(side)) {
        model.box([2 * REACH, 0.2, PAVEMENT + 0.4], SLABS, { z: edge });
        const left = isOpen(side + 3) ? -REACH : PAVEMENT - HALF_PLOT;
        const right = isOpen(side + 1) ? REACH : HALF_PLOT - PAVEMENT;
        model.box([right - left, 0.22, 0.3], KERB, { x: (left + right) / 2, z: HALF_PLOT - PAVEMENT });
        return;
      }
      for (const x of [-edge, edge]) model.box([PAVEMENT + 0.4, 0.2, PAVEMENT + 0.4], SLABS, { x, z: edge });
      if (part.length === SIDES.length) drawZebra(model);
      else for (const z of [2, 6]) model.box([0.26, 0.03, 1.9], YELLOW, { y: 0.01, z });
    });
  });
}

function drawZebra(model: Model): void {
  for (let stripe = 0; stripe < 8; stripe++) {
    model.box([0.66, 0.03, 1.9], WHITE, { x: -4.5 + stripe * 1.286, y: 0.01, z: 6.9 });
  }
}
