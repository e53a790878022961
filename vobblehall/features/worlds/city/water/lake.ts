import { withSky } from '../../../../map/light/evening.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';

type Point = readonly [x: number, y: number];

/** The middle of Lake Park, and its extent to each side in plots. */
export const MIDDLE = 11;
const REACH = 3.45;

/** The distance of the shore from the middle in a direction, in plots. Forms three bays. */
function shoreAt(angle: number) {
  return (
    2.06 + 0.34 * Math.sin(2 * angle + 0.5) + 0.2 * Math.sin(3 * angle + 2.2) + 0.06 * Math.sin(7 * angle)
  );
}

/** The distance from the water, in plots. Negative on the lake. */
export function distanceToLake(x: number, y: number) {
  const dx = x - MIDDLE;
  const dy = y - MIDDLE;
  return Math.hypot(dx, dy) - shoreAt(Math.atan2(dy, dx));
}

export function isLake(x: number, y: number) {
  // A quick check first, as every frame asks for every visible plot.
  if (Math.abs(x - MIDDLE) > REACH || Math.abs(y - MIDDLE) > REACH) return false;
  return distanceToLake(x, y) < -0.4 && Math.hypot(x - MIDDLE - ISLAND[0], y - MIDDLE - ISLAND[1]) > 0.8;
}

/** In plots from the middle of the lake. */
export const ISLAND: Point = [-0.35, -0.25];
const ISLAND_SIZE = 0.52;
/** The distance of the path from the shore, in plots. */
const PATH_DISTANCE = 0.42;

/** Whether a plot of Lake Park is drawn last. The lake is drawn with it, above all others, so that it has no seams. */
export function isLastOfPark(x: number, y: number) {
  return x === MIDDLE + 3 && y === MIDDLE + 3;
}

/** Draws the whole lake with its paths. (sx, sy) is the middle of the last plot. */
export function drawLake(surface: Surface, sx: number, sy: number) {
  surface.save();
  surface.transform(TW / 2, TH / 2, -TW / 2, TH / 2, sx, sy);
  surface.translate(-3, -3);
  paintLake(surface);
  surface.restore();
}

/** Draws the lake from above, in plots from its middle. */
export function paintLake(surface: Surface) {
  surface.lineJoin = 'round';
  const water = lakeDepths(surface.createRadialGradient(0, 0, 0.4, 0, 0, 2.7));
  for (const [colour, width] of [
    ['#b79d6c', 0.3],
    ['#e6d3a4', 0.24],
  ] as const) {
    surface.strokeStyle = colour;
    surface.lineWidth = width;
    traceShore(surface, PATH_DISTANCE);
    for (const angle of [0, 0.5, 1, 1.5].map((half) => half * Math.PI)) {
      const from = shoreAt(angle) + PATH_DISTANCE;
      surface.moveTo(from * Math.cos(angle), from * Math.sin(angle));
      surface.lineTo(REACH * Math.cos(angle), REACH * Math.sin(angle));
    }
    surface.stroke();
  }
  for (const [beyond, colour] of [
    [0.2, '#5d9c3a'],
    [0.13, '#e8d5a0'],
    [0.05, '#c9b27c'],
    [0, water],
  ] as const) {
    surface.fillStyle = colour;
    traceShore(surface, beyond);
    surface.fill();
  }
  drawLilies(surface);
  drawIsland(surface);
}

function traceShore(surface: Surface, beyond: number) {
  surface.beginPath();
  for (let step = 0; step <= 90; step++) {
    const angle = (step / 45) * Math.PI;
    const reach = shoreAt(angle) + beyond;
    surface[step ? 'lineTo' : 'moveTo'](reach * Math.cos(angle), reach * Math.sin(angle));
  }
}

/** Adds the colours of water, from the middle of a lake to its shore. */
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

function drawIsland(surface: Surface) {
  const [x, y] = ISLAND;
  for (const [size, colour] of [
    [ISLAND_SIZE + 0.1, 'rgba(10,60,80,.25)'],
    [ISLAND_SIZE + 0.04, '#e2cf9a'],
    [ISLAND_SIZE - 0.04, '#6fb53f'],
  ] as const) {
    surface.fillStyle = colour;
    surface.beginPath();
    surface.arc(x, y, size, 0, 2 * Math.PI);
    surface.fill();
  }
  const end = -shoreAt(-Math.PI / 2) - 0.3;
  surface.fillStyle = 'rgba(10,50,70,.3)';
  surface.fillRect(x + 0.1, end, 0.1, y - end - 0.36);
  surface.fillStyle = '#b98d58';
  surface.fillRect(x - 0.11, end, 0.22, y - end - 0.36);
  surface.fillStyle = 'rgba(80,50,24,.4)';
  for (let plank = end; plank < y - 0.4; plank += 0.09) surface.fillRect(x - 0.11, plank, 0.22, 0.018);
}

function drawLilies(surface: Surface) {
  for (let lily = 0; lily < 26; lily++) {
    const around = lily < 14 ? 0.5 + 0.075 * lily : 3.4 + 0.08 * lily;
    const away = shoreAt(around) - 0.26 - 0.16 * (1 + Math.sin(7 * lily));
    const [x, y] = [away * Math.cos(around), away * Math.sin(around)];
    surface.fillStyle = lily % 3 ? '#4f9a45' : '#69b552';
    surface.beginPath();
    surface.arc(x, y, 0.055 + 0.012 * (lily % 3), 0.5, 6.1);
    surface.lineTo(x, y);
    surface.fill();
    if (lily % 4) continue;
    surface.fillStyle = '#ffd9e6';
    surface.beginPath();
    surface.arc(x, y, 0.03, 0, 2 * Math.PI);
    surface.fill();
  }
}
