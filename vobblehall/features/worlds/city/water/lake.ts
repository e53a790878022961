import { withSky } from '../../../../map/light/evening.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';

type Surface = CanvasRenderingContext2D;

/** The middle of Lake Park. */
const MIDDLE = 11;
/** The lake is a little shorter along y. */
const SHORTER = 1.05;
const WATER = 3.1;
/** No further: the sidewalks around the park begin there. */
const SAND = 3.42;
const TREES = 3.8;

function fromMiddle(x: number, y: number) {
  return Math.hypot(x - MIDDLE, SHORTER * (y - MIDDLE));
}

export function isLake(x: number, y: number) {
  return fromMiddle(x, y) < WATER;
}

/** Whether a tree would stand in the lake or on its shore. */
export function isShore(x: number, y: number) {
  return fromMiddle(x, y) < TREES;
}

/** The plot of Lake Park that is drawn last: what is drawn with it lies over all the others, without a seam. */
export function isLastOfPark(x: number, y: number) {
  return x === MIDDLE + 3 && y === MIDDLE + 3;
}

/** Draws the whole lake, seen from the last plot of its park. */
export function drawLake(surface: Surface, sx: number, sy: number) {
  surface.save();
  surface.transform(TW / 2, TH / 2, -TW / 2, TH / 2, sx, sy);
  surface.translate(-3, -3);
  surface.scale(1, 1 / SHORTER);
  const water = lakeDepths(surface.createRadialGradient(0, 0, 0.6, 0, 0, WATER));
  for (const [radius, colour] of [
    [SAND, '#ecd9a4'],
    [WATER + 0.1, '#cdb883'],
    [WATER, water],
  ] as const) {
    surface.fillStyle = colour;
    surface.beginPath();
    surface.arc(0, 0, radius, 0, 2 * Math.PI);
    surface.fill();
  }
  drawLilies(surface);
  surface.restore();
}

/** Colours a gradient from the middle of a lake to its shore. */
export function lakeDepths(water: CanvasGradient) {
  for (const [at, colour, sky] of [
    [0, '#1f8fb4', '#7a78d0'],
    [0.55, '#2bafc6', '#e89cc0'],
    [0.88, '#5cd6cb', '#ffc4a8'],
    [1, '#a5efdb', '#a8e4dc'],
  ] as const)
    water.addColorStop(at, withSky(colour, sky));
  return water;
}

function drawLilies(surface: Surface) {
  for (let lily = 0; lily < 22; lily++) {
    const around = lily < 13 ? 0.6 + 0.07 * lily : 3.5 + 0.08 * lily;
    const away = 2.35 + 0.5 * Math.sin(7 * lily);
    const [x, y] = [away * Math.cos(around), away * Math.sin(around)];
    surface.fillStyle = lily % 3 ? '#4f9a45' : '#69b552';
    surface.beginPath();
    surface.arc(x, y, 0.07 + 0.015 * (lily % 3), 0.5, 6.1);
    surface.lineTo(x, y);
    surface.fill();
    if (lily % 4) continue;
    surface.fillStyle = '#ffd9e6';
    surface.beginPath();
    surface.arc(x, y, 0.035, 0, 2 * Math.PI);
    surface.fill();
  }
}
