import { PIXELS, PXPAL } from '../../../../../records/creations/art.ts';
import { el } from '../../../../shared/elements.ts';

const SIDE = 512;
/** The colour of empty cells. */
const CLEAR = '#00000000';
const EMPTY_CELLS = ['#2a2a33', '#22222a'];

/** The canvas for pixel art, with a chequered pattern for empty cells. The palette may change at any time. */
export function newBoard(palette: readonly string[] = PXPAL) {
  const canvas = el('canvas');
  canvas.width = canvas.height = SIDE;
  const surface = canvas.getContext('2d');
  return {
    canvas,
    draw(px: string) {
      if (!surface) return;
      const cell = SIDE / PIXELS;
      for (const [index, digit] of [...px].entries()) {
        const [column, row] = [index % PIXELS, Math.floor(index / PIXELS)];
        const colour = colourOf(digit, palette);
        surface.fillStyle = (colour === CLEAR ? EMPTY_CELLS[(column + row) % 2] : colour) ?? '';
        surface.fillRect(cell * column, cell * row, cell, cell);
      }
      drawGrid(surface, cell, 'rgb(128 128 128 / 0.16)');
      drawGrid(surface, 8 * cell, 'rgb(128 128 128 / 0.3)');
    },
  };
}

function drawGrid(surface: CanvasRenderingContext2D, step: number, colour: string) {
  surface.strokeStyle = colour;
  surface.beginPath();
  for (let line = step; line < SIDE; line += step) {
    surface.moveTo(line, 0);
    surface.lineTo(line, SIDE);
    surface.moveTo(0, line);
    surface.lineTo(SIDE, line);
  }
  surface.stroke();
}

/** Returns the picture as a PNG, in which empty cells are transparent. */
export function pictureOf(px: string, side = 256, palette: readonly string[] = PXPAL) {
  const canvas = el('canvas');
  canvas.width = canvas.height = side;
  const surface = canvas.getContext('2d');
  const cell = side / PIXELS;
  for (const [index, digit] of [...px].entries()) {
    if (!surface) continue;
    surface.fillStyle = colourOf(digit, palette);
    surface.fillRect(cell * (index % PIXELS), cell * Math.floor(index / PIXELS), cell, cell);
  }
  return canvas.toDataURL('image/png');
}

function colourOf(digit: string, palette: readonly string[]) {
  return palette[Number.parseInt(digit, 16)] ?? '';
}
