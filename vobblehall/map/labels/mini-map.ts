import { CITY_ACCOUNT } from '../../../records/city.ts';
import { CN, DT, LAND } from '../../../records/plots.ts';
import { slot } from '../../core/slot.ts';
import { $ } from '../../shared/elements.ts';
import { cCol, v3Mine } from '../plots/identity.ts';
import { distSig, ownSig } from '../plots/signatures.ts';
import { bar, type Surface, spot } from '../shapes/paint.ts';
import { worldArrived } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { zezoFocus } from '../view/camera.ts';
import { worldNow } from '../worlds.ts';

/** Pixels per plot. */
const K = 1.5;
const SIZE = K * CN;
const STREET = '#17131a';
const WATER = '#1d5f86';

/** Handles a tap on the mini-map. Its position is a share of the visible part of the world. */
export const miniMapTap = slot((across: number, down: number) => {
  const edges = worldNow()?.edges;
  if (edges) zezoFocus(edges.x + edges.across * across, edges.y + edges.down * down);
});

let painted = '';

/** Shows who owns what in the main city, from above. It doesn't turn with the map. */
export function miniMap(canvas: HTMLCanvasElement) {
  const key = [ownSig(), distSig(), ZEZO.sel?.x, ZEZO.sel?.y].join();
  if (canvas.width === SIZE && key === painted) return;
  painted = key;
  canvas.width = canvas.height = SIZE;
  const surface = canvas.getContext('2d') as Surface;
  surface.scale(K, K);
  bar(surface, '#1c3024', 0, 0, CN, CN);
  drawPlaces(surface);
  for (let street = 7; street < CN; street += 8) {
    if (street < LAND) bar(surface, STREET, street, 0, 1, CN);
    bar(surface, STREET, 0, street, LAND, 1);
  }
  for (const { block, tag } of Object.values(ZEZO.dist)) tint(surface, block, cCol(tag, 50, 0.35));
  tint(surface, DT, 'rgba(245,197,66,.3)');
  for (const tile of Object.values(ZEZO.map)) {
    const { x, y, handle } = tile;
    if (!handle || handle === CITY_ACCOUNT || x >= CN) continue;
    bar(surface, v3Mine(tile) ? '#ff5d5e' : cCol(handle, 60), x, y, 1, 1);
  }
  if (!ZEZO.sel) return;
  surface.strokeStyle = '#f5c542';
  surface.lineWidth = 1 / K;
  surface.strokeRect(ZEZO.sel.x - 1 / K, ZEZO.sel.y - 1 / K, 1 + 2 / K, 1 + 2 / K);
}

function drawPlaces(surface: Surface) {
  bar(surface, WATER, LAND + 2, 0, CN, CN);
  bar(surface, '#e2cc98', LAND, 0, 2, CN);
  bar(surface, '#4a4a52', 0, 56, 15, 16);
  spot(surface, WATER, 11.5, 11.5, 3, 3);
  spot(surface, '#7a2424', 35.5, 59.5, 2.6, 2.1);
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
