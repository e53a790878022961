/**
 * Projects rooms onto the screen. In room units, a tile is 56 wide and 28 high, and (0, 0) is the corner between the
 * walls.
 */
import type { Tile } from './path.ts';

export const TILE = 56;

/** The visible bounds of a room, in room units. */
interface RoomBox {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** Returns the bounds of a room with `side` tiles each way. The space below the floor is for its edge. */
export function roomBox(side: number, wall: number): RoomBox {
  return {
    left: (-side * TILE) / 2 - 10,
    top: -wall - 16,
    width: side * TILE + 20,
    height: (side * TILE) / 2 + wall + 30,
  };
}

/** Screens smaller than `NARROW` pixels show only `VISIBLE_UNITS` units of a large room, and follow the player. */
const NARROW = { width: 600, height: 400 };
const VISIBLE_UNITS = { width: 387.5, height: 319.5 };
/** Shows the whole room if its scale is at least this fraction of the closer one. */
const MIN_SCALE_RATIO = 0.7;

export interface View {
  box: RoomBox;
  /** The largest scale, in pixels per room unit. */
  largest: number;
  width: number;
  height: number;
  scale: number;
  /** The corner between the walls, on the screen. */
  x: number;
  y: number;
  /** How far the player has dragged the room, in pixels. */
  pushed: { x: number; y: number };
}

export function newView(box: RoomBox, largest: number): View {
  return { box, largest, width: 0, height: 0, scale: 0, x: 0, y: 0, pushed: { x: 0, y: 0 } };
}

/** Fits the room to the screen. Keeps the scale while the player writes, as the keyboard takes a part of the screen. */
export function fitRoom(view: View, width: number, height: number, isWriting: boolean) {
  const { box, largest } = view;
  const across = width < NARROW.width ? Math.min(VISIBLE_UNITS.width, box.width) : box.width;
  const down = height < NARROW.height ? Math.min(VISIBLE_UNITS.height, box.height) : box.height;
  const near = Math.min(width / across, height / down, largest);
  const whole = Math.min(width / box.width, height / box.height, largest);
  const scale = whole > MIN_SCALE_RATIO * near ? whole : near;
  if (!isWriting || !view.scale) view.scale = scale;
  Object.assign(view, { width, height });
}

/** Moves the view by a fraction of the way to the player, or to the middle of a room that fits the screen. */
export function follow(view: View, { x, y }: Tile, share: number) {
  const { box, width, height, scale, pushed } = view;
  const [across, down] = at(x + 0.5, y + 0.5, 30);
  const toX = offsetFor(width, box.left * scale, box.width * scale, across * scale, pushed.x);
  const toY = offsetFor(height, box.top * scale, box.height * scale, down * scale, pushed.y);
  view.x = toHalfPixels(view.x + (toX - view.x) * share, toX);
  view.y = toHalfPixels(view.y + (toY - view.y) * share, toY);
}

/** Rounds to half pixels, which are sharp on most screens. The last pixel is a single step. */
function toHalfPixels(position: number, end: number) {
  return Math.round(2 * (Math.abs(end - position) < 1 ? end : position)) / 2;
}

/** Centres a room that fits the screen. Otherwise centres the player, but stays within the room's edges. */
function offsetFor(screen: number, start: number, size: number, player: number, pushed: number) {
  const middle = (screen - size) / 2 - start;
  if (size <= screen + 1) return middle + Math.max(-screen / 4, Math.min(screen / 4, pushed));
  const maxOffset = (size - screen) / 2 + 24;
  return middle + Math.max(-maxOffset, Math.min(maxOffset, screen / 2 - player - middle + pushed));
}

/** Converts a position in tiles, and a height above the floor, to room units. */
export function at(x: number, y: number, height = 0): [x: number, y: number] {
  return [((x - y) * TILE) / 2, ((x + y) * TILE) / 4 - height];
}

/** Converts a position in tiles to a point of the screen. */
export function onScreen(view: View, x: number, y: number, height = 0) {
  const [across, down] = at(x, y, height);
  return { x: view.x + across * view.scale, y: view.y + down * view.scale };
}

/** Converts a point of the screen to room units. */
export function inRoom({ x, y, scale }: View, point: { x: number; y: number }) {
  return { x: (point.x - x) / scale, y: (point.y - y) / scale };
}

/** Returns the tile under a point of the screen. It may lie outside the room. */
export function tileUnder(view: View, point: { x: number; y: number }): Tile {
  const { x, y } = inRoom(view, point);
  const [across, down] = [x / (TILE / 2), y / (TILE / 4)];
  return { x: Math.floor((across + down) / 2), y: Math.floor((down - across) / 2) };
}
