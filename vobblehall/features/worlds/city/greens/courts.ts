import { landTexture } from '../../../../map/ground/ground-tiles.ts';
import { mkTex } from '../../../../map/ground/textures.ts';
import { type Green, type Greens, single, type Thing } from './green.ts';
import { type Fill, fillOval, fillRect, sowFlowers } from './strokes.ts';

const CURB = '#f0e8d6';
const HEDGE = '#4f8f35';

const court: Green = {
  size: [3, 3],
  paint(fill) {
    fillRect(fill, mkTex().pave, 0, 0, 3, 3);
    for (const u of [0.12, 1.78])
      for (const v of [0.12, 1.78]) {
        fillLawn(fill, u, v, 1.1, 1.1);
        sowFlowers(fill, u + 0.4, v + 0.4, 0.3, 0.3);
      }
    fillOval(fill, mkTex().pave, 1.5, 1.5, 0.62);
  },
  things: [
    ['t_round', 0.35, 0.35, 0.7],
    ['t_bush', 1, 0.25, 0.8],
    ['t_round', 2.6, 0.35, 0.7],
    ['t_bush', 0.25, 1, 0.8],
    ['fountain', 1.5, 1.5],
    ['t_bush', 2.75, 1, 0.8],
    ['t_round', 0.35, 2.6, 0.7],
    ['t_bush', 1, 2.75, 0.8],
    ['t_round', 2.65, 2.65, 0.7],
  ],
};

const basin: Green = {
  size: [3, 2],
  paint(fill) {
    fillRect(fill, mkTex().pave, 0, 0, 3, 2);
    for (const v of [0.08, 1.5]) {
      fillLawn(fill, 0.1, v, 2.8, 0.42);
    }
    fillRect(fill, CURB, 0.3, 0.68, 2.4, 0.64);
    fillRect(fill, '#2f8fb4', 0.36, 0.74, 2.28, 0.52);
    fillRect(fill, '#49b4d3', 0.36, 0.82, 2.28, 0.44);
  },
  things: [0.29, 1.71].flatMap((v) =>
    [0.35, 0.92, 1.5, 2.08, 2.65].map((u): Thing => ['t_round', u, v, 0.62]),
  ),
};

const market: Green = {
  size: [2, 2],
  paint(fill) {
    fillRect(fill, mkTex().pave, 0, 0, 2, 2);
  },
  things: [
    ['d_planter', 0.5, 0.5, 0.9],
    ['d_foodcart', 1.5, 0.5, 0.95],
    ['d_foodcart', 0.5, 1.5, 0.95],
    ['d_bench', 1.5, 1.5],
  ],
};

const parterre: Green = {
  size: [2, 2],
  paint(fill) {
    fillRect(fill, mkTex().pave, 0, 0, 2, 2);
    for (const u of [0.1, 1.08])
      for (const v of [0.1, 1.08]) {
        fillRect(fill, HEDGE, u, v, 0.82, 0.82);
        fillRect(fill, landTexture(), u + 0.08, v + 0.08, 0.66, 0.66);
        sowFlowers(fill, u + 0.16, v + 0.16, 0.5, 0.5);
      }
  },
  things: [
    ['t_bush', 0.5, 0.5, 0.9],
    ['t_bush', 1.5, 0.5, 0.9],
    ['t_bush', 0.5, 1.5, 0.9],
    ['t_bush', 1.5, 1.5, 0.9],
  ],
};

const row: Green = {
  size: [2, 1],
  paint(fill) {
    fillRect(fill, mkTex().pave, 0, 0, 2, 1);
    fillLawn(fill, 0.08, 0.14, 1.84, 0.72);
    sowFlowers(fill, 0.18, 0.66, 1.64, 0.12);
  },
  things: [
    ['t_round', 0.35, 0.38, 0.7],
    ['t_round', 1, 0.38, 0.7],
    ['t_round', 1.65, 0.38, 0.7],
  ],
};

const bed: Green = {
  size: [1, 1],
  paint(fill) {
    fillRect(fill, mkTex().pave, 0, 0, 1, 1);
    fillLawn(fill, 0.1, 0.1, 0.8, 0.8);
    sowFlowers(fill, 0.2, 0.2, 0.6, 0.6);
  },
  things: [['t_round', 0.5, 0.5, 0.7]],
};

const corner: Green = {
  size: [1, 1],
  paint(fill) {
    fillRect(fill, mkTex().pave, 0, 0, 1, 1);
    fillLawn(fill, 0.06, 0.06, 0.88, 0.88);
  },
  things: [
    ['t_round', 0.32, 0.32, 0.7],
    ['t_bush', 0.68, 0.26, 0.8],
    ['t_bush', 0.26, 0.7, 0.8],
  ],
};

/** For the paved ground between towers. */
export const COURTS: Greens = {
  large: [
    [court, market],
    [basin, parterre],
  ],
  medium: [parterre, row],
  small: [bed, single(['d_bench', 0.5, 0.5])],
  lawns: [corner],
};

function fillLawn(fill: Fill, u: number, v: number, w: number, h: number) {
  fillRect(fill, CURB, u, v, w, h);
  fillRect(fill, landTexture(), u + 0.03, v + 0.03, w - 0.06, h - 0.06);
}
