import { type HouseDesign, SIDE, STOREYS } from '../../../../records/houses/house-design.ts';
import { pieceOf } from '../../../../records/houses/pieces.ts';
import { isHabitualPress, isSecondPress } from '../../../panel/double-press.ts';
import { type Cell, type Edit, isAt, levelOf } from './editing/edit.ts';
import { erase, isOnLot, layFloor } from './editing/floors.ts';
import { itemAt, moveItem, putItem, putStairs } from './editing/items.ts';
import { addRoom, addWalls, paintWall, putOpening, removeWall } from './editing/walls.ts';
import { change, type Editor, type Hover, type Tool } from './editor.ts';
import { whyNoStorey } from './locks.ts';

/** Returns the result of a drag, based on the design before it. */
type Stroke = (editor: Editor, before: HouseDesign, from: Hover, to: Hover) => Edit;

const STROKES: Record<Tool, Stroke> = {
  room: ({ lvl, rpick }, before, from, to) => addRoom(before, lvl, from.corner, to.corner, rpick),
  wall: ({ lvl }, before, from, to) => addWalls(before, lvl, from.corner, to.corner),
  open: ({ lvl, opening, work }, before, _, to) => putOpening(before, lvl, to.segment, opening, work),
  // Paints every wall on the way, not only the last one.
  paint: ({ lvl, paintc, d }, _before, _from, { segment }) => paintWall(d, lvl, segment, paintc),
  floor: ({ lvl, floor }, before, from, to) =>
    isOnLot(from.cell) ? layFloor(before, lvl, from.cell, clampToLot(to.cell), floor) : before,
  stairs: ({ lvl, rot, mode }, before, _, { cell }) => {
    if (!isOnLot(cell)) return before;
    return whyNoStorey(lvl + 1, mode.level()) || putStairs(before, lvl, cell, rot);
  },
  item: (editor, before, from, to) => {
    const { lvl, ipick: code, carm: car, work } = editor;
    if (itemAt(before, lvl, from.cell)) return dragPiece(editor, before, from.cell, from, to);
    const turn = turnAt(editor, to.cell);
    return isOnLot(to.cell) ? putItem(before, lvl, to.cell, { code, turn, car, work }) : before;
  },
  select: (editor, before, from, to) => {
    if (editor.moving && editor.sel)
      return isOnLot(to.cell) ? moveItem(before, editor.lvl, editor.sel, to.cell) : before;
    return from.item ? dragPiece(editor, before, from.item, from, to) : before;
  },
  // Ignores the second half of a double press, which would hit what was behind or below the removed piece.
  erasew: ({ lvl }, before, _, { segment }) =>
    segment && !isHabitualPress() ? removeWall(before, lvl, segment) : before,
  erase: ({ lvl }, before, _, { item, cell }) =>
    isHabitualPress() ? before : erase(before, lvl, item ?? cell),
  none: (_, before) => before,
};

/**
 * Where the wall behind a piece stands for each rotation, relative to its cell. Rotations that show its front come
 * first.
 */
const WALLS_BEHIND = [
  [0, 0, 0, 'h'],
  [3, 0, 0, 'v'],
  [1, 0, 1, 'h'],
  [2, 1, 0, 'v'],
] as const;

/** Returns the rotation of the next piece. Furniture finds a wall to stand at, unless the player has turned it. */
export function turnAt({ d, lvl, ipick, rot }: Editor, [x, y]: Cell) {
  if (rot || pieceOf(ipick)?.kind !== 'furn') return rot;
  const { w } = levelOf(d, lvl);
  const [turn = rot] =
    WALLS_BEHIND.find(([, dx, dy, direction]) => w.some(isAt([x + dx, y + dy, direction]))) ?? [];
  return turn;
}

function clampToLot([x, y]: Cell): Cell {
  const within = (value: number) => Math.min(SIDE - 1, Math.max(0, value));
  return [within(x), within(y)];
}

/** Moves a piece with the finger. */
function dragPiece({ lvl }: Editor, before: HouseDesign, piece: Cell, from: Hover, to: Hover) {
  const goal = moveWith(piece, from, to);
  return isOnLot(goal) ? moveItem(before, lvl, piece, goal) : before;
}

function moveWith([x, y]: Cell, from: Hover, to: Hover): Cell {
  return [x + to.cell[0] - from.cell[0], y + to.cell[1] - from.cell[1]];
}

/** Starts a drag. If the roof is shown, opens the rooms first. */
export function beginStroke(editor: Editor, from: Hover) {
  if (editor.tool !== 'none') editor.roofPrev = false;
  editor.drag = { from, before: editor.d, refusal: '' };
  followStroke(editor, from);
}

/** Previews the result of lifting the finger here. */
export function followStroke(editor: Editor, to: Hover) {
  editor.hover = to;
  const { drag, tool } = editor;
  if (!drag) return;
  const edit = STROKES[tool](editor, drag.before, drag.from, to);
  drag.refusal = typeof edit === 'string' ? edit : '';
  if (typeof edit !== 'string') editor.d = edit;
  else if (tool !== 'paint') editor.d = drag.before;
}

/** Ends the drag and keeps its result. Returns a message for the player, or an empty string. */
export function endStroke(editor: Editor) {
  const { drag, hover, d, tool, lvl } = editor;
  if (!drag || !hover) return '';
  const { before, from, refusal } = drag;
  cancelStroke(editor);
  change(editor, d);
  const isPainted = tool === 'paint' && d !== before;
  if (refusal && !isPainted) return refusal;
  if (tool === 'select') select(editor, from.item && moveWith(from.item, from, hover), hover);
  // Ignores the second half of a double press, which would select the piece that the first has placed.
  else if (tool === 'item' && itemAt(before, lvl, from.cell) && !isSecondPress()) {
    Object.assign(editor, { tab: 'select', tool: 'select' });
    select(editor, moveWith(from.cell, from, hover), hover);
  } else if (tool === 'stairs' && d !== before)
    return `🪜 Stairs placed and the ${STOREYS[lvl + 1]} is built. Switch to it to draw your rooms upstairs.`;
  return '';
}

function select(editor: Editor, cell: Cell | null, to: Hover) {
  const chosen = editor.moving ? to.cell : cell;
  editor.sel = chosen && itemAt(editor.d, editor.lvl, chosen) ? chosen : null;
  editor.moving = false;
}

/** Discards the drag, as a second finger has started to move the view. */
export function cancelStroke(editor: Editor) {
  if (editor.drag) editor.d = editor.drag.before;
  editor.drag = null;
}
