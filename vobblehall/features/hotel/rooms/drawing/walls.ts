import type { RoomKey } from '../../../../../records/hotel.ts';
import { css, type Rgb, rgb } from '../../../../map/light/colours.ts';
import { CUR } from '../../../../map/light/light.ts';
import { area, bar, line, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { at, TILE, WALL } from '../view.ts';
import { LOOKS, type RoomLook } from './looks.ts';
import { drawOutside } from './outside.ts';
import { glowing, LENGTH, onBackWall, onLeftWall } from './surfaces.ts';

const PANELS = 0.34 * WALL;
export const STEP = TILE / 2;

export type Walls = NonNullable<RoomLook['walls']>;

/** A colour made lighter, or darker for a number below 0. */
export function tinted(colour: string, share: number) {
  const towards = share > 0 ? 255 : 0;
  const [r, g, b] = rgb(colour).map(
    (channel) => channel + (towards - channel) * Math.abs(share),
  ) as unknown as Rgb;
  return css([r, g, b], 1);
}

export function drawWalls(surface: Surface, key: RoomKey) {
  const { walls, windows } = LOOKS[key];
  if (!walls) return drawRailing(surface);
  onLeftWall(surface, () => drawWall(surface, -LENGTH, walls.left, walls));
  onBackWall(surface, () => {
    drawWall(surface, 0, walls.back, walls);
    for (const i of windows) drawWindow(surface, (i + 0.15) * STEP, walls);
  });
  const depth = 7;
  const top = tinted(walls.back, 0.22);
  const [left, corner, right] = [at(0, 12, WALL), at(0, 0, WALL), at(12, 0, WALL)];
  const raised = ([x, y]: [number, number]): [number, number] => [x, y - depth];
  area(surface, top, left, corner, right, raised(right), raised(corner), raised(left));
  line(surface, 'rgba(0,0,0,.22)', 1.2, at(0, 0), corner);
}

/** Plaster over panelled wood, from a corner on. */
function drawWall(surface: Surface, from: number, colour: string, { trim }: Walls) {
  const plaster = surface.createLinearGradient(0, -WALL, 0, 0);
  plaster.addColorStop(0, tinted(colour, -0.16));
  plaster.addColorStop(0.55, colour);
  plaster.addColorStop(1, tinted(colour, -0.05));
  surface.fillStyle = plaster;
  surface.fillRect(from, -WALL, LENGTH, WALL);
  bar(surface, tinted(colour, -0.2), from, -PANELS, LENGTH, PANELS);
  for (let panel = 0; panel < 12; panel++) {
    const x = from + panel * STEP + 4;
    bar(surface, tinted(colour, -0.3), x, -PANELS + 7, STEP - 8, PANELS - 17);
    bar(surface, tinted(colour, -0.14), x + 1.2, -PANELS + 8.2, STEP - 9.2, PANELS - 18.2);
  }
  bar(surface, trim, from, -PANELS - 1, LENGTH, 3);
  bar(surface, tinted(trim, 0.25), from, -PANELS - 2, LENGTH, 1);
  bar(surface, trim, from, -6, LENGTH, 6);
  bar(surface, trim, from, -WALL, LENGTH, 4);
  bar(surface, tinted(trim, 0.25), from, -WALL + 4, LENGTH, 1);
}

function drawWindow(surface: Surface, x: number, { trim }: Walls) {
  const [width, top, bottom] = [1.7 * STEP, -0.85 * WALL, -0.4 * WALL];
  const height = bottom - top;
  bar(surface, tinted(trim, 0.1), x - 3, top - 3, width + 6, height + 6);
  drawOutside(surface, x, top, width, height);
  bar(surface, tinted(trim, 0.1), x + width / 2 - 1, top, 2, height);
  bar(surface, tinted(trim, 0.1), x, top + height * 0.34, width, 1.6);
  area(
    surface,
    `rgba(255,255,255,${0.1 + 0.16 * CUR.day})`,
    [x + 4, top],
    [x + 12, top],
    [x + 3, bottom],
    [x, bottom],
    [x, top + 14],
  );
  bar(surface, tinted(trim, 0.32), x - 5, bottom + 2, width + 10, 3.4);
}

/** Glass around the roof, and lights on a string over it. */
function drawRailing(surface: Surface) {
  const height = 0.32 * WALL;
  for (const [onWall, from] of [
    [onLeftWall, -LENGTH],
    [onBackWall, 0],
  ] as const)
    onWall(surface, () => {
      const glass = surface.createLinearGradient(0, -height, 0, 0);
      glass.addColorStop(0, 'rgba(214,236,255,.34)');
      glass.addColorStop(1, 'rgba(170,205,235,.16)');
      surface.fillStyle = glass;
      surface.fillRect(from, -height, LENGTH, height);
      for (let post = 0; post <= 12; post += 2)
        bar(surface, '#e9e2d6', from + post * STEP - 1, -height, 2, height);
      bar(surface, '#fffaf0', from, -height - 1.4, LENGTH, 2.8);
      drawStringLights(surface, from);
    });
}

function drawStringLights(surface: Surface, from: number) {
  const top = -0.86 * WALL;
  const bright = 0.4 + 0.6 * CUR.night;
  for (let post = 0; post <= 12; post += 4) bar(surface, '#5a4636', from + post * STEP - 1.1, top, 2.2, -top);
  for (let span = 0; span < 3; span++) {
    const bulbs = Array.from({ length: 11 }, (_, bulb): [number, number] => {
      const share = bulb / 10;
      return [from + (4 * span + 4 * share) * STEP, top + 60 * share * (1 - share)];
    });
    line(surface, '#4c3a30', 0.9, ...bulbs);
    for (const [x, y] of bulbs)
      glowing(surface, css([255, 196, 110], bright), 12 * bright, () =>
        spot(surface, '#ffe9b8', x, y + 2, 2),
      );
  }
}
