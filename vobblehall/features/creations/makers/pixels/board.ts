import { PIXELS, PXPAL } from '../../../../../records/creations/art.ts';
import { el } from '../../../../shared/elements.ts';
import { NOTHING } from './cells.ts';

const SIDE = 512;
const EMPTY_CELLS = ['#2a2a33', '#22222a'];

/** Where the picture is painted: what is empty looks like a chequered floor. */
export function newBoard() {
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
        surface.fillStyle = (digit === NOTHING ? EMPTY_CELLS[(column + row) % 2] : colourOf(digit)) ?? '';
        surface.fillRect(cell * column, cell * row, cell, cell);
      }
      surface.strokeStyle = 'rgb(255 255 255 / 0.05)';
      surface.beginPath();
      for (let line = 0; line <= SIDE; line += cell) {
        surface.moveTo(line, 0);
        surface.lineTo(line, SIDE);
        surface.moveTo(0, line);
        surface.lineTo(SIDE, line);
      }
      surface.stroke();
    },
  };
}

/** The picture as others see it: sharp, and clear where nothing is. */
export function pictureOf(px: string, side = 256) {
  const canvas = el('canvas');
  canvas.width = canvas.height = side;
  const surface = canvas.getContext('2d');
  const cell = side / PIXELS;
  for (const [index, digit] of [...px].entries()) {
    if (digit === NOTHING || !surface) continue;
    surface.fillStyle = colourOf(digit);
    surface.fillRect(cell * (index % PIXELS), cell * Math.floor(index / PIXELS), cell, cell);
  }
  return canvas.toDataURL('image/png');
}

function colourOf(digit: string) {
  return PXPAL[Number.parseInt(digit, 16)] ?? '';
}
