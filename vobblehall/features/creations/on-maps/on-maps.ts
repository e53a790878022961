/*
 * Hooks players' works into the map's functions for drawing, loading and heights, and passes every
 * other tile on to the inner function. The code that draws works is a separate part, loaded on
 * demand. Until it is there, a plain house stands in, both as a picture and as a height, and a
 * repaint follows once it has loaded.
 */
import type { HouseDesign } from '../../../../records/city.ts';
import { isWork } from '../../../../records/creations/on-maps.ts';
import { part } from '../../../core/parts.ts';
import { drawTile, quartersOnScreen, v5Body, v5DrawTile } from '../../../map/buildings/buildings.ts';
import { PICTURED } from '../../../map/buildings/city-chunks.ts';
import { sizeOf } from '../../../map/buildings/large-buildings.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { TH } from '../../../map/plots/grid.ts';
import { heightOn } from '../../../map/shapes/bulk.ts';
import { buildingsChanged } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { cityLoaded } from '../../../map/sync/loading.ts';
import { inWorld } from '../../../map/view/camera.ts';
import { drawHomeWork, villageChanged } from '../../worlds/village/state.ts';

const drawing = part(() => import('./drawing.ts'));

/**
 * Draws players' works on the maps, like other large buildings. They are repainted for each rotation. The code is
 * loaded with the first visible work.
 */
export function install() {
  for (const code of ['cr_house2', 'cr_house3', 'cr_biz2', 'cr_biz3']) PICTURED.add(code);
  drawTile.wrap('works of players', (inner) => (surface, tile, sx, sy) => {
    if (!isWork(tile.item) || !tile.design) return inner(surface, tile, sx, sy);
    // A copy with the side for the current rotation, so the design stored in the map stays as it
    // is.
    const design = withSide(tile.design, quartersOnScreen(tile));
    // Moves larger works up by half a `TH` for each extra plot of size: none for size 1, half for
    // size 2, a whole one for size 3.
    v5DrawTile(surface, { ...tile, design }, sx, sy - ((sizeOf(tile) - 1) * TH) / 2);
  });
  v5Body.wrap('works of players', (inner) => (surface, tile, sx, sy) => {
    if (!isWork(tile.item)) return inner(surface, tile, sx, sy);
    drawing.show(({ drawWork }) => drawWork(surface, tile, sx, sy), buildingsChanged);
    if (!drawing.loaded) spr(surface, 'house', sx, sy, sizeOf(tile));
  });
  drawHomeWork.fill('works of players', (surface, work, x, y, quarters) => {
    if (drawing.loaded) return drawing.loaded.drawAtHome(surface, work, x, y, quarters);
    // The drawing code may arrive after this frame, so the Village is told to draw again then. A
    // failed load is ignored.
    drawing.load().then(villageChanged, () => {});
    return false;
  });
  // Requests the visible works while the map's own pictures are still loading.
  cityLoaded.after('works of players', async () => {
    const works = Object.values(ZEZO.map).filter(({ item, design }) => isWork(item) && design);
    if (!works.length) return;
    const { placedWork } = await drawing.load();
    // Called only to start the request, so the result is dropped.
    for (const { x, y, design } of works) if (design) placedWork(design, inWorld(x, y));
  });
  heightOn.wrap('works of players', (inner) => (tile) => {
    if (!isWork(tile.item)) return inner(tile);
    // `||` also covers a height of 0, so the fallback is used as well when the part is loaded but
    // has no height yet. It multiplies the height of a plain house by the size.
    return drawing.loaded?.heightOfWork(tile) || sizeOf(tile) * inner({ ...tile, item: 'house' });
  });
}

function withSide(design: HouseDesign, side: number): HouseDesign {
  return { ...design, side };
}
