import { $ } from '../../../shared/elements.ts';
import { landSide, mcCells, SURROUNDING_TILES } from './state.ts';

/** Pixels per tile. */
const PIXELS_PER_TILE = 4;
const REPAINT_INTERVAL_MS = 1000;
const GREEN = /^(tree|t_|flowers|park|d_hedge)/;

let painted = { cells: undefined as unknown, at: Number.NEGATIVE_INFINITY };

/** Draws the minimap, which doesn't turn with the map. */
export function mcMini() {
  const canvas = $<HTMLCanvasElement>('cmini');
  const side = PIXELS_PER_TILE * (landSide() + 2 * SURROUNDING_TILES);
  const cells = mcCells();
  const isFresh = painted.cells === cells && performance.now() - painted.at < REPAINT_INTERVAL_MS;
  if (!canvas || (canvas.width === side && isFresh)) return;
  painted = { cells, at: performance.now() };
  canvas.width = canvas.height = side;
  const surface = canvas.getContext('2d') as CanvasRenderingContext2D;
  const fill = (colour: string, x: number, y: number, tiles = 1) => {
    surface.fillStyle = colour;
    surface.fillRect(
      PIXELS_PER_TILE * (SURROUNDING_TILES + x),
      PIXELS_PER_TILE * (SURROUNDING_TILES + y),
      PIXELS_PER_TILE * tiles,
      PIXELS_PER_TILE * tiles,
    );
  };
  fill('#3f8a36', -SURROUNDING_TILES, -SURROUNDING_TILES, landSide() + 2 * SURROUNDING_TILES);
  fill('#5cae48', 0, 0, landSide());
  for (const [x, y, code] of cells) fill(colourOf(code), x, y);
}

function colourOf(code: string) {
  if (code === 'road') return '#555b66';
  return GREEN.test(code) ? '#2f7d3a' : '#f5c542';
}
