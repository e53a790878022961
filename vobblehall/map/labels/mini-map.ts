import { isGround } from '../../../records/buildings.ts';
import type { PlotTile } from '../../../records/city.ts';
import { CN, DT } from '../../../records/plots.ts';
import { slot } from '../../core/slot.ts';
import { $ } from '../../shared/elements.ts';
import { sizeOf } from '../buildings/large-buildings.ts';
import { drawFromAbove } from '../ground/from-above.ts';
import type { Weather } from '../light/environment.ts';
import { lamplight } from '../light/evening.ts';
import { shadeGround } from '../light/ground-light.ts';
import { CUR, DAYENV, inLight } from '../light/light.ts';
import { betweenFrames } from '../pictures/between-frames.ts';
import { type Drawing, runFor } from '../pictures/cached-picture.ts';
import { groundKey } from '../pictures/ground-key.ts';
import { TH, TW } from '../plots/grid.ts';
import { textHash } from '../plots/hash.ts';
import { cCol, v3Mine } from '../plots/identity.ts';
import { distSig, ownSig } from '../plots/signatures.ts';
import { heightOn } from '../shapes/bulk.ts';
import { bar, type Surface } from '../shapes/paint.ts';
import { diamond } from '../shapes/plot-shape.ts';
import { worldArrived } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { zezoFocus } from '../view/camera.ts';
import { worldNow } from '../worlds.ts';

/** Pixels of the picture, which is twice as sharp as the page shows it. */
const WIDTH = 336;
const HEIGHT = WIDTH / 2;
const SCALE = WIDTH / (CN * TW);
const TRANSFORM = [SCALE, 0, 0, SCALE, WIDTH / 2, (SCALE * TH) / 2] as const;
/** Half the width of houses and towers in world pixels, and the factor that makes buildings taller. */
const HALF_HOUSE = 15;
const HALF_TOWER = 25;
const HIGHER = 1.5;
const FROM_TOWERS_ON = 120;
/** Separates the mini-map from the map below it. */
const FRAME = '#fff7e8';
const WINDOW = '#ffd98c';
/** Drawing this many buildings takes less than a millisecond. */
const BATCH_SIZE = 40;

type Paint = readonly [shade: string, wall: string, roof: string];

const HOUSES: readonly Paint[] = [
  ['#b9a78c', '#efe3cc', '#d9573f'],
  ['#b3a68f', '#ece0c8', '#3c9a83'],
  ['#a9a7a6', '#e6e4de', '#5f7696'],
  ['#b09a80', '#ead9bd', '#c98a4b'],
];
const TOWERS: readonly Paint[] = [
  ['#4f8fca', '#9ccdf0', '#dcecf5'],
  ['#b79a68', '#ecd6a6', '#f6ead0'],
  ['#97503c', '#cf7a5e', '#4c9b86'],
];
const MINE: Paint = ['#b3121f', '#ff4b4b', '#ffd0c4'];

/** Handles a tap on the mini-map. Its position is a share of the visible part of the world. */
export const miniMapTap = slot((across: number, down: number) => {
  const edges = worldNow()?.edges;
  if (edges) zezoFocus(edges.x + edges.across * across, edges.y + edges.down * down);
});

let painted = '';
let drawing: { canvas: HTMLCanvasElement; steps: Drawing } | undefined;

/** Shows the main city from above. Repaints it between frames if anything has changed. */
export function miniMap(canvas: HTMLCanvasElement) {
  const key = [ownSig(), distSig(), ZEZO.sel?.x, ZEZO.sel?.y, groundKey()].join();
  const isThere = canvas.width === WIDTH || drawing?.canvas === canvas;
  if (!isThere || key !== painted) drawing = { canvas, steps: miniMap0(canvas) };
  painted = key;
  if (drawing) betweenFrames('mini-map', goOnPainting);
}

function goOnPainting(until: number) {
  if (drawing && !runFor(drawing.steps, until - performance.now())) return false;
  drawing = undefined;
  return true;
}

