import { CITY_ACCOUNT, type PlotTile } from '../../../records/city.ts';
import { CN, DT, LAND } from '../../../records/plots.ts';
import { slot } from '../../core/slot.ts';
import { $ } from '../../shared/elements.ts';
import { drawGroundPlan } from '../ground/from-above.ts';
import { DAYENV, inLight } from '../light/light.ts';
import { cCol, cHue, v3Mine } from '../plots/identity.ts';
import { distSig, ownSig } from '../plots/signatures.ts';
import { bar, newSurface, type Surface } from '../shapes/paint.ts';
import { worldArrived } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { zezoFocus } from '../view/camera.ts';
import { worldNow } from '../worlds.ts';

/** Pixels per plot. The page shows the picture at half its size, so it is sharp on dense screens. */
const PIXELS_PER_PLOT = 3;
const SIZE = PIXELS_PER_PLOT * CN;
const SEA = '#3f9fc4';
const OWN = '#ff2f3f';
const BUILT = '#d8cdb4';

/** Handles a tap on the mini-map. Its position is a share of the visible part of the world. */
const miniMapTap = slot((across: number, down: number) => {
  const edges = worldNow()?.edges;
  if (edges) zezoFocus(edges.x + edges.across * across, edges.y + edges.down * down);
});

let painted = '';
/** Cached, as a selected plot changes nothing below it. */
let land: { key: string; surface: Surface } | undefined;

/** Shows who owns what in the main city, from above. It doesn't turn with the map. */
export function miniMap(canvas: HTMLCanvasElement) {
  const key = [ownSig(), distSig(), ZEZO.sel?.x, ZEZO.sel?.y].join();
  if (canvas.width === SIZE && key === painted) return;
  painted = key;
  miniMap0(canvas);
}

function miniMap0(canvas: HTMLCanvasElement) {
  canvas.width = canvas.height = SIZE;
  const surface = canvas.getContext('2d') as Surface;
  const owners = [ownSig(), distSig()].join();
  if (land?.key !== owners) land = { key: owners, surface: paintLand() };
  surface.drawImage(land.surface.canvas, 0, 0);
  if (!ZEZO.sel) return;
  surface.scale(PIXELS_PER_PLOT, PIXELS_PER_PLOT);
  surface.strokeStyle = '#ffd23f';
  surface.lineWidth = 1;
  surface.strokeRect(ZEZO.sel.x - 1, ZEZO.sel.y - 1, 3, 3);
}

function paintLand() {
  const surface = newSurface(SIZE, SIZE);
  surface.scale(PIXELS_PER_PLOT, PIXELS_PER_PLOT);
  inLight(DAYENV, () => drawGroundPlan(surface));
  bar(surface, SEA, LAND + 2, 0, CN, CN);
  for (const { block, tag } of Object.values(ZEZO.dist)) tint(surface, block, cCol(tag, 50, 0.3));
  tint(surface, DT, 'rgba(245,197,66,.45)');
  const owned = Object.values(ZEZO.map).filter(isOwned);
  for (const { x, y } of owned) bar(surface, BUILT, x, y, 1, 1);
  for (const { x, y, handle } of owned) bar(surface, `hsl(${cHue(handle)} 42% 64% / .6)`, x, y, 1, 1);
  // A white edge around the player's own land, which would be hard to find otherwise.
  const own = owned.filter(v3Mine);
  for (const { x, y } of own) bar(surface, '#fff', x - 0.67, y - 0.67, 2.33, 2.33);
  for (const { x, y } of own) bar(surface, OWN, x, y, 1, 1);
  return surface;
}

function isOwned({ handle, x }: PlotTile) {
  return handle && handle !== CITY_ACCOUNT && x < CN;
}

function tint(surface: Surface, block: number, colour: string) {
  bar(surface, colour, 8 * (block % 9), 8 * Math.floor(block / 9), 7, 7);
}

export function install() {
  const canvas = $('cmini');
  // Hidden until the new world has painted its own.
  worldArrived.after('mini-map', () => canvas?.removeAttribute('width'));
  canvas?.addEventListener('click', ({ offsetX, offsetY }) =>
    miniMapTap(offsetX / canvas.clientWidth, offsetY / canvas.clientHeight),
  );
}
