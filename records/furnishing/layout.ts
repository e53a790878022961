/** The rules for placing things in a room. The page shows them, and the server enforces them. */
import { type FurnitureCatalogue, fFoot } from './furniture.ts';

/** The cell with the smallest x and y, and the number of quarter turns. */
export interface PlacedPiece {
  id: number;
  gx: number;
  gy: number;
  r: number;
}

/** Wall 0 runs along y = 0, wall 1 along x = 0. Each has one position less than the room has cells. */
interface HungArt {
  nft: number;
  wall: number;
  pos: number;
}

interface PlacedObject {
  nft: number;
  gx: number;
  gy: number;
}

/** The argument of `empire_interior_save`. */
export interface Layout {
  items: PlacedPiece[];
  art: HungArt[];
  objs: PlacedObject[];
}

type StandingPiece = PlacedPiece & { code: string };

interface FurnishedRoom {
  N: number;
  items: readonly StandingPiece[];
  objs: readonly PlacedObject[];
}

export interface Cells {
  gx: number;
  gy: number;
  w: number;
  d: number;
}

export function isRug(code: string) {
  return code === 'rug';
}

export function cellsOf(
  catalogue: FurnitureCatalogue,
  { code, gx, gy, r }: Omit<StandingPiece, 'id'>,
): Cells {
  const [w, d] = fFoot(catalogue.get(code), r);
  return { gx, gy, w, d };
}

function overlap(one: Cells, other: Cells) {
  const isBeside = one.gx + one.w <= other.gx || other.gx + other.w <= one.gx;
  return !isBeside && one.gy + one.d > other.gy && other.gy + other.d > one.gy;
}

/** Whether these cells are free. Ignores `except`, the piece or object that is being moved or rotated. */
export function hasRoomFor(
  { N, items, objs }: FurnishedRoom,
  catalogue: FurnitureCatalogue,
  cells: Cells,
  { except, flat = false }: { except?: object | undefined; flat?: boolean } = {},
) {
  const { gx, gy, w, d } = cells;
  if (gx < 0 || gy < 0 || gx + w > N || gy + d > N) return false;
  if (flat) return true;
  if (objs.some((other) => other !== except && overlap(cells, { ...other, w: 1, d: 1 }))) return false;
  return !items.some(
    (other) => other !== except && !isRug(other.code) && overlap(cells, cellsOf(catalogue, other)),
  );
}

/** Whether a whole layout follows the rules. */
export function isValidLayout(room: FurnishedRoom & Pick<Layout, 'art'>, catalogue: FurnitureCatalogue) {
  const { N, items, objs, art } = room;
  const places = art.map(({ wall, pos }) => `${wall} ${pos}`);
  return (
    items.every((item) =>
      hasRoomFor(room, catalogue, cellsOf(catalogue, item), { except: item, flat: isRug(item.code) }),
    ) &&
    objs.every((object) => hasRoomFor(room, catalogue, { ...object, w: 1, d: 1 }, { except: object })) &&
    art.every(({ wall, pos }) => (wall === 0 || wall === 1) && pos >= 0 && pos <= N - 2) &&
    new Set(places).size === places.length
  );
}
