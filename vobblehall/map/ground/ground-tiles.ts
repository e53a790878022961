import { blockOf, DT, isRoad } from '../../../records/plots.ts';
import { slot } from '../../core/slot.ts';
import { CUR } from '../light/light.ts';
import { isPlaza, tileAt } from '../plots/grid.ts';
import { hsh } from '../plots/hash.ts';
import { type Arm, drawFootpath } from '../shapes/footpath.ts';
import type { Surface } from '../shapes/paint.ts';
import { diamond } from '../shapes/plot-shape.ts';
import { grassTile } from './grass.ts';
import { drawStreet, myRoad, roadLink } from './streets.ts';
import { mkTex } from './textures.ts';

/**
 * Draws the ground of a plot around (sx, sy) by daylight. Night is added for whole blocks, as it would leave a seam
 * around each plot. Leaves the plot's diamond as the current path.
 */
export const groundTile = slot((surface: Surface, x: number, y: number, sx: number, sy: number) => {
  diamond(surface, sx, sy, 1.002);
  if (isRoad(x, y) || myRoad(x, y)) drawStreet(surface, x, y, sx, sy);
  else if (isPavedPlot(x, y)) drawPaving(surface);
  else drawMeadow(surface, x, y, sx, sy);
  if (tileAt(x, y)?.item === 'path') drawFootpath(surface, sx, sy, waysFrom(x, y, roadLink), hsh(x, y));
  diamond(surface, sx, sy, 1.002);
});

const AROUND_DOWNTOWN = new Set([-10, -9, -8, -1, 1, 8, 9, 10].map((away) => DT + away));
const NEIGHBOURS = [-1, 0, 1].flatMap((dx) => [-1, 0, 1].map((dy) => [dx, dy] as const));
/** Items that don't need paved land around them. */
const GREEN = /^(tree|flowers|park|path|pool|fountain|[td]_.*)$/;

const SIDES: readonly Arm[] = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
];

/** Footpaths lead to streets, and to everything that their owner has built next to them. */
export function waysFrom(x: number, y: number, isStreet: (x: number, y: number) => boolean) {
  const owner = tileAt(x, y)?.handle;
  return SIDES.filter(([dx, dy]) => {
    const neighbour = tileAt(x + dx, y + dy);
    return isStreet(x + dx, y + dy) || (neighbour?.item && neighbour.handle === owner);
  });
}

export function landTexture() {
  return CUR.w === 'snow' ? mkTex().snow : mkTex().grass;
}

export function beachTexture() {
  return CUR.w === 'snow' ? mkTex().snowySand : mkTex().sand;
}

function drawMeadow(surface: Surface, x: number, y: number, sx: number, sy: number) {
  surface.fillStyle = landTexture();
  surface.fill();
  grassTile(surface, x, y, sx, sy);
  drawEdge(surface, 'rgba(24,70,14,.08)');
}

function drawPaving(surface: Surface) {
  surface.fillStyle = mkTex().pave;
  surface.fill();
  coverWithSnow(surface);
  drawEdge(surface, 'rgba(70,50,20,.16)');
}

/** Adds snow, if there is any, to the paving in the current path, which stays visible. */
export function coverWithSnow(surface: Surface) {
  if (CUR.w !== 'snow') return;
  surface.fillStyle = 'rgba(242,247,255,.6)';
  surface.fill();
}

function drawEdge(surface: Surface, colour: string) {
  surface.strokeStyle = colour;
  surface.lineWidth = 0.8;
  surface.stroke();
}

/** Squares, the trade centre, all of Downtown, and the land next to buildings around it. */
export function isPavedPlot(x: number, y: number) {
  const item = tileAt(x, y)?.item;
  if (item === 'tradecenter' || item === 'tc_part' || isPlaza(x, y)) return true;
  const block = blockOf(x, y);
  if (block === DT) return true;
  return AROUND_DOWNTOWN.has(block) && NEIGHBOURS.some(([dx, dy]) => isBuilt(x + dx, y + dy));
}

function isBuilt(x: number, y: number) {
  const item = tileAt(x, y)?.item;
  return Boolean(item && !GREEN.test(item));
}
