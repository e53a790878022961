import type { BuildJob } from '../../../../records/building-time.ts';
import type { PlotTile } from '../../../../records/city.ts';
import { plotKey } from '../../../../records/plots.ts';
import { quartersOnScreen } from '../../../map/buildings/buildings.ts';
import { sizeOf } from '../../../map/buildings/large-buildings.ts';
import { isStaticOnly } from '../../../map/buildings/static-only.ts';
import { CUR } from '../../../map/light/light.ts';
import { drawCached } from '../../../map/pictures/cached-sprites.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { SPR } from '../../../map/pictures/sprites.ts';
import { drawTinted, type TintStep } from '../../../map/pictures/tinted.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { IH } from '../../../map/shapes/bulk.ts';
import { bar, type Point, type Surface } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { buildersOf, drawBuilder } from './builders.ts';
import { drawArm, drawMast } from './crane.ts';

type Draw = (surface: Surface, tile: PlotTile, sx: number, sy: number) => void;

/** A building grows in this many steps, each with a cached picture. */
const STEPS = 12;
/** The fraction of its plots that a building covers. */
const BASE = 0.78;
/** The height of the progress bar above a building, in world pixels. */
export const BAR = 34;
/** The extent of a site around the middle of its plot, in world pixels. */
const HALF_WIDTH = 40;
const HEIGHT_BELOW = 24;

/** Cache keys, which equal sites share. */
const kinds = new Map<string, object>();
/** The picture of each site that cached chunks show. */
const cachedKinds = new Map<string, object>();

/** Draws a building between scaffolds, up to the height that it has reached. */
export function drawSite(
  surface: Surface,
  tile: PlotTile,
  job: BuildJob,
  sx: number,
  sy: number,
  draw: Draw,
) {
  const size = sizeOf(tile);
  const middle = sy - ((size - 1) * TH) / 2;
  const height = heightOfSite(tile);
  const top = height + 40 + (size * TH) / 2;
  const box = {
    left: -HALF_WIDTH * size,
    top: -top,
    width: 2 * HALF_WIDTH * size,
    height: top + HEIGHT_BELOW * size,
  };
  const kind = cacheKeyOf(tile, job);
  if (isStaticOnly()) cachedKinds.set(plotKey(tile.x, tile.y), kind);
  drawCached(surface, kind, box, sx, middle, (onto, x, y) => {
    spr(onto, spriteCode('cs_back', size), x, y);
    const grown = growthOf(job);
    if (grown === 1) draw(onto, tile, x, y + sy - middle);
    else drawGrowing(onto, height * grown, size, x, y, (to) => draw(to, tile, x, y + sy - middle));
    spr(onto, spriteCode('cs_front', size), x, y);
  });
  drawMast(surface, size, sx, middle, height);
  drawProgress(surface, progressOf(job), sx, middle - height - BAR);
  if (isStaticOnly()) return;
  for (const builder of buildersOf(tile, size)) drawBuilder(surface, builder, sx, middle);
  drawArm(surface, tile, size, sx, middle, height);
}

export function heightOfSite({ item }: PlotTile) {
  return IH.get(item ?? '') ?? 20;
}

/** Returns the cached picture that a building has outgrown, only once. */
export function takeStalePicture(tile: PlotTile, job: BuildJob) {
  const key = plotKey(tile.x, tile.y);
  const kind = cachedKinds.get(key);
  if (!kind || kind === cacheKeyOf(tile, job)) return;
  cachedKinds.delete(key);
  return kind;
}

function stepOf(job: BuildJob) {
  return Math.ceil(STEPS * progressOf(job));
}

function growthOf(job: BuildJob) {
  return job.kind === 'upgrade' ? 1 : stepOf(job) / STEPS;
}

function spriteCode(code: string, size: number) {
  return size > 1 ? `${code}${size}` : code;
}

export function progressOf({ started_at, ready_at }: BuildJob) {
  const [from, to] = [Date.parse(started_at), Date.parse(ready_at)];
  return Math.min(1, Math.max(0, 1 - (to - cityNow()) / Math.max(1, to - from)));
}

function cacheKeyOf(tile: PlotTile, job: BuildJob) {
  const { x, y, item, skin, upg, design } = tile;
  const key = [
    design ? `${x},${y}` : item,
    skin,
    upg,
    quartersOnScreen(tile),
    stepOf(job),
    job.kind,
    SPR.ok,
    ZEZO.zoom >= 0.8,
  ].join();
  const kind = kinds.get(key) ?? {};
  kinds.set(key, kind);
  return kind;
}

/** Draws the walls up to a height, and bare concrete on top. */
function drawGrowing(
  surface: Surface,
  height: number,
  size: number,
  x: number,
  y: number,
  draw: (onto: Surface) => void,
) {
  const [across, down] = [(BASE * size * TW) / 2, (BASE * size * TH) / 2];
  const far = 2 * HALF_WIDTH * size;
  const level = y - height;
  const edge = far / 2 - down;
  drawClipped(
    surface,
    [
      [x - far, level - edge],
      [x, level + down],
      [x + far, level - edge],
      [x + far, y + far],
      [x - far, y + far],
    ],
    () => draw(surface),
  );
  drawClipped(
    surface,
    [
      [x - across, level],
      [x, level - down],
      [x + across, level],
      [x, level + down],
    ],
    () => {
      const area = { left: x - across, top: level - down, width: 2 * across, height: 2 * down };
      drawTinted(surface, area, concrete(size), draw);
    },
  );
}

/** Large buildings have roofs at many heights, so their tops are only desaturated. */
function concrete(size: number): TintStep[] {
  const { night } = CUR;
  if (size === 1) return [['source-atop', grey(0.68 - 0.42 * night)]];
  return [
    ['saturation', grey(0.5)],
    ['source-atop', grey(1 - 0.6 * night, 0.16 + 0.21 * night)],
  ];
}

function grey(light: number, opacity = 1) {
  return `rgb(${Array(3)
    .fill(Math.round(255 * light))
    .join(' ')} / ${opacity})`;
}

function drawClipped(surface: Surface, corners: Point[], draw: () => void) {
  surface.save();
  surface.beginPath();
  for (const [x, y] of corners) surface.lineTo(x, y);
  surface.closePath();
  surface.clip();
  draw();
  surface.restore();
}

function drawProgress(surface: Surface, done: number, x: number, y: number) {
  bar(surface, 'rgba(0,0,0,.55)', x - 18, y - 1, 36, 7);
  bar(surface, '#f5b400', x - 17, y, 34 * done, 5);
}
