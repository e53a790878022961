import { CN, isRoad, isShop, LAND } from '../../../../../records/plots.ts';
import { unownedContents, v4Stand } from '../../../../map/buildings/standing.ts';
import { v4Mini } from '../../../../map/ground/from-above.ts';
import { groundTile } from '../../../../map/ground/ground-tiles.ts';
import { CUR } from '../../../../map/light/light.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { isPlaza, TH, TW } from '../../../../map/plots/grid.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { diamond } from '../../../../map/shapes/plot-shape.ts';
import { RO } from '../../../../map/view/projection.ts';
import { nearBig } from '../districts/near-big.ts';
import { closeStreetGaps } from '../districts/street-fronts.ts';
import { mLP } from '../plot-drawing.ts';
import type { Green } from './green.ts';
import { greenAt, isLastOf, type PlacedGreen } from './layout.ts';
import { type Fill, fillRect } from './strokes.ts';

/** Draws gardens, ponds, parks and courtyards on the unowned land between buildings. */
export function install() {
  groundTile.after('greens', (surface, x, y, sx, sy) => {
    const place = greenAt(x, y);
    if (!place?.green.paint || !isLastOf(place, x, y)) return;
    drawGreenGround(
      surface,
      place,
      sx + ((place.x - x - (place.y - y)) * TW) / 2,
      sy + ((place.x - x + place.y - y) * TH) / 2,
    );
    diamond(surface, sx, sy, 1.002);
  });
  v4Mini.after('greens', drawAllFromAbove);
  unownedContents.wrap('greens', (inner) => (x, y) => greenAt(x, y)?.id ?? inner(x, y));
  v4Stand.wrap('greens', (drawStanding) => (surface, x, y, sx, sy, tile) => {
    if (drawStanding(surface, x, y, sx, sy, tile)) return true;
    if (tile || x >= LAND || isRoad(x, y) || isPlaza(x, y) || isShop(x, y)) return false;
    const place = greenAt(x, y);
    const hasFront = closeStreetGaps(
      surface,
      x,
      y,
      sx,
      sy,
      () => place && drawThings(surface, place, x, y, sx, sy),
    );
    return hasFront || place !== undefined;
  });
}

/** Draws the ground of a green. (sx, sy) is the middle of its first plot. */
function drawGreenGround(surface: Surface, { green, isTurned }: PlacedGreen, sx: number, sy: number) {
  const across = isTurned ? -TW / 2 : TW / 2;
  const fill: Fill = (colour, tracePath) => {
    surface.save();
    surface.transform(across, TH / 2, -across, TH / 2, sx, sy - TH / 2);
    surface.beginPath();
    tracePath(surface);
    surface.restore();
    surface.fillStyle = colour;
    surface.fill();
  };
  paintGreen(green, fill);
}

function paintGreen({ paint, size }: Green, fill: Fill) {
  paint?.(fill);
  if (CUR.w === 'snow') fillRect(fill, 'rgba(238,243,250,.8)', 0, 0, ...size);
}

/** Draws the ground of all greens on a small map, with `k` units per plot. */
function drawAllFromAbove(surface: Surface, k: number) {
  for (let x = 0; x < LAND; x++)
    for (let y = 0; y < CN; y++) {
      const place = greenAt(x, y);
      if (!place?.green.paint || !isLastOf(place, x, y)) continue;
      surface.save();
      surface.transform(k, 0, 0, k, k * place.x, k * place.y);
      if (place.isTurned) surface.transform(0, 1, 1, 0, 0, 0);
      paintGreen(place.green, (colour, tracePath) => {
        surface.beginPath();
        tracePath(surface);
        surface.fillStyle = colour;
        surface.fill();
      });
      surface.restore();
    }
}

/** The scale from which a tree would hide the foot of a tower. */
const TALL_TREE_SCALE = 0.75;

function drawThings(
  surface: Surface,
  { green, isTurned, ...corner }: PlacedGreen,
  x: number,
  y: number,
  sx: number,
  sy: number,
) {
  const isClear = nearBig(x, y);
  const objects = green.things.flatMap(([code, u, v, scale = 1]) => {
    const [dx, dy] = [corner.x + (isTurned ? v : u) - 0.5 - x, corner.y + (isTurned ? u : v) - 0.5 - y];
    const isHere = Math.round(dx) === 0 && Math.round(dy) === 0;
    const isTall = /^t(ree|_round|_pine)$/.test(code) && scale >= TALL_TREE_SCALE;
    return isHere && !(isClear && isTall) ? [{ code, scale, dx, dy }] : [];
  });
  const depth = ({ dx, dy }: { dx: number; dy: number }) => RO(dx, dy)[0] + RO(dx, dy)[1];
  for (const { code, scale, dx, dy } of objects.sort((one, other) => depth(one) - depth(other)))
    spr(surface, code, ...mLP(sx, sy, dx, dy), scale);
}
