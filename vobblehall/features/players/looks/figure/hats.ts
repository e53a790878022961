import { shade } from '../../../../map/light/colours.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { blob, fade, limb, oval } from './strokes.ts';

/** The origin is the middle of the brim. */
const HATS = new Map([
  ['hat_crown', drawCrown],
  ['hat_top', drawTopHat],
  ['hat_cowboy', drawCowboyHat],
  ['hat_cap', drawCap],
]);

export function v4Hat(surface: Surface, x: number, y: number, code: string | null | undefined) {
  const draw = HATS.get(code ?? '');
  if (!draw) return;
  surface.save();
  surface.translate(x, y - 15.2);
  draw(surface);
  surface.restore();
}

/** Returns a gradient for a round shape, lit from the left. */
function round(surface: Surface, radius: number, colour: string) {
  return fade(
    surface,
    [-radius, radius],
    [1.12, 1.04, 0.9, 0.7].map((light) => shade(colour, light)),
  );
}

function drawCrown(surface: Surface) {
  surface.fillStyle = round(surface, 2.7, '#f5c542');
  surface.beginPath();
  surface.moveTo(-2.4, 0.5);
  for (const [x, y] of [
    [-2.75, -2.9],
    [-1.4, -1.2],
    [0, -3.6],
    [1.4, -1.2],
    [2.75, -2.9],
    [2.4, 0.5],
  ] as const)
    surface.lineTo(x, y);
  surface.quadraticCurveTo(0, 1.2, -2.4, 0.5);
  surface.fill();
  for (const [x, y] of [
    [-2.75, -3],
    [0, -3.7],
    [2.75, -3],
  ] as const)
    oval(surface, shade('#fff3d0', 1), [x, y], [0.34, 0.3]);
  for (const [x, colour] of [
    [-1.4, '#3b82f6'],
    [0, '#e84142'],
    [1.4, '#3b82f6'],
  ] as const)
    oval(surface, shade(colour, 1), [x, -0.1 + 0.12 * (2 - Math.abs(x))], [0.36, 0.34]);
}

function drawTopHat(surface: Surface) {
  const felt = (radius: number) => round(surface, radius, '#2b2731');
  oval(surface, felt(3.5), [0, 0.3], [3.5, 0.75]);
  blob(
    surface,
    felt(2.2),
    [-2, 0.1],
    [
      [-2, -2],
      [-2.25, -4.3],
    ],
    [
      [0, -4.9],
      [2.25, -4.3],
    ],
    [
      [2, -2],
      [2, 0.1],
    ],
    [
      [0, 0.7],
      [-2, 0.1],
    ],
  );
  blob(
    surface,
    round(surface, 2.2, '#e84142'),
    [-2.03, -1.1],
    [
      [0, -0.6],
      [2.03, -1.1],
    ],
    [
      [2, -0.5],
      [2, 0.1],
    ],
    [
      [0, 0.65],
      [-2, 0.1],
    ],
    [
      [-2, -0.5],
      [-2.03, -1.1],
    ],
  );
  oval(surface, shade('#3d3845', 1), [0, -4.3], [2.2, 0.38]);
}

function drawCowboyHat(surface: Surface) {
  const leather = (radius: number) => round(surface, radius, '#9a6436');
  blob(
    surface,
    leather(4.5),
    [-4.5, -0.7],
    [
      [0, 0.9],
      [4.5, -0.7],
    ],
    [
      [3.4, 1.5],
      [0, 1.35],
    ],
    [
      [-3.4, 1.5],
      [-4.5, -0.7],
    ],
  );
  blob(
    surface,
    leather(2.3),
    [-2.2, 0.4],
    [
      [-2.1, -3.3],
      [-0.9, -3.2],
    ],
    [
      [0, -2.5],
      [0.9, -3.2],
    ],
    [
      [2.1, -3.3],
      [2.2, 0.4],
    ],
    [
      [0, 1],
      [-2.2, 0.4],
    ],
  );
  blob(
    surface,
    shade('#4a2d17', 1),
    [-2.2, -0.3],
    [
      [0, 0.3],
      [2.2, -0.3],
    ],
    [
      [2.2, 0],
      [2.2, 0.4],
    ],
    [
      [0, 1],
      [-2.2, 0.4],
    ],
    [
      [-2.2, 0],
      [-2.2, -0.3],
    ],
  );
}

function drawCap(surface: Surface) {
  const cloth = round(surface, 2.45, '#e84142');
  oval(surface, 'rgba(0,0,0,.22)', [0, 0.85], [2.2, 0.95]);
  oval(surface, round(surface, 2.9, '#bb2c2f'), [0, 0.55], [2.8, 0.85]);
  oval(surface, cloth, [0, 0.15], [2.45, 0.4]);
  oval(surface, cloth, [0, 0.2], [2.45, 2.4], Math.PI, 2 * Math.PI);
  limb(surface, shade('#c03033', 1), 0.14, [-0.9, 0], [-0.5, -1.6], [0, -2.1], [0.5, -1.6], [0.9, 0]);
  oval(surface, shade('#b92a2c', 1), [0, -2.2], [0.42, 0.2]);
}
