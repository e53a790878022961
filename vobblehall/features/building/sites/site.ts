import type { BuildJob } from '../../../../records/building-time.ts';
import type { PlotTile } from '../../../../records/city.ts';
import { quartersSeen } from '../../../map/buildings/buildings.ts';
import { sizeOf } from '../../../map/buildings/large-buildings.ts';
import { CUR } from '../../../map/light/light.ts';
import { drawFitted } from '../../../map/pictures/fitted-pictures.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { SPR } from '../../../map/pictures/sprites.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { IH } from '../../../map/shapes/bulk.ts';
import { bar, type Point, type Surface } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import { drawBuilders } from './builders.ts';
import { drawCrane } from './crane.ts';

type Draw = (surface: Surface, tile: PlotTile, sx: number, sy: number) => void;

/** A building grows by so many steps, each with a picture of its own. */
const STEPS = 12;
/** How much of its plots a building covers where it rises. */
const BASE = 0.78;
/** How far over a building its progress is shown, in world pixels. */
export const BAR = 34;
/** Around the middle of a plot, in world pixels. */
const BESIDE = 40;
const BELOW = 24;

/** What the sites of a kind share one picture by. */
const kinds = new Map<string, object>();

/** Draws a building among scaffolds, as far as it has grown, with a crane and people at work. */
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
  const done = progressOf(job);
  const height = IH.get(tile.item ?? '') ?? 20;
  const grown = job.kind === 'upgrade' ? 1 : Math.ceil(STEPS * done) / STEPS;
  const top = height + 40 + (size * TH) / 2;
  const box = { left: -BESIDE * size, top: -top, width: 2 * BESIDE * size, height: top + BELOW * size };
  drawFitted(surface, kindOf(tile, grown), box, sx, middle, (onto, x, y) => {
    spr(onto, named('cs_back', size), x, y);
    if (grown === 1) draw(onto, tile, x, y + sy - middle);
    else drawGrowing(onto, height * grown, size, x, y, () => draw(onto, tile, x, y + sy - middle));
    spr(onto, named('cs_front', size), x, y);
  });
  drawBuilders(surface, tile, size, sx, middle);
  drawCrane(surface, tile, size, sx, middle, height);
  drawProgress(surface, done, sx, middle - height - BAR);
}

function named(code: string, size: number) {
  return size > 1 ? `${code}${size}` : code;
}

export function progressOf({ started_at, ready_at }: BuildJob) {
  const [from, to] = [Date.parse(started_at), Date.parse(ready_at)];
  return Math.min(1, Math.max(0, 1 - (to - Date.now()) / Math.max(1, to - from)));
}

function kindOf(tile: PlotTile, grown: number) {
  const { x, y, item, skin, upg, design } = tile;
  const key = [
    design ? `${x},${y}` : item,
    skin,
    upg,
    quartersSeen(tile),
    grown,
    SPR.ok,
    ZEZO.zoom >= 0.8,
  ].join();
  const kind = kinds.get(key) ?? {};
  kinds.set(key, kind);
  return kind;
}

/** Draws the walls up to a height, and bare concrete where the next floor begins. */
function drawGrowing(surface: Surface, height: number, size: number, x: number, y: number, draw: () => void) {
  const [across, down] = [(BASE * size * TW) / 2, (BASE * size * TH) / 2];
  const far = 2 * BESIDE * size;
  const level = y - height;
  const edge = far / 2 - down;
  within(
    surface,
    [
      [x - far, level - edge],
      [x, level + down],
      [x + far, level - edge],
      [x + far, y + far],
      [x - far, y + far],
    ],
    draw,
  );
  within(
    surface,
    [
      [x - across, level],
      [x, level - down],
      [x + across, level],
      [x, level + down],
    ],
    () => {
      const { filter } = surface;
      // Large buildings have roofs of many heights: there it's the bare shell that is seen.
      surface.filter =
        size > 1
          ? `grayscale(1) contrast(.7) brightness(${1.2 - 0.3 * CUR.night})`
          : `brightness(0) invert(${0.68 - 0.42 * CUR.night})`;
      draw();
      surface.filter = filter;
    },
  );
}

function within(surface: Surface, corners: Point[], draw: () => void) {
  surface.save();
  surface.beginPath();
  for (const [x, y] of corners) surface.lineTo(x, y);
  surface.closePath();
  surface.clip();
  draw();
  surface.restore();
}

/** How much of the time has passed. */
function drawProgress(surface: Surface, done: number, x: number, y: number) {
  bar(surface, 'rgba(0,0,0,.55)', x - 18, y - 1, 36, 7);
  bar(surface, '#f5b400', x - 17, y, 34 * done, 5);
}
