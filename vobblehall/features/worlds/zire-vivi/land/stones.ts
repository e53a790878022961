import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';

type Style = readonly [colour: string, draw: (surface: Surface, a: number, b: number) => void];

const SAND = '#e6d2a0';
export const STYLES = new Map<string, Style>([
  ['path', [SAND, drawPebbles]],
  ['path_brick', ['#bd6a4c', drawBricks]],
  ['path_tile', ['#d2d0cb', drawTiles]],
  ['path_wood', ['#b07b48', drawPlanks]],
  ['path_queue', ['#dcc594', drawPebbles]],
]);

/** Draws a cell of a path. (a, b) is its position after the map's rotation. */
export function drawStone(surface: Surface, code: string, a: number, b: number) {
  const [colour = SAND, draw = drawPebbles] = STYLES.get(code) ?? [];
  surface.fillStyle = colour;
  surface.fillRect(a - 0.5, b - 0.5, 1, 1);
  draw(surface, a, b);
}

function drawPebbles(surface: Surface, a: number, b: number) {
  for (const [shade, colour] of ['rgba(150,112,58,.3)', 'rgba(255,250,230,.5)'].entries()) {
    surface.fillStyle = colour;
    for (let pebble = 0; pebble < 9; pebble++) {
      const [x, y] = [hsh(a * 9 + pebble, b + shade), hsh(b * 7 + pebble, a - shade)];
      surface.fillRect(a - 0.46 + 0.9 * (x / 1000), b - 0.46 + 0.9 * (y / 1000), 0.035, 0.03);
    }
  }
}

function drawBricks(surface: Surface, a: number, b: number) {
  const [rows, long] = [8, 0.25];
  for (let row = 0; row < rows; row++)
    for (let brick = 0; brick < 4; brick++) {
      const h = hsh(a * 31 + row, b * 17 + brick) % 5;
      const aside = row % 2 ? long / 2 : 0;
      const x = a - 0.5 + ((brick * long + aside) % 1);
      surface.fillStyle = ['#cf7d5c', '#a9583e', '#c67253', '#b5634a', '#d68a68'][h] as string;
      const width = Math.min(long - 0.02, a + 0.5 - x);
      surface.fillRect(x, b - 0.5 + row / rows + 0.008, width, 1 / rows - 0.02);
      if (width < long - 0.02)
        surface.fillRect(a - 0.5, b - 0.5 + row / rows + 0.008, long / 2 - 0.02, 1 / rows - 0.02);
    }
}

function drawTiles(surface: Surface, a: number, b: number) {
  const side = 1 / 3;
  for (let row = 0; row < 3; row++)
    for (let column = 0; column < 3; column++) {
      const isBlue = (row + column + 3 * (a + b)) % 2 === 0;
      surface.fillStyle = isBlue ? '#b9cdd2' : '#ece7dc';
      surface.fillRect(a - 0.5 + column * side + 0.01, b - 0.5 + row * side + 0.01, side - 0.02, side - 0.02);
    }
}

function drawPlanks(surface: Surface, a: number, b: number) {
  for (let plank = 0; plank < 6; plank++) {
    surface.fillStyle = ['#c08a54', '#a97544', '#b9824e', '#c9955f'][hsh(a * 6 + plank, b) % 4] as string;
    surface.fillRect(a - 0.5 + plank / 6 + 0.008, b - 0.5, 1 / 6 - 0.02, 1);
    surface.fillStyle = 'rgba(70,42,18,.5)';
    for (const end of [-0.42, 0.4]) surface.fillRect(a - 0.5 + (plank + 0.45) / 6, b + end, 0.02, 0.02);
  }
}
