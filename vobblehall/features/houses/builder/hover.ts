import type { HouseDesign, Item, Wall } from '../../../../records/houses/house-design.ts';
import { type Cell, type Corner, isAt, levelOf, type Segment } from './editing/edit.ts';
import { cornerNear, wallNear } from './editing/walls.ts';
import type { Editor, Hover } from './editor.ts';
import type { BuilderView } from './view.ts';

/** How far beside a wall a press still hits it, in cells. */
const WALL_TOLERANCE = 0.8;
/** The heights at which to look for pieces, in storeys. Most pieces are up to half a storey high. */
const PIECE_HEIGHTS = [0, 0.25, 0.5];
/** Taller pieces: the height of their upper part in storeys, and its radius in cells. */
const TALL_PIECES = new Map<string, readonly [up: number, around: number]>([
  ['tree', [1, 0.9]],
  ['t_pine', [1.1, 0.5]],
  ['t_palm', [1, 0.9]],
  ['lamp', [1, 0.2]],
  ['d_bench', [1, 0.2]],
  ['d_gazebo', [1, 0.9]],
  ['d_playground', [0.7, 0.5]],
  ['bookshelf', [0.7, 0.5]],
  ['fireplace', [0.8, 0.5]],
  ['fridge', [0.8, 0.5]],
  ['wardrobe', [0.8, 0.5]],
  ['stairs', [1.2, 0.5]],
]);
/** The radius within which a press still hits something thin, if there is nothing else, in cells. */
const TOUCH_TOLERANCE = 0.4;
/** The heights at which to look for tall pieces, from above. */
const TALL_HEIGHTS = [1.2, 1.1, 1, 0.9, 0.8, 0.7, 0.6];
/** The heights at which to look for walls. From above, as walls in front hide those behind. */
const WALL_HEIGHTS = [1, 0.75, 0.5, 0.25, 0.1];
/** Higher than all walls. At this height, the pointer is in front of the wall that it points at. */
const ABOVE_WALLS = 1.25;
/** How near to a wall a press hits its face, in cells: half the step between two heights, and some tolerance. */
const FACE_TOLERANCE = 0.3;

export function hoverAt(view: BuilderView, editor: Editor, clientX: number, clientY: number): Hover | null {
  const at = (up: number) => view.placeAt(clientX, clientY, editor, up);
  const place = at(0);
  const places = (heights: number[]) => heights.flatMap((up) => [at(up) ?? []].filter(isPlace));
  if (!place) return null;
  const { lvl, drag, d } = editor;
  const below = hoverOn(editor, place);
  const face = faceAt(drag?.before ?? d, lvl, places(WALL_HEIGHTS), (wall) => view.isTall(editor, wall));
  const { g } = levelOf(drag?.before ?? d, lvl);
  const low = places(PIECE_HEIGHTS).map((higher) => hoverOn(editor, higher).item);
  const before = face && at(ABOVE_WALLS);
  return {
    ...below,
    ...(before && { cell: cellBefore(face, before) }),
    segment: face ?? below.segment,
    item: tallAt(g, at) ?? low.find(Boolean) ?? tallAt(g, at, TOUCH_TOLERANCE),
  };
}

/** Returns the cell of the foremost piece whose upper part is at the pointer. */
function tallAt(pieces: readonly Item[], at: (up: number) => Corner | null, finger = 0): Cell | null {
  for (const up of TALL_HEIGHTS) {
    const place = at(up);
    const piece = pieces.find(([x, y, code]) => {
      const [top, around] = TALL_PIECES.get(code) ?? [0, 0];
      const reach = Math.max(around, finger);
      return place && up <= top && Math.hypot(place[0] - x - 0.5, place[1] - y - 0.5) <= reach;
    });
    if (piece) return [piece[0], piece[1]];
  }
  return null;
}

/** A press on a high wall means the cell in front of it, as the one behind is hidden. */
function cellBefore([x, y, direction]: Segment, [nearX, nearY]: Corner): Cell {
  if (direction === 'h') return [x, nearY > y ? y : y - 1];
  return [nearX > x ? x : x - 1, y];
}

/** Returns what is at a point of the edited storey's floor. */
export function hoverOn({ drag, d, lvl }: Editor, place: Corner): Hover {
  const design = drag?.before ?? d;
  const cell = cellAt(place);
  return {
    ...{ place, cell, corner: cornerNear(place) },
    segment: wallNear(design, lvl, place, WALL_TOLERANCE),
    item: levelOf(design, lvl).g.some(isAt(cell)) ? cell : null,
  };
}

function isPlace(place: Corner | never[]): place is Corner {
  return place.length === 2;
}

function cellAt([x, y]: Corner): Cell {
  return [Math.floor(x), Math.floor(y)];
}

/** Returns the high wall whose face is at one of these points. */
function faceAt(design: HouseDesign, storey: number, places: Corner[], isTall: (wall: Wall) => boolean) {
  const tall = levelOf(design, storey).w.filter(isTall);
  for (const place of places) {
    const wall = wallNear({ w: tall }, 0, place, FACE_TOLERANCE);
    if (wall) return wall;
  }
  return null;
}
