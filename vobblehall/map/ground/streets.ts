import { CN, isRoad } from '../../../records/plots.ts';
import { SPR } from '../pictures/sprites.ts';
import { tileAt } from '../plots/grid.ts';
import type { Surface } from '../shapes/paint.ts';
import { onPlot } from '../shapes/plot-shape.ts';
import { mkTex } from './textures.ts';

type Side = readonly [name: string, dx: number, dy: number];

const SIDES: readonly Side[] = [
  ['N', 0, -1],
  ['E', 1, 0],
  ['S', 0, 1],
  ['W', -1, 0],
];
/** The width of a sidewalk, in plots. */
const SIDEWALK = 0.17;
const CURB = 0.022;

/** Whether a player has built a road here. */
export function myRoad(x: number, y: number) {
  return tileAt(x, y)?.item === 'road';
}

export function roadLink(x: number, y: number) {
  return x >= 0 && y >= 0 && x < CN && y < CN && (isRoad(x, y) || myRoad(x, y));
}

/** Fills the current path, a plot's diamond, with a street that connects to its neighbours. */
export function drawStreet(
  surface: Surface,
  x: number,
  y: number,
  sx: number,
  sy: number,
  leadsOn: (x: number, y: number) => boolean = roadLink,
) {
  const open = SIDES.filter(([, dx, dy]) => leadsOn(x + dx, y + dy));
  if (!drawPicture(surface, open, sx, sy)) drawByHand(surface, open, sx, sy);
}

function drawPicture(surface: Surface, open: readonly Side[], sx: number, sy: number) {
  const sprite = SPR.ok && SPR.m.get(`rd_${open.map(([name]) => name).join('') || 'X'}`);
  const page = sprite && SPR.D[sprite.p];
  if (!page) return false;
  const { w, h, ax, ay } = sprite;
  surface.save();
  surface.clip();
  surface.imageSmoothingQuality = 'high';
  surface.drawImage(page, sprite.x, sprite.y, w, h, sx - ax / SPR.R, sy - ay / SPR.R, w / SPR.R, h / SPR.R);
  surface.restore();
  return true;
}

function drawByHand(surface: Surface, open: readonly Side[], sx: number, sy: number) {
  const { asph, pave } = mkTex();
  const paint = (colour: string | CanvasPattern, tracePath: () => void) => {
    onPlot(surface, sx, sy, tracePath);
    surface.fillStyle = colour;
    surface.fill();
  };
  surface.fillStyle = asph;
  surface.fill();
  paint('#eadfca', () => traceSidewalks(surface, open, SIDEWALK + CURB));
  paint(pave, () => traceSidewalks(surface, open, SIDEWALK));
  const traceMarks = open.length === 4 ? traceCrossing : traceCentreLine;
  paint(open.length === 4 ? '#ebe4d6' : '#f2b63a', () => {
    for (const side of open) traceMarks(surface, side);
  });
}

/** Along each closed side, and at the corners, where the sidewalks of neighbouring plots end. */
function traceSidewalks(surface: Surface, open: readonly Side[], width: number) {
  for (const side of SIDES) {
    const [, dx, dy] = side;
    const length = open.includes(side) ? width : 1;
    const across = (towards: number) => (towards > 0 ? 0.5 - width : -0.5);
    if (dx) surface.rect(across(dx), -0.5, width, length);
    else surface.rect(-0.5, across(dy), length, width);
  }
  surface.rect(0.5 - width, 0.5 - width, width, width);
}

function traceCrossing(surface: Surface, [, dx, dy]: Side) {
  for (let stripe = -0.29; stripe < 0.27; stripe += 0.068) {
    if (dx) surface.rect(dx > 0 ? 0.37 : -0.47, stripe, 0.1, 0.042);
    else surface.rect(stripe, dy > 0 ? 0.37 : -0.47, 0.042, 0.1);
  }
}

function traceCentreLine(surface: Surface, [, dx, dy]: Side) {
  for (const dash of [0.125, 0.375])
    if (dx) surface.rect(dx * dash - 0.065, -0.012, 0.13, 0.024);
    else surface.rect(-0.012, dy * dash - 0.065, 0.024, 0.13);
}
