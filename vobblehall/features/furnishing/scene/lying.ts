import type { Front } from '../../../../records/fronts.ts';
import { line, type Surface, spot } from '../../../map/shapes/paint.ts';
import { drawFigure } from '../../indoors/drawing/figure.ts';

/** How high pillows lie, and from there a head, in the room's units. */
const PILLOW = 10;
const HEAD = 30;
/** From a figure's feet to its head. */
const TALL = 62;
/** Lying along a row of cells, somebody is turned by so much. */
const LYING = 1.107;

/** Draws somebody under the blanket of a bed whose pillow stands on (x, y), by the side from which the bed is seen. */
export function drawInBed(surface: Surface, handle: string, x: number, y: number, turn: number) {
  const aside = turn === 0 || turn === 3 ? 1 : -1;
  const down = turn < 2 ? 1 : -1;
  const along = (tiles: number, up: number): [number, number] => [
    x + 28 * aside * tiles,
    y + 14 * down * tiles - up,
  ];
  // From behind, the end of the bed hides the pillows.
  if (turn < 2) {
    surface.save();
    surface.translate(...along(0.3, PILLOW));
    surface.rotate(-aside * LYING);
    surface.beginPath();
    surface.rect(-30, -40, 60, 40 + HEAD / 3);
    surface.clip();
    drawFigure(surface, handle, 0, TALL - HEAD / 3, aside > 0 ? 'px' : 'pz', 'i');
    surface.restore();
  }
  surface.lineCap = 'round';
  line(surface, '#1f8d88', 14, along(0.75, 21), along(1.75, 20));
  line(surface, '#2fb0aa', 12, along(0.75, 22), along(1.75, 21));
}

/** Draws somebody in warm water that is so high over the floor. */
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

/** Draws what isn't hidden under a line. */
export function drawAbove(surface: Surface, x: number, line: number, draw: () => void) {
  surface.save();
  surface.beginPath();
  surface.rect(x - 80, line - 120, 160, 120);
  surface.clip();
  draw();
  surface.restore();
}
