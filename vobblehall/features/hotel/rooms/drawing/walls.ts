import { ROOM_SIDE, type RoomKey } from '../../../../../records/hotel.ts';
import { css } from '../../../../map/light/colours.ts';
import { CUR } from '../../../../map/light/light.ts';
import { bar, line, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { drawGlowing, drawOnBackWall, drawOnLeftWall, STEP } from '../../../indoors/drawing/surfaces.ts';
import {
  drawMouldings,
  drawPanels,
  drawPlaster,
  drawWallTops,
  drawWindow,
} from '../../../indoors/drawing/walls.ts';
import { LENGTH, WALL } from '../size.ts';
import { LOOKS, type RoomLook } from './looks.ts';

const PANELS = 0.34 * WALL;

export type Walls = NonNullable<RoomLook['walls']>;

export function drawWalls(surface: Surface, key: RoomKey) {
  const { walls, windows } = LOOKS[key];
  if (!walls) return drawRailing(surface);
  drawOnLeftWall(surface, () => drawWall(surface, -LENGTH, walls.left, walls));
  drawOnBackWall(surface, () => {
    drawWall(surface, 0, walls.back, walls);
    for (const i of windows)
      drawWindow(
        surface,
        { x: (i + 0.15) * STEP, width: 1.7 * STEP, top: -0.85 * WALL, bottom: -0.4 * WALL },
        walls.trim,
      );
  });
  drawWallTops(surface, ROOM_SIDE, WALL, walls.back);
}

function drawWall(surface: Surface, from: number, colour: string, { trim }: Walls) {
  const wall = { from, length: LENGTH, high: WALL };
  drawPlaster(surface, wall, colour);
  drawPanels(surface, { ...wall, high: PANELS }, colour, trim);
  drawMouldings(surface, wall, trim);
}

function drawRailing(surface: Surface) {
  const height = 0.32 * WALL;
  for (const [onWall, from] of [
    [drawOnLeftWall, -LENGTH],
    [drawOnBackWall, 0],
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
      drawGlowing(surface, css([255, 196, 110], bright), 12 * bright, () =>
        spot(surface, '#ffe9b8', x, y + 2, 2),
      );
  }
}
