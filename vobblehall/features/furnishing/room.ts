/** An open room, and what its owner does in it. The scene draws what is here, the column beside it offers what to do. */
import type { FurnitureCatalogue } from '../../../records/furnishing/furniture.ts';
import { type FurniturePiece, homeN, type InteriorView } from '../../../records/furnishing/home.ts';
import {
  type Cells,
  cellsOf,
  hasRoomFor,
  isRug,
  type Layout,
  type PlacedPiece,
} from '../../../records/furnishing/layout.ts';
import type { OwnedNft } from '../../../records/furnishing/nft-studio.ts';

export type StandingPiece = InteriorView['items'][number];
export type Painting = InteriorView['art'][number];
export type FloorObject = InteriorView['objs'][number];
export type Held = { piece: Omit<StandingPiece, 'gx' | 'gy'> } | { object: Omit<FloorObject, 'gx' | 'gy'> };

/** What can be changed in a room. */
export type Content = Pick<InteriorView, 'items' | 'art' | 'objs' | 'wall' | 'floor'>;

/** What a room holds and where, as devices compare it. */
export type Thing = [list: 'items' | 'art' | 'objs' | 'look', name: number | string, ...(number | string)[]];

export interface Cell {
  x: number;
  y: number;
}

export interface RoomState extends InteriorView {
  x: number;
  y: number;
  /** Cells a side. */
  N: number;
  catalogue: FurnitureCatalogue;
  /** One thing at a time is chosen: a piece, or a work of art. Works on the floor are for guests to choose. */
  sel?: StandingPiece | undefined;
  selArt?: Painting | FloorObject | undefined;
  /** What the owner is about to put somewhere. */
  hold?: Held | undefined;
  /** The cell at which it is shown. */
  hover?: Cell | undefined;
  /** All furniture of the owner. */
  store: FurniturePiece[];
  /** The owner's editions, once they were asked for. */
  nfts?: OwnedNft[];
  /** What the server has of it. */
  known: Thing[];
  /** What was sent to be saved last. */
  sent?: Thing[];
  /** The last save from here, of which the answer may still be on its way. */
  saving?: Promise<boolean>;
  /** The save of another device for which its owner hasn't chosen what stays. */
  leftOut?: number;
  /** There is something to save. */
  dirty: boolean;
}

export function newRoom(
  at: Cell,
  view: InteriorView,
  catalogue: FurnitureCatalogue,
  store: FurniturePiece[],
): RoomState {
  return { ...view, ...at, N: homeN(view.item), catalogue, store, known: thingsIn(view), dirty: false };
}

/** The cells that something in the hand would cover: those from the given one on, but never behind a wall. */
export function cellsInHand({ N, catalogue, hold }: RoomState, { x, y }: Cell): Cells | undefined {
  if (!hold) return undefined;
  const cells =
    'piece' in hold ? cellsOf(catalogue, { ...hold.piece, gx: x, gy: y }) : { gx: x, gy: y, w: 1, d: 1 };
  const inside = (from: number, length: number) => Math.max(0, Math.min(from, N - length));
  return { ...cells, gx: inside(x, cells.w), gy: inside(y, cells.d) };
}

/** Whether what is in the hand may be put there. */
export function fits(room: RoomState, cells: Cells) {
  const flat = Boolean(room.hold && 'piece' in room.hold && isRug(room.hold.piece.code));
  return hasRoomFor(room, room.catalogue, cells, { flat });
}

/** Where what is in the hand has room, as near to the middle as can be, and rather before other things than behind them. */
export function firstPlace(room: RoomState): Cell | undefined {
  const away = ({ gx, gy, w, d }: Cells) => (2 * gx + w - room.N) ** 2 + (2 * gy + d - room.N) ** 2;
  const places = Array.from({ length: room.N ** 2 }, (_, index) =>
    cellsInHand(room, { x: index % room.N, y: Math.floor(index / room.N) }),
  );
  const [nearest] = places
    .filter((cells) => cells !== undefined)
    .filter((cells) => fits(room, cells))
    .sort((one, other) => away(one) - away(other) || other.gx + other.gy - one.gx - one.gy);
  return nearest && { x: nearest.gx, y: nearest.gy };
}

/** Puts down what is in the hand, and tells whether it has found its place. */
export function putDown(room: RoomState, cell: Cell) {
  const { hold } = room;
  const cells = cellsInHand(room, cell);
  if (!hold || !cells || !fits(room, cells)) return false;
  const { gx, gy } = cells;
  if ('piece' in hold) {
    room.sel = { ...hold.piece, gx, gy };
    room.items = [...room.items, room.sel];
  } else room.objs = [...room.objs, { ...hold.object, gx, gy }];
  emptyHand(room);
  room.dirty = true;
  return true;
}

/** Nothing is shown any longer where it would have stood. */
export function emptyHand(room: RoomState) {
  room.hold = undefined;
  room.hover = undefined;
}

/** Turns what is in the hand, or a piece where it stands; false when it has no room for that. */
export function turn(room: RoomState) {
  const { hold, sel, catalogue } = room;
  if (hold) {
    if ('piece' in hold) hold.piece.r = (hold.piece.r + 1) % 4;
    return true;
  }
  if (!sel) return false;
  const r = (sel.r + 1) % 4;
  const cells = cellsOf(catalogue, { ...sel, r });
  if (!hasRoomFor(room, catalogue, cells, { except: sel, flat: isRug(sel.code) })) return false;
  sel.r = r;
  room.dirty = true;
  return true;
}

/** Puts the chosen piece back into storage. */
export function storePiece(room: RoomState) {
  room.items = room.items.filter((item) => item !== room.sel);
  room.sel = undefined;
  room.dirty = true;
}

/** Takes the chosen piece into the hand. */
export function pickUp(room: RoomState) {
  const { sel } = room;
  if (!sel) return;
  storePiece(room);
  room.hold = { piece: sel };
  room.hover = { x: sel.gx, y: sel.gy };
}

/** Hangs a painting where the walls are free, and tells whether they were. */
export function hang(room: RoomState, painting: Omit<Painting, 'wall' | 'pos'>) {
  const places = [0, 1].flatMap((wall) => Array.from({ length: room.N - 1 }, (_, pos) => ({ wall, pos })));
  const free = places.find(
    ({ wall, pos }) => !room.art.some((other) => other.wall === wall && other.pos === pos),
  );
  if (!free) return false;
  room.selArt = { ...painting, ...free };
  room.art = [...room.art, room.selArt];
  room.sel = undefined;
  room.dirty = true;
  return true;
}

/** The room as the server keeps it. */
export function layoutOf({
  items,
  art,
  objs,
  saved,
  home,
}: RoomState): Layout & { saved: number; home: number } {
  return {
    items: items.map(({ id, gx, gy, r }): PlacedPiece => ({ id, gx, gy, r })),
    art: art.map(({ nft, wall, pos }) => ({ nft, wall, pos })),
    objs: objs.map(({ nft, gx, gy }) => ({ nft, gx, gy })),
    saved,
    home,
  };
}

export function thingsIn({ items, art, objs, wall, floor }: Content): Thing[] {
  return [
    ...items.map(({ id, gx, gy, r }): Thing => ['items', id, gx, gy, r]),
    ...art.map(({ nft, wall, pos }): Thing => ['art', nft, wall, pos]),
    ...objs.map(({ nft, gx, gy }): Thing => ['objs', nft, gx, gy]),
    ['look', 'wall', wall],
    ['look', 'floor', floor],
  ];
}
