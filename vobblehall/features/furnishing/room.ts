/**
 * The state of an open room, and the owner's actions on it. The scene draws it; the column beside it offers the
 * actions.
 */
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

/** The parts of a room that its owner can change. */
export type Content = Pick<InteriorView, 'items' | 'art' | 'objs' | 'wall' | 'floor'>;

/** An item with its position, or a colour, in a form that can be compared between devices. */
export type Thing = [list: 'items' | 'art' | 'objs' | 'look', name: number | string, ...(number | string)[]];

export interface Cell {
  x: number;
  y: number;
}

export interface RoomState extends InteriorView {
  x: number;
  y: number;
  /** The number of cells on each side. */
  N: number;
  catalogue: FurnitureCatalogue;
  /** The selected piece or work of art; never both. Only visitors can select works on the floor. */
  sel?: StandingPiece | undefined;
  selArt?: Painting | FloorObject | undefined;
  /** The item that the owner is about to place. */
  hold?: Held | undefined;
  /** The cell under the pointer, at which a held item is previewed. */
  hover?: Cell | undefined;
  /** All furniture of the owner, in this room or not. */
  store: FurniturePiece[];
  /** The owner's editions. Undefined until they are loaded. */
  nfts?: OwnedNft[];
  /** The content that the server has. */
  known: Thing[];
  /** The content of the last save. */
  sent?: Thing[];
  /** The last save, which may still be running. */
  saving?: Promise<boolean>;
  /** The version of another device whose conflicts the owner hasn't resolved. */
  unresolvedVersion?: number;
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

/** Returns the cells that the held item would cover from the given one on, moved inside the walls. */
export function cellsOfHeld({ N, catalogue, hold }: RoomState, { x, y }: Cell): Cells | undefined {
  if (!hold) return undefined;
  const cells =
    'piece' in hold ? cellsOf(catalogue, { ...hold.piece, gx: x, gy: y }) : { gx: x, gy: y, w: 1, d: 1 };
  const inside = (from: number, length: number) => Math.max(0, Math.min(from, N - length));
  return { ...cells, gx: inside(x, cells.w), gy: inside(y, cells.d) };
}

export function fits(room: RoomState, cells: Cells) {
  const flat = Boolean(room.hold && 'piece' in room.hold && isRug(room.hold.piece.code));
  return hasRoomFor(room, room.catalogue, cells, { flat });
}

/** Finds the free place nearest to the middle. Of two equally near, takes the one closer to the camera. */
export function firstPlace(room: RoomState): Cell | undefined {
  const away = ({ gx, gy, w, d }: Cells) => (2 * gx + w - room.N) ** 2 + (2 * gy + d - room.N) ** 2;
  const places = Array.from({ length: room.N ** 2 }, (_, index) =>
    cellsOfHeld(room, { x: index % room.N, y: Math.floor(index / room.N) }),
  );
  const [nearest] = places
    .filter((cells) => cells !== undefined)
    .filter((cells) => fits(room, cells))
    .sort((one, other) => away(one) - away(other) || other.gx + other.gy - one.gx - one.gy);
  return nearest && { x: nearest.gx, y: nearest.gy };
}

/** Places the held item. Returns false if it doesn't fit. */
export function placeHeld(room: RoomState, cell: Cell) {
  const { hold } = room;
  const cells = cellsOfHeld(room, cell);
  if (!hold || !cells || !fits(room, cells)) return false;
  const { gx, gy } = cells;
  if ('piece' in hold) {
    room.sel = { ...hold.piece, gx, gy };
    room.items = [...room.items, room.sel];
  } else room.objs = [...room.objs, { ...hold.object, gx, gy }];
  clearHeld(room);
  room.dirty = true;
  return true;
}

/** Also removes the preview. */
export function clearHeld(room: RoomState) {
  room.hold = undefined;
  room.hover = undefined;
}

/** Rotates the held item, or the selected piece. Returns false if there is no room. */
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

export function storePiece(room: RoomState) {
  room.items = room.items.filter((item) => item !== room.sel);
  room.sel = undefined;
  room.dirty = true;
}

export function pickUp(room: RoomState) {
  const { sel } = room;
  if (!sel) return;
  storePiece(room);
  room.hold = { piece: sel };
  room.hover = { x: sel.gx, y: sel.gy };
}

/** Hangs a painting at the first free place. Returns false if the walls are full. */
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

/** The room in the format of the server. */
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
