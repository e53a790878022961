import { type Green, type Greens, single, type Thing } from './green.ts';
import { fillBeds, fillOval, fillRect, fillShore, sowFlowers } from './strokes.ts';

const GRAVEL = '#e4d5ab';
const MOWN = 'rgba(232,246,150,.24)';

const pond: Green = {
  size: [2, 2],
  paint(fill) {
    fillShore(fill, '#d8c98f', 0.9);
    fillShore(fill, '#2f8fb4', 0.82);
    fillShore(fill, '#45aecd', 0.72);
    fillOval(fill, 'rgba(255,255,255,.3)', 0.8, 0.75, 0.22, 0.03);
    fillOval(fill, 'rgba(255,255,255,.25)', 1.15, 1.1, 0.2, 0.03);
  },
  things: [
    ['t_round', 0.15, 0.15, 0.85],
    ['t_bush', 0.5, 0.12, 0.8],
    ['t_bush', 0.12, 0.5, 0.7],
    ['t_pine', 1.8, 0.15, 0.8],
    ['t_bush', 1.88, 0.5, 0.7],
    ['t_round', 0.15, 1.8, 0.75],
    ['t_bush', 1.75, 1.8, 0.9],
  ],
};

const park: Green = {
  size: [3, 3],
  paint(fill) {
    fillRect(fill, GRAVEL, 1.36, 0.05, 0.28, 2.9);
    fillRect(fill, GRAVEL, 0.05, 1.36, 2.9, 0.28);
    fillOval(fill, GRAVEL, 1.5, 1.5, 0.66);
    for (const u of [0.7, 2]) for (const v of [0.7, 2]) sowFlowers(fill, u, v, 0.3, 0.3);
  },
  things: [
    ['t_round', 0.45, 0.4],
    ['t_pine', 1, 0.3, 0.8],
    ['t_round', 2.3, 0.4, 0.9],
    ['t_bush', 2.8, 0.9],
    ['t_round', 0.35, 2.3, 0.85],
    ['t_bush', 0.9, 2.75],
    ['t_round', 2.6, 2.6],
    ['t_bush', 2.1, 2.8, 0.8],
    ['d_gazebo', 1.5, 1.5],
  ],
};

const allotments: Green = {
  size: [3, 2],
  paint(fill) {
    fillRect(fill, GRAVEL, 0.03, 0.94, 2.94, 0.12);
    for (const u of [0.97, 1.97]) fillRect(fill, GRAVEL, u, 0.05, 0.08, 1.9);
    for (const [place, u] of [0.1, 1.12, 2.12].entries())
      for (const [row, v] of [0.12, 1.14].entries()) fillBeds(fill, u, v, 0.78, 0.74, 2 * place + row);
  },
  things: [
    ['tree', 0.2, 0.2, 0.8],
    ['t_bush', 1.9, 0.15, 0.8],
    ['t_bush', 1.1, 1.9, 0.8],
    ['tree', 2.8, 1.15, 0.8],
  ],
};

const orchard: Green = {
  size: [3, 2],
  paint(fill) {
    for (const v of [0.16, 0.8, 1.44]) fillRect(fill, MOWN, 0.06, v, 2.88, 0.4);
  },
  things: [0.36, 1, 1.64].flatMap((v) => [0.3, 0.9, 1.5, 2.1, 2.7].map((u): Thing => ['tree', u, v, 0.66])),
};

const playground: Green = {
  size: [2, 2],
  paint(fill) {
    fillRect(fill, GRAVEL, 0.9, 0.42, 0.3, 0.16);
    fillRect(fill, GRAVEL, 1.4, 0.42, 0.16, 0.7);
    fillRect(fill, GRAVEL, 1.1, 0.42, 0.46, 0.16);
  },
  things: [
    ['t_round', 0.2, 1.7, 0.8],
    ['d_playground', 0.6, 0.6],
    ['t_round', 1.75, 0.25, 0.9],
    ['t_bush', 1.4, 0.2],
    ['d_bench', 1.5, 1.5, 0.8],
  ],
};

