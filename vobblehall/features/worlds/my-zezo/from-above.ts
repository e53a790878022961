import { $ } from '../../../shared/elements.ts';
import { AROUND, landSide, mcCells } from './state.ts';

/** Pixels per tile. */
const K = 4;
const EVERY = 1000;
const GREEN = /^(tree|t_|flowers|park|d_hedge)/;

let painted = { cells: undefined as unknown, at: Number.NEGATIVE_INFINITY };

/** Draws the minimap, which doesn't turn with the map. */
export function mcMini() {
  const canvas = $<HTMLCanvasElement>('cmini');
  const side = K * (landSide() + 2 * AROUND);
  const cells = mcCells();
  const isFresh = painted.cells === cells && performance.now() - painted.at < EVERY;
  if (!canvas || (canvas.width === side && isFresh)) return;
  painted = { cells, at: performance.now() };
  canvas.width = canvas.height = side;
  const surface = canvas.getContext('2d') as CanvasRenderingContext2D;
  const fill = (colour: string, x: number, y: number, tiles = 1) => {
    surface.fillStyle = colour;
    surface.fillRect(K * (AROUND + x), K * (AROUND + y), K * tiles, K * tiles);
  };
  fill('#3f8a36', -AROUND, -AROUND, landSide() + 2 * AROUND);
  fill('#5cae48', 0, 0, landSide());
  for (const [x, y, code] of cells) fill(colourOf(code), x, y);
}

function colourOf(code: string) {
  if (code === 'road') return '#555b66';
  return GREEN.test(code) ? '#2f7d3a' : '#f5c542';
}
