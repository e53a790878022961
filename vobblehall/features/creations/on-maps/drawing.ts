import type { HouseDesign, PlotTile } from '../../../../records/city.ts';
import { type VoxelText, vxDec } from '../../../../records/creations/voxels.ts';
import type { HouseDesign as DrawnHouse } from '../../../../records/houses/house-design.ts';
import { sizeOf } from '../../../map/buildings/large-buildings.ts';
import { CUR } from '../../../map/light/light.ts';
import { asPlaceholder, drawCached } from '../../../map/pictures/cached-sprites.ts';
import { drawLooks, spr } from '../../../map/pictures/sprite-drawing.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { zezoDraw } from '../../../map/showing.ts';
import { drawHouse } from '../../houses/town/pictures.ts';
import { sideOf } from '../../houses/town/town-houses.ts';
import { addToCard } from '../../land/card.ts';
import { CELL_HEIGHT, modelView } from '../models/model-view.ts';
import { VXSM } from '../models/picture.ts';
import { MARGIN, type ModelSide, pictureOf, withoutSky } from './model-pictures.ts';
import { showWork } from './on-card.ts';
import { loadedWork, loadNearby, placedWork, type StandingWork } from './works.ts';

export { placedWork };

export function install() {
  addToCard('works of players', showWork);
  zezoDraw.after('works near the screen', loadNearby);
}

/** Draws the work on a plot. Draws a plain house until the work is loaded, and if it no longer exists. */
export function drawWork(surface: Surface, tile: PlotTile, x: number, y: number) {
  const { design } = tile;
  // Only maps set `side`. There, (x, y) is the position of the work; on cards, it could be anything.
  const entry = design && placedWork(design, design.side === undefined ? undefined : { x, y });
  const missing = entry?.work
    ? crDrawDesign(surface, entry.work, sizeOf(tile), design?.side ?? 0, x, y)
    : (entry ?? tile);
  if (missing) asPlaceholder(missing, () => spr(surface, 'house', x, y, sizeOf(tile)));
}

/** The size of homes in the Village, in plots. Their garden stays free. */
const HOME = 1.8;

export function drawAtHome(surface: Surface, design: HouseDesign, x: number, y: number, quarters: number) {
  const work = placedWork(design, { x, y })?.work;
  return work ? !crDrawDesign(surface, work, HOME, quarters, x, y) : false;
}

/**
 * Draws a work around the middle of its ground, which has `size` plots on each side. If its picture isn't ready yet,
 * draws nothing and returns the side that is being painted.
 */
export function crDrawDesign(
  surface: Surface,
  work: StandingWork,
  size: number,
  quarters: number,
  x: number,
  y: number,
): ModelSide | undefined {
  if (!('vox' in work.design)) {
    drawDrawnHouse(surface, work.design, size, quarters, x, y);
    return;
  }
  const side = sideOfModel(work, work.design, size, quarters);
  if (!pictureOf(side, CUR.night > 0.5 ? 'n' : 'd', surface.getTransform().d)) return side;
  vxMapDraw(surface, side, size, x, y);
}

function drawDrawnHouse(
  surface: Surface,
  design: DrawnHouse,
  size: number,
  quarters: number,
  x: number,
  y: number,
) {
  surface.save();
  surface.translate(x, y);
  surface.scale(size / 2, size / 2);
  drawHouse(surface, sideOf(design, quarters, ''), 0, 0);
  surface.restore();
}

const sides = new Map<string, ModelSide>();

function sideOfModel(
  { key }: StandingWork,
  { vox, sm }: { vox: VoxelText; sm?: string },
  size: number,
  quarters: number,
) {
  const name = [key, size, quarters].join('/');
  const cached = sides.get(name);
  if (cached) return cached;
  const model = withoutSky(vxDec(vox));
  const side: ModelSide = {
    key,
    model,
    // Works face +y at first, then +x, like other buildings.
    rot: (4 - quarters) % 4,
    sm: VXSM[(sm ?? 'soft') as keyof typeof VXSM] ?? VXSM.soft,
    cell: (size * TW) / 2 / model.X,
    pictures: new Map(),
    asked: new Set(),
  };
  sides.set(name, side);
  return side;
}

function vxMapDraw(surface: Surface, side: ModelSide, size: number, x: number, y: number) {
  const { O, width, height } = modelView(side.model, { a: side.cell, rot: side.rot, pad: MARGIN });
  const box = { left: -O[0], top: -O[1] - (size * TH) / 2, width, height };
  drawCached(surface, side, box, x, y, (onto, sx, sy) => {
    const scale = onto.getTransform().d;
    drawLooks(onto, CUR.night, (look) => {
      const picture = pictureOf(side, look, scale);
      if (picture) onto.drawImage(picture, sx + box.left, sy + box.top, width, height);
    });
  });
}

/** Returns the height of a work in world pixels. 0 until the work is loaded. */
export function heightOfWork(tile: { item?: string | null; design?: HouseDesign | null }) {
  const work = tile.design && loadedWork(tile.design);
  if (!work || !('vox' in work.design)) return 0;
  const { model, cell } = sideOfModel(work, work.design, tile.item?.endsWith('3') ? 3 : 2, 0);
  return model.Z * CELL_HEIGHT * cell;
}
