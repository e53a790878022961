import { grassTile } from '../../../../map/ground/grass.ts';
import { landTexture } from '../../../../map/ground/ground-tiles.ts';
import { drawStreet } from '../../../../map/ground/streets.ts';
import { mkTex } from '../../../../map/ground/textures.ts';
import { glowImg } from '../../../../map/light/glow.ts';
import { MOONLIT, shadeGround } from '../../../../map/light/ground-light.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Bounds } from '../../../../map/pictures/cached-layer.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { addDiamond, diamond } from '../../../../map/shapes/plot-shape.ts';
import { clearOutside } from '../../rotatable-grid.ts';
import { land } from '../places.ts';
import { keyOf, MY_ZEZO_START, mcMap, SURROUNDING_TILES } from '../state.ts';
import { lightStreets } from './lamps.ts';
import { streets } from './streets.ts';
import { shadeOfWoods } from './woods.ts';

/** The scale from which blades of grass are visible. */
const BLADES = 0.5;
/** The width of the curb around the land, in tiles. */
const CURB = 0.1;

interface Placed {
  /** Its position on the land, and after the map's rotation. */
  x: number;
  y: number;
  a: number;
  b: number;
  left: number;
  top: number;
}

export function paintGround(surface: Surface, part: Bounds) {
  surface.fillStyle = landTexture();
  surface.fillRect(part.left, part.top, part.right - part.left, part.bottom - part.top);
  const tiles = tilesIn(part);
  const { size, ground } = land();
  const isOwn = ({ x, y }: Placed) => Math.min(x, y) >= 0 && Math.max(x, y) < size;
  drawMeadows(surface, tiles);
  drawCurb(surface);
  drawLawn(surface, tiles.filter(isOwn));
  drawStreets(
    surface,
    tiles.filter(({ x, y }) => streets().has(x, y)),
  );
  surface.beginPath();
  surface.rect(part.left, part.top, part.right - part.left, part.bottom - part.top);
  shadeGround(surface, MOONLIT);
  lightStreets(surface, part);
  clearOutside(surface, ground);
}

function tilesIn({ left, top, right, bottom }: Bounds) {
  const { size, project, turned } = land();
  const tiles: Placed[] = [];
  for (let x = -SURROUNDING_TILES; x < size + SURROUNDING_TILES; x++)
    for (let y = -SURROUNDING_TILES; y < size + SURROUNDING_TILES; y++) {
      const [sx, sy] = project(x, y);
      // The shade of trees reaches two tiles far.
      if (sx < left - 2 * TW || sx > right + 2 * TW || sy < top - 2 * TH || sy > bottom + 2 * TH) continue;
      const [a, b] = turned(x, y);
      tiles.push({ x, y, a, b, left: sx, top: sy });
    }
  return tiles;
}

function drawMeadows(surface: Surface, tiles: readonly Placed[]) {
  const hasBlades = surface.getTransform().a > BLADES;
  for (const { x, y, left, top } of tiles) {
    const shade = CUR.w === 'snow' ? 0 : shadeOfWoods(x, y);
    if (shade) {
      surface.globalAlpha = shade;
      surface.drawImage(glowImg(16, 74, 30), left - 1.5 * TW, top - 1.5 * TH, 3 * TW, 3 * TH);
      surface.globalAlpha = 1;
    }
    if (!hasBlades || mcMap().has(keyOf(x, y))) continue;
    diamond(surface, left, top, 1);
    grassTile(surface, MY_ZEZO_START + x, MY_ZEZO_START + y, left, top);
  }
}

function drawCurb(surface: Surface) {
  const { cornersAt } = land();
  for (const [out, down, colour] of [
    [CURB, 4, 'rgba(24,52,16,.3)'],
    [CURB, 0, '#e6dcc4'],
    [0, 0, landTexture()],
  ] as const) {
    surface.beginPath();
    for (const [x, y] of cornersAt(0.5 + out)) surface.lineTo(x, y + down);
    surface.fillStyle = colour;
    surface.fill();
  }
}

/** A chequered lawn shows players where they can build. */
function drawLawn(surface: Surface, tiles: readonly Placed[]) {
  if (CUR.w === 'snow') return;
  for (const [odd, colour] of ['rgba(28,92,20,.1)', 'rgba(214,246,130,.14)'].entries()) {
    surface.beginPath();
    for (const { x, y, left, top } of tiles) if ((x + y) % 2 === odd) addDiamond(surface, left, top, 1);
    surface.fillStyle = colour;
    surface.fill();
  }
}

function drawStreets(surface: Surface, tiles: readonly Placed[]) {
  const { turned } = land();
  const streetKeys = new Set(streets().tiles.map(([x, y]) => keyOf(...turned(x, y))));
  for (const { a, b, left, top } of tiles) {
    diamond(surface, left, top, 1.02);
    drawStreet(surface, a, b, left, top, (u, v) => streetKeys.has(keyOf(u, v)));
  }
  if (CUR.w !== 'snow') return;
  surface.beginPath();
  for (const { left, top } of tiles) addDiamond(surface, left, top, 1);
  surface.fillStyle = mkTex().snow;
  surface.globalAlpha = 0.3;
  surface.fill();
  surface.globalAlpha = 1;
}
