import type { Front } from '../../../../records/fronts.ts';
import { line, type Surface, spot } from '../../../map/shapes/paint.ts';
import { drawFigure } from '../../indoors/drawing/figure.ts';

/** The heights of a pillow and of a head, in room units. */
const PILLOW = 10;
const HEAD_HEIGHT = 30;
/** From a figure's feet to its head. */
const FIGURE_HEIGHT = 62;
/** The rotation of a figure that lies along a row of cells. */
const LYING_ANGLE = 1.107;

/** Draws a player under the blanket of a bed. (x, y) is the pillow, and `turn` the side from which the bed is seen. */
export function drawInBed(surface: Surface, handle: string, x: number, y: number, turn: number) {
  const aside = turn === 0 || turn === 3 ? 1 : -1;
  const down = turn < 2 ? 1 : -1;
  const along = (tiles: number, up: number): [number, number] => [
    x + 28 * aside * tiles,
    y + 14 * down * tiles - up,
  ];
  // Seen from behind, the bed hides its pillows.
  if (turn < 2) {
    surface.save();
    surface.translate(...along(0.3, PILLOW));
    surface.rotate(-aside * LYING_ANGLE);
    surface.beginPath();
    surface.rect(-30, -40, 60, 40 + HEAD_HEIGHT / 3);
    surface.clip();
    drawFigure(surface, handle, 0, FIGURE_HEIGHT - HEAD_HEIGHT / 3, aside > 0 ? 'px' : 'pz', 'i');
    surface.restore();
  }
  surface.lineCap = 'round';
  line(surface, '#1f8d88', 14, along(0.75, 21), along(1.75, 20));
  line(surface, '#2fb0aa', 12, along(0.75, 22), along(1.75, 21));
}

/** Draws a player in warm water, whose surface is `high` units above the floor. */
export function drawInWater(
  surface: Surface,
  handle: string,
  x: number,
  y: number,
  front: Front,
  high: number,
  now: number,
) {
  drawAbove(surface, x, y - high, () => drawFigure(surface, handle, x, y, front, 'sit'));
  for (let bubble = -4; bubble <= 4; bubble++) {
    const size = 3.4 + 1.2 * Math.sin(now / 500 + 2.1 * bubble);
    spot(
      surface,
      bubble % 2 ? '#fff' : '#e3f5fa',
      x + 5 * bubble,
      y - high + 1.6 * Math.cos(1.9 * bubble),
      size,
    );
  }
}

export function drawAbove(surface: Surface, x: number, line: number, draw: () => void) {
  surface.save();
  surface.beginPath();
  surface.rect(x - 80, line - 120, 160, 120);
  surface.clip();
  draw();
  surface.restore();
}