const pitch: Green = {
  size: [3, 2],
  paint(fill) {
    for (const u of [0.2, 1.06, 1.94]) fillRect(fill, MOWN, u, 0.2, 0.44, 1.6);
    const line = 'rgba(255,255,255,.85)';
    for (const v of [0.2, 1.77]) fillRect(fill, line, 0.2, v, 2.6, 0.03);
    for (const u of [0.2, 1.485, 2.77]) fillRect(fill, line, u, 0.2, 0.03, 1.6);
    for (const u of [0.2, 2.4]) {
      for (const v of [0.6, 1.37]) fillRect(fill, line, u, v, 0.4, 0.03);
      fillRect(fill, line, u === 0.2 ? 0.57 : 2.4, 0.6, 0.03, 0.8);
    }
  },
  things: [
    ['t_bush', 0.1, 0.08, 0.8],
    ['t_bush', 1.5, 0.06, 0.8],
    ['t_bush', 2.9, 0.1, 0.8],
    ['t_bush', 0.08, 1, 0.8],
    ['t_bush', 0.1, 1.92, 0.8],
  ],
};

const copse: Green = {
  size: [2, 2],
  things: [
    ['t_pine', 0.4, 0.35],
    ['t_round', 0.9, 0.3, 0.9],
    ['t_round', 0.35, 0.95],
    ['t_pine', 1.5, 0.4, 0.85],
    ['t_round', 1.05, 1, 1.05],
    ['t_pine', 0.6, 1.55, 0.9],
    ['t_bush', 1.65, 1],
    ['t_round', 1.6, 1.55, 0.85],
    ['t_bush', 1.1, 1.8],
  ],
};

const garden: Green = {
  size: [2, 1],
  paint(fill) {
    fillBeds(fill, 1.26, 0.22, 0.62, 0.64, 3);
    sowFlowers(fill, 0.1, 0.74, 0.8, 0.16);
  },
  things: [
    ['tree', 0.4, 0.4, 0.9],
    ['t_bush', 1.9, 0.1, 0.8],
    ['t_bush', 1.05, 0.2, 0.8],
  ],
};

const grove: Green = {
  size: [2, 1],
  things: [
    ['t_round', 0.3, 0.35, 0.95],
    ['t_pine', 0.75, 0.3, 0.8],
    ['t_round', 0.95, 0.65, 0.75],
    ['t_bush', 1.35, 0.4],
    ['flowers_tree', 1.6, 0.55, 0.8],
  ],
};

const lawn: Green = {
  size: [2, 1],
  paint(fill) {
    for (const u of [0.2, 0.76, 1.32]) fillRect(fill, MOWN, u, 0.2, 0.28, 0.72);
  },
  things: [
    ['t_bush', 0.12, 0.2, 0.8],
    ['t_bush', 0.1, 0.5, 0.7],
    ['t_round', 1.75, 0.25, 0.85],
  ],
};

const beds: Green = {
  size: [1, 1],
  paint(fill) {
    fillBeds(fill, 0.12, 0.2, 0.5, 0.68, 1);
    sowFlowers(fill, 0.72, 0.22, 0.16, 0.64);
  },
  things: [['t_bush', 0.85, 0.1, 0.8]],
};

/** For the land behind houses and shops. */
export const GARDENS: Greens = {
  large: [
    [park, allotments, pond],
    [orchard, pitch, playground],
  ],
  medium: [copse, garden, grove, lawn],
  small: [
    beds,
    single(['flowers_tree', 0.5, 0.5]),
    single(['t_round', 0.35, 0.3, 0.9], ['t_pine', 0.75, 0.4, 0.75], ['t_round', 0.55, 0.75, 0.75]),
    single(['flowers', 0.5, 0.55, 0.9]),
    single(['t_round', 0.3, 0.3, 0.95], ['t_bush', 0.65, 0.25], ['t_bush', 0.25, 0.7, 0.8]),
  ],
  lawns: [
    single(['t_bush', 0.25, 0.3, 0.9], ['t_bush', 0.5, 0.2, 0.7]),
    single(['t_round', 0.3, 0.3, 0.8], ['t_bush', 0.65, 0.25, 0.8]),
    single(),
  ],
};
