import { FLOORS, type Floor } from '../../../../records/furnishing/home.ts';
import { rgb } from '../../../map/light/colours.ts';
import { bar, type Surface } from '../../../map/shapes/paint.ts';
import {
  drawDaylight,
  drawEdge,
  drawShadows,
  drawTiles,
  type FloorKind,
} from '../../indoors/drawing/floor.ts';
import { drawOnBackWall, drawOnFloor, drawOnLeftWall, STEP } from '../../indoors/drawing/surfaces.ts';
import { drawMouldings, drawPlaster, drawWallTops, drawWindow } from '../../indoors/drawing/walls.ts';
import type { RoomState } from '../room.ts';
import { drawPainting, type Hung, visiblePaintings } from './paintings.ts';

export const WALL = 150;
const EDGE = 9;
const WINDOW = { width: 1.4, top: -112, bottom: -60 };
const KINDS: Record<Floor, FloorKind> = {
  wood: 'deck',
  dark: 'parquet',
  tile: 'stone',
  marble: 'marble',
  carpet: 'wool',
};
const LIGHT = { back: 1, left: 0.88 };

/** Where the windows begin on both walls, in cells from the corner. */
function windowsOf(N: number) {
  if (N <= 5) return { back: [1.8], left: [1.8] };
  if (N <= 7) return { back: [1.6, N - 2.6], left: [N / 2 - 0.7] };
  return { back: [1.6, N / 2 - 0.2, N - 2.6], left: [1.6, N - 2.8] };
}

export function drawShell(surface: Surface, room: RoomState, k: number) {
  const { N, wall, floor } = room;
  const hung = visiblePaintings(room, k);
  const windows = windowsOf(N);
  const isFree = (side: Hung['side']) => (start: number) =>
    hung.every((art) => art.side !== side || Math.abs(art.place - start - WINDOW.width / 2) > 1.2);
  const back = windows.back.filter(isFree('back'));
  const left = windows.left.filter(isFree('left'));

  const tiles = FLOORS[floor] ?? FLOORS.wood;
  drawEdge(surface, N, tiles[0], EDGE);
  drawOnFloor(surface, () => {
    // The planks turn with the room.
    if (k % 2) surface.transform(0, 1, 1, 0, 0, 0);
    drawTiles(surface, N, KINDS[floor] ?? KINDS.wood, tiles);
  });
  drawOnFloor(surface, () => {
    surface.beginPath();
    surface.rect(0, 0, N, N);
    surface.clip();
    for (const start of back) drawDaylight(surface, start - 0.2);
    surface.save();
    surface.transform(0, 1, 1, 0, 0, 0);
    for (const start of left) drawDaylight(surface, start - 0.2);
    surface.restore();
    drawShadows(surface, N);
  });

  const trim = isDark(wall) ? '#a98a63' : '#fbf6ec';
  const length = N * STEP;
  drawOnLeftWall(surface, () => {
    drawWall(surface, -length, length, lit(wall, LIGHT.left), lit(trim, LIGHT.left));
    for (const start of left) drawPane(surface, -(start + WINDOW.width) * STEP, lit(trim, LIGHT.left));
    for (const art of hung) if (art.side === 'left') drawPainting(surface, room, art);
  });
  drawOnBackWall(surface, () => {
    drawWall(surface, 0, length, lit(wall, LIGHT.back), trim);
    for (const start of back) drawPane(surface, start * STEP, trim);
    for (const art of hung) if (art.side === 'back') drawPainting(surface, room, art);
  });
  drawWallTops(surface, N, WALL, lit(wall, LIGHT.back));
}

function drawWall(surface: Surface, from: number, length: number, colour: string, trim: string) {
  const part = { from, length, high: WALL };
  drawPlaster(surface, part, colour, 0.07);
  for (let x = from; x < from + length; x += STEP)
    bar(surface, 'rgba(255,255,255,.07)', x, -WALL, STEP / 2, WALL);
  drawMouldings(surface, part, trim);
}

function drawPane(surface: Surface, x: number, trim: string) {
  const { width, top, bottom } = WINDOW;
  drawWindow(surface, { x, width: width * STEP, top, bottom }, trim);
}

function isDark(colour: string) {
  const [red, green, blue] = rgb(colour);
  return red + green + blue < 330;
}

function lit(colour: string, share: number) {
  const channels = rgb(colour).map((channel) => Math.round(channel * share));
  return `#${channels.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`;
}
