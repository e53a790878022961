import { TH, TW } from '../plots/grid.ts';
import { hsh } from '../plots/hash.ts';
import { type Surface, spot } from './paint.ts';
import { onPlot } from './plot-shape.ts';

/** The direction from the middle of a plot to one of its sides. */
export type Arm = readonly [dx: number, dy: number];

const STRAIGHT: readonly Arm[] = [
  [0, 1],
  [0, -1],
];
/** Half the width of a path, and the width of its edging, in plots. */
const HALF = 0.135;
const EDGING = 0.03;
const SLAB = HALF / 1.5;
const SLABS = ['#e6cfa0', '#dcc08c', '#efdcb4', '#d2b580'];

/** Draws stone slabs from the middle of a plot to these sides, and flowers in the corners. */
export function drawFootpath(surface: Surface, sx: number, sy: number, arms: readonly Arm[], seed = 1) {
  const sides = arms.length ? arms : STRAIGHT;
  const tracePath = (half: number) => {
    surface.rect(-half, -half, 2 * half, 2 * half);
    for (const [dx, dy] of sides)
      surface.rect(
        dx > 0 ? 0 : dx ? -0.5 : -half,
        dy > 0 ? 0 : dy ? -0.5 : -half,
        dx ? 0.5 : 2 * half,
        dy ? 0.5 : 2 * half,
      );
  };
  for (const [colour, half] of [
    ['#94794c', HALF + EDGING],
    ['#b0945f', HALF],
  ] as const) {
    onPlot(surface, sx, sy, () => tracePath(half));
    surface.fillStyle = colour;
    surface.fill();
  }
  for (const [shade, colour] of SLABS.entries()) {
    onPlot(surface, sx, sy, () => traceSlabs(surface, sides, (u, v) => hsh(seed + u, 7 + v) % 4 === shade));
    surface.fillStyle = colour;
    surface.fill();
  }
  drawFlowers(surface, sx, sy, seed);
}

function traceSlabs(surface: Surface, sides: readonly Arm[], isWanted: (u: number, v: number) => boolean) {
  const reach = Math.ceil(0.5 / SLAB);
  for (let u = -reach; u <= reach; u++)
    for (let v = -reach; v <= reach; v++) {
      const isInside = Math.abs(u) < 2 && Math.abs(v) < 2;
      const isOnWay = sides.some(([dx, dy]) =>
        dx ? u * dx > 1 && Math.abs(v) < 2 : v * dy > 1 && Math.abs(u) < 2,
      );
      if ((!isInside && !isOnWay) || !isWanted(u, v)) continue;
      const [left, top] = [u, v].map((at) => Math.max(-0.5, (at - 0.5) * SLAB + 0.008)) as [number, number];
      const [right, bottom] = [u, v].map((at) => Math.min(0.5, (at + 0.5) * SLAB - 0.008)) as [
        number,
        number,
      ];
      if (right > left && bottom > top) surface.rect(left, top, right - left, bottom - top);
    }
}

function drawFlowers(surface: Surface, sx: number, sy: number, seed: number) {
  for (let corner = 0; corner < 4; corner++) {
    if (hsh(seed + corner, 3) % 3 === 0) continue;
    const [u, v] = [corner % 2 ? 0.34 : -0.34, corner > 1 ? 0.34 : -0.34];
    const [x, y] = [sx + ((u - v) * TW) / 2, sy + ((u + v) * TH) / 2];
    spot(surface, 'rgba(20,60,20,.2)', x + 0.8, y + 0.8, 4, 2);
    for (const [dx, dy, size] of [
      [-1.6, 0, 2.1],
      [1.7, -0.2, 2],
      [0, -1.5, 2.3],
    ] as const)
      spot(surface, dx ? '#3f8f3a' : '#57a845', x + dx, y + dy, size);
    const blossom = corner % 2 ? '#ff7aa8' : '#ffd84d';
    for (const [dx, dy] of [
      [-1.4, -0.8],
      [0.4, -2.6],
      [1.9, -0.9],
    ] as const)
      spot(surface, blossom, x + dx, y + dy, 0.8);
  }
}
