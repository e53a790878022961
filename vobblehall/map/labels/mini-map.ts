import { CN, DT, isCanal, isLevelCrossing, isRail, isRoad, LAND } from '../../../records/plots.ts';
import { slot } from '../../core/slot.ts';
import { $ } from '../../shared/elements.ts';
import { cCol, v3Mine } from '../plots/identity.ts';
import { distSig, ownSig } from '../plots/signatures.ts';
import { worldArrived } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { zezoFocus } from '../view/camera.ts';
import { worldNow } from '../worlds.ts';

/** Pixels for each plot: a whole number keeps the squares sharp. */
const K = 3;

/** The sea, the beach and what else a zone shows from above, at so many pixels a plot. */
export const v4Mini = slot((_surface: CanvasRenderingContext2D, _k: number) => {});

/** A tap on the mini-map, in shares of its width and height. */
export const miniMapTap = slot((across: number, down: number) => {
  const edges = worldNow()?.edges;
  if (edges) zezoFocus(edges.x + edges.across * across, edges.y + edges.down * down);
});

let painted = '';

/** Shows the main city from above, painted anew when something on it has changed. */
export function miniMap(canvas: HTMLCanvasElement) {
  const key = [ownSig(), distSig(), ZEZO.sel?.x, ZEZO.sel?.y].join();
  if (canvas.width === CN * K && key === painted) return;
  painted = key;
  miniMap0(canvas);
}

/** Paints the main city from above, whatever the turn of the view. */
export function miniMap0(canvas: HTMLCanvasElement) {
  canvas.width = CN * K;
  canvas.height = CN * K;
  const surface = canvas.getContext('2d');
  if (!surface) return;
  const fill = (colour: string, x: number, y: number, plots = 1) => {
    surface.fillStyle = colour;
    surface.fillRect(x * K, y * K, plots * K, plots * K);
  };
  fill('#1c3024', 0, 0, CN);
  v4Mini(surface, K);
  for (let x = 0; x < LAND; x++) for (let y = 0; y < CN; y++) if (isRoad(x, y)) fill(colourOf(x, y), x, y);
  for (const { block, tag } of Object.values(ZEZO.dist)) fill(cCol(tag, 50, 0.35), ...cornerOf(block), 7);
  fill('rgba(245,197,66,.3)', ...cornerOf(DT), 7);
  for (const tile of Object.values(ZEZO.map))
    if (tile.handle) fill(v3Mine(tile) ? '#ff5d5e' : cCol(tile.handle, 60, 0.5), tile.x, tile.y);
  if (!ZEZO.sel) return;
  surface.strokeStyle = '#f5c542';
  surface.lineWidth = 2;
  surface.strokeRect(ZEZO.sel.x * K - 2, ZEZO.sel.y * K - 2, K + 4, K + 4);
}

function colourOf(x: number, y: number) {
  if (isCanal(x, y)) return '#2f86b4';
  return isRail(x, y) && !isLevelCrossing(x, y) ? '#8d8271' : '#17131a';
}

function cornerOf(block: number) {
  return [8 * (block % 9), 8 * Math.floor(block / 9)] as const;
}

export function install() {
  const canvas = $('cmini');
  // It is out of sight until the new world has painted itself.
  worldArrived.after('mini-map', () => canvas?.removeAttribute('width'));
  canvas?.addEventListener('click', ({ offsetX, offsetY }) => {
    miniMapTap(offsetX / canvas.clientWidth, offsetY / canvas.clientHeight);
  });
}
