/**
 * Where a room is on the screen. Rooms are drawn in units of their own: a tile is 56 wide and 28 high, and (0, 0) is the
 * corner between the two walls.
 */
import type { Tile } from './path.ts';

export const TILE = 56;

/** What is seen of a room with so many tiles a side, in its units. */
export interface RoomBox {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** Below the floor is its edge. */
export function roomBox(side: number, wall: number): RoomBox {
  return {
    left: (-side * TILE) / 2 - 10,
    top: -wall - 16,
    width: side * TILE + 20,
    height: (side * TILE) / 2 + wall + 30,
  };
}

/** Below that width or height a large room is larger than the screen, which shows so much of it and follows the player. */
const NARROW = { width: 600, height: 400 };
const SEEN = { width: 387.5, height: 319.5 };
/** A room that would be hardly smaller is shown whole. */
const HARDLY = 0.7;

export interface View {
  box: RoomBox;
  /** The most pixels for each unit. */
  largest: number;
  width: number;
  height: number;
  scale: number;
  /** The corner between the walls on the screen. */
  x: number;
  y: number;
  /** How far the player has pushed the room. */
  pushed: { x: number; y: number };
}

export function newView(box: RoomBox, largest: number): View {
  return { box, largest, width: 0, height: 0, scale: 0, x: 0, y: 0, pushed: { x: 0, y: 0 } };
}

/** Fits the room into so many pixels. While somebody writes, the keyboard covers a part of it, which changes no size. */
export function fitRoom(view: View, width: number, height: number, isWriting: boolean) {
  const { box, largest } = view;
  const across = width < NARROW.width ? Math.min(SEEN.width, box.width) : box.width;
  const down = height < NARROW.height ? Math.min(SEEN.height, box.height) : box.height;
  const near = Math.min(width / across, height / down, largest);
  const whole = Math.min(width / box.width, height / box.height, largest);
  const scale = whole > HARDLY * near ? whole : near;
  if (!isWriting || !view.scale) view.scale = scale;
  Object.assign(view, { width, height });
}

/** Lets the screen follow somebody where the room is larger than it; at once, or more and more. */
export function follow(view: View, { x, y }: Tile, share: number) {
  const { box, width, height, scale, pushed } = view;
  const [across, down] = at(x + 0.5, y + 0.5, 30);
  const toX = place(width, box.left * scale, box.width * scale, across * scale, pushed.x);
  const toY = place(height, box.top * scale, box.height * scale, down * scale, pushed.y);
  view.x = whole(view.x + (toX - view.x) * share, toX);
  view.y = whole(view.y + (toY - view.y) * share, toY);
}

/** Halves of a pixel are sharp on most screens; the last bit of the way is one step. */
function whole(place: number, end: number) {
  return Math.round(2 * (Math.abs(end - place) < 1 ? end : place)) / 2;
}

/** In the middle if there is room, else so that the player is, and no further than its edges. */
function place(screen: number, start: number, size: number, player: number, pushed: number) {
  const middle = (screen - size) / 2 - start;
  if (size <= screen + 1) return middle + Math.max(-screen / 4, Math.min(screen / 4, pushed));
  const most = (size - screen) / 2 + 24;
  return middle + Math.max(-most, Math.min(most, screen / 2 - player - middle + pushed));
}

/** A place on the floor, or above it, in the room's units. */
export function at(x: number, y: number, height = 0): [x: number, y: number] {
  return [((x - y) * TILE) / 2, ((x + y) * TILE) / 4 - height];
}

/** The same on the screen. */
export function onScreen(view: View, x: number, y: number, height = 0) {
  const [across, down] = at(x, y, height);
  return { x: view.x + across * view.scale, y: view.y + down * view.scale };
}

/** A point of the screen in the room's units. */
export function inRoom({ x, y, scale }: View, point: { x: number; y: number }) {
  return { x: (point.x - x) / scale, y: (point.y - y) / scale };
}

/** The tile under a point of the screen, which may lie outside the room. */
export function tileUnder(view: View, point: { x: number; y: number }): Tile {
  const { x, y } = inRoom(view, point);
  const [across, down] = [x / (TILE / 2), y / (TILE / 4)];
  return { x: Math.floor((across + down) / 2), y: Math.floor((down - across) / 2) };
}