/** Paints the unrotated city, and shows it once it is complete. */
function* miniMap0(canvas: HTMLCanvasElement): Generator<void, void> {
  const { w } = CUR;
  if (ground?.weather !== w) ground = { weather: w, picture: paintGround() };
  const { picture } = ground;
  yield;
  const surface = emptySurface();
  surface.drawImage(picture, 0, 0);
  surface.setTransform(...TRANSFORM);
  for (const { block, tag } of Object.values(ZEZO.dist)) tint(surface, block, cCol(tag, 55, 0.3));
  tint(surface, DT, 'rgba(245,197,66,.5)');
  const built = Object.values(ZEZO.map).filter(({ x, item }) => x < CN && item && !isGround(item));
  built.sort((one, other) => one.x + one.y - other.x - other.y);
  for (const [index, tile] of built.entries()) {
    if (index % BATCH_SIZE === 0) yield;
    drawBuilding(surface, tile);
  }
  drawLight(surface, built);
  drawFrames(surface);
  Object.assign(canvas, { width: WIDTH, height: HEIGHT });
  canvas.classList.add('city');
  canvas.getContext('2d')?.drawImage(surface.canvas, 0, 0);
}

function drawLight(surface: Surface, built: readonly PlotTile[]) {
  surface.save();
  surface.resetTransform();
  surface.globalCompositeOperation = 'source-atop';
  surface.beginPath();
  surface.rect(0, 0, WIDTH, HEIGHT);
  shadeGround(surface);
  surface.restore();
  if (!lamplight()) return;
  surface.save();
  surface.globalAlpha = lamplight();
  for (const tile of built) {
    const [x, y] = placeOf(tile);
    bar(surface, WINDOW, x, y - 0.6 * HIGHER * heightOn(tile), 0.8 / SCALE, 0.8 / SCALE);
  }
  surface.restore();
}

function drawFrames(surface: Surface) {
  diamond(surface, 0, ((CN - 1) * TH) / 2, CN);
  surface.strokeStyle = FRAME;
  surface.lineWidth = 8 / SCALE;
  surface.stroke();
  if (!ZEZO.sel) return;
  diamond(surface, ...placeOf(ZEZO.sel), 3);
  surface.strokeStyle = '#ffd23f';
  surface.lineWidth = 3 / SCALE;
  surface.stroke();
}

/** Cached, as it only changes when it snows, and takes longer than all buildings. */
let ground: { weather: Weather; picture: HTMLCanvasElement } | undefined;

function paintGround() {
  const surface = emptySurface();
  surface.setTransform(...TRANSFORM);
  inLight({ ...DAYENV, w: CUR.w }, () => drawFromAbove(surface));
  return surface.canvas;
}

function emptySurface() {
  const canvas = document.createElement('canvas');
  return Object.assign(canvas, { width: WIDTH, height: HEIGHT }).getContext('2d') as Surface;
}

function placeOf({ x, y }: { x: number; y: number }) {
  return [((x - y) * TW) / 2, ((x + y) * TH) / 2] as const;
}

function tint(surface: Surface, block: number, colour: string) {
  diamond(surface, ...placeOf({ x: 8 * (block % 9) + 3, y: 8 * Math.floor(block / 9) + 3 }), 7);
  surface.fillStyle = colour;
  surface.fill();
}

function drawBuilding(surface: Surface, tile: PlotTile) {
  const size = sizeOf(tile);
  const back = (size - 1) / 2;
  const [x, y] = placeOf({ x: tile.x - back, y: tile.y - back });
  const height = HIGHER * heightOn(tile);
  const isTower = height > FROM_TOWERS_ON;
  const half = size * (isTower ? HALF_TOWER : HALF_HOUSE);
  const kinds = isTower ? TOWERS : HOUSES;
  const [shade, wall, roof] = v3Mine(tile) ? MINE : (kinds[textHash(tile.item ?? '') % kinds.length] ?? MINE);
  bar(surface, shade, x - half, y - height, half, height + half / 2);
  bar(surface, wall, x, y - height, half, height + half / 2);
  bar(surface, roof, x - half, y - height - half / 2, 2 * half, half);
}

export function install() {
  const canvas = $('cmini');
  // Hidden until the new world has painted its own.
  worldArrived.after('mini-map', () => {
    drawing = undefined;
    canvas?.removeAttribute('width');
    canvas?.classList.remove('city');
  });
  canvas?.addEventListener('click', ({ offsetX, offsetY }) => {
    const [across, down] = [offsetX / canvas.clientWidth, offsetY / canvas.clientHeight];
    // The city is a diamond as on the map, and the other worlds are squares.
    if (ZEZO.world) miniMapTap(across, down);
    else miniMapTap(down + across - 0.5, down - across + 0.5);
  });
}
