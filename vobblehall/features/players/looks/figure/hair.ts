import { area, type Surface } from '../../../../map/shapes/paint.ts';
import type { Body } from './body.ts';
import { blob, fade, oval } from './strokes.ts';

type Grown = Partial<Record<Body['hairStyle'], (surface: Surface, body: Body) => void>>;

/** The origin is the middle of the head. */
export const HAIR: Grown = {
  Short: drawCap,
  Long(surface, body) {
    drawCap(surface, body);
    for (const side of [-1, 1])
      blob(
        surface,
        body.hair(side > 0 ? 0.82 : 1),
        [1.5 * side, -1.5],
        [
          [2.1 * side, 0],
          [1.85 * side, 2.9],
        ],
        [
          [2.9 * side, 3.1],
          [2.65 * side, 0.5],
        ],
        [
          [2.6 * side, -1.6],
          [1.5 * side, -1.5],
        ],
      );
  },
  Spiky(surface, body) {
    for (const spike of [-2, 2, -1, 1, 0])
      area(
        surface,
        body.hair(1 - 0.07 * spike),
        [0.95 * spike - 0.85, -1.3],
        [1.35 * spike, -4.5 + 0.5 * Math.abs(spike)],
        [0.95 * spike + 0.85, -1.3],
      );
    drawCap(surface, body);
  },
  Bun(surface, body) {
    drawCap(surface, body);
  },
  Afro(surface, body) {
    const { hair } = body;
    for (let curl = 0; curl < 9; curl++) {
      const angle = Math.PI * (1.02 + curl * 0.12);
      oval(
        surface,
        hair(1.06 - 0.03 * curl),
        [2.1 * Math.cos(angle), 2 * Math.sin(angle) - 0.1],
        [0.75, 0.7],
      );
    }
  },
  Mohawk(surface, { hair }) {
    for (const [x, height] of [
      [0.55, 3.6],
      [-0.5, 3.7],
      [0.02, 4.5],
    ] as const)
      blob(
        surface,
        hair(1 - 0.12 * x),
        [x - 0.62, -1.5],
        [
          [x - 0.5, -height],
          [x * 1.5, -height - 0.2],
        ],
        [
          [x + 0.7, -height + 0.6],
          [x + 0.62, -1.5],
        ],
      );
  },
};

/** The part of the hair that is visible behind the head. */
export const HAIR_BEHIND: Grown = {
  Long: (surface, { hair }) => oval(surface, hair(0.66), [0, 0.7], [2.6, 2.9]),
  Bun(surface, { hair }) {
    oval(surface, hair(0.95), [0.1, -3], [1.35, 1.2]);
    oval(surface, hair(1.25), [-0.3, -3.4], [0.5, 0.3]);
  },
  Afro(surface, { hair }) {
    const light = surface.createRadialGradient(-1.2, -2.4, 0.4, 0, -0.8, 3.8);
    light.addColorStop(0, hair(1.3));
    light.addColorStop(0.5, hair(1));
    light.addColorStop(1, hair(0.7));
    for (let curl = 0; curl < 13; curl++) {
      const angle = 0.9 * Math.PI + curl * 0.1 * Math.PI;
      oval(surface, light, [2.7 * Math.cos(angle), 2.3 * Math.sin(angle) - 0.7], [0.95, 0.9]);
    }
    oval(surface, light, [0, -0.8], [2.9, 2.5]);
  },
};

function drawCap(surface: Surface, { hair }: Body) {
  blob(
    surface,
    fade(surface, [-2.4, 2.4], [hair(1.12), hair(1), hair(0.78)]),
    [-2.32, 0.1],
    [
      [-2.6, -2.75],
      [0, -2.85],
    ],
    [
      [2.6, -2.75],
      [2.32, 0.1],
    ],
    [
      [2, -0.9],
      [1.2, -1.35],
    ],
    [
      [-0.2, -0.95],
      [-0.9, -1.5],
    ],
    [
      [-1.9, -1],
      [-2.32, 0.1],
    ],
  );
  surface.globalAlpha = 0.5;
  blob(
    surface,
    hair(1.5),
    [-1.7, -1.6],
    [
      [-1, -2.6],
      [0.2, -2.5],
    ],
    [
      [-0.9, -2.2],
      [-1.7, -1.6],
    ],
  );
  surface.globalAlpha = 1;
}
