import { type Item, isStandingWork } from '../../../../records/houses/house-design.ts';
import { litc } from '../../../map/light/colours.ts';
import { lamplight } from '../../../map/light/evening.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { requestPicture, SPR } from '../../../map/pictures/sprites.ts';
import { bar, type Surface } from '../../../map/shapes/paint.ts';
import { at } from './grid.ts';
import { drawPainted } from './painted.ts';
import { openSides, type Rooms } from './rooms.ts';
import { drawStandingWork } from './works.ts';

/** The number of a piece's picture for each rotation. */
const FRONTS = [3, 1, 2, 0];
/** The wall behind a piece for each rotation: its place relative to the cell, and the direction towards it. */
const WALLS_BEHIND = [
  [0, 0, 'h', 0, -1],
  [0, 1, 'h', 0, 1],
  [1, 0, 'v', 1, 0],
  [0, 0, 'v', -1, 0],
] as const;
/** The distance from that wall to the middle of shallow pieces, in cells. */
const LKSNAP: Record<string, number> = {
  kitchen: 0.27,
  fridge: 0.24,
  bookshelf: 0.2,
  bar: 0.3,
  tv: 0.2,
  desk: 0.28,
  aquarium: 0.22,
};
/** Things on the ground, which are drawn below all others. */
const FLAT = ['rug', 'pool'];
const LAMPS: Record<string, number> = { lamp: 22, lamp_in: 26, d_bench: 24, fireplace: 12, g_bbq: 14 };
/** More than the height of any piece. */
const MAX_HEIGHT = 130;

export function isFlat([, , code]: Item) {
  return FLAT.includes(code);
}

/** Returns the code of a piece's picture. Undefined if it has none yet. */
export function pictureOf([, , code, turn = 0, extra]: Item) {
  const name = code === 'g_car' ? `car_${extra ?? 'suv'}` : code;
  const front = FRONTS[turn];
  return [`fk_${name}_${front}`, `fk_${name}`, `fu_${name}_${front}`].find((key) => SPR.m.has(key));
}

/** Returns the middle of a piece, in cells. Shallow pieces stand at the wall behind them. */
export function middleOf([x, y, code, turn = 0]: Item, rooms: Rooms) {
  const [wallX, wallY, direction, dx, dy] = WALLS_BEHIND[turn] ?? WALLS_BEHIND[0];
  const isAtWall = code in LKSNAP && rooms.hasWall(x + wallX, y + wallY, direction);
  const shift = isAtWall ? 0.5 - (LKSNAP[code] ?? 0) : 0;
  return [x + 0.5 + shift * dx, y + 0.5 + shift * dy] as const;
}

/** Draws a piece on a floor that is `base` pixels above the ground. */
export function drawThing(surface: Surface, item: Item, rooms: Rooms, base: number) {
  const [x, y, code, , , colour] = item;
  const [left, top] = at(...middleOf(item, rooms), base);
  if (isStandingWork(code)) return drawStandingWork(surface, item, left, top);
  const picture = pictureOf(item);
  if (picture) requestPicture(picture);
  surface.save();
  if (rooms.isRoom(x, y)) stayInRoom(surface, rooms, x, y, base);
  const isDrawn =
    picture && (colour ? drawPainted(surface, picture, colour, left, top) : spr(surface, picture, left, top));
  if (!isDrawn) bar(surface, litc([150, 146, 140], 1, 0.6), left - 8, top - 8, 16, 10);
  surface.restore();
  const glow = LAMPS[code];
  if (glow) shine(surface, glowImg(255, 190, 110), 0.55 * lamplight(), left, top - glow, 120, 90);
}

/** Clips wide pieces at the walls of their room. */
function stayInRoom(surface: Surface, rooms: Rooms, x: number, y: number, base: number) {
  surface.beginPath();
  for (const [column, row] of [[x, y] as const, ...openSides(rooms, x, y)]) {
    if (!rooms.isRoom(column, row)) continue;
    const corners = [
      at(column, row + 1, base),
      at(column + 1, row + 1, base),
      at(column + 1, row, base),
      at(column + 1, row, base + MAX_HEIGHT),
      at(column, row + 1, base + MAX_HEIGHT),
    ];
    corners.forEach(([left, top], index) => {
      if (index) surface.lineTo(left, top);
      else surface.moveTo(left, top);
    });
    surface.closePath();
  }
  surface.clip();
}
