import { CARS, type HouseDesign } from '../../../../records/houses/house-design.ts';
import type { Cell, Corner, Edit, Segment } from './editing/edit.ts';
import type { BuilderMode, WorkToPut } from './mode.ts';
import { isEmpty, isSameHouse } from './same-house.ts';

/** What a press on the drawing does. With `none`, players only look around. */
export type Tool =
  'select' | 'room' | 'wall' | 'open' | 'paint' | 'floor' | 'stairs' | 'item' | 'erasew' | 'erase' | 'none';

/** The tabs of the tool bar. Garden pieces and furniture share a tool, and the roof has none. */
export type Tab = Exclude<Tool, 'item' | 'none'> | 'roof' | 'garden' | 'furn';

export interface Hover {
  /** The exact position, in cells from the lot's back corner. */
  place: Corner;
  /** The cell under the pointer. It may lie outside the lot. */
  cell: Cell;
  corner: Corner;
  /** The wall under the pointer, or the nearest one. Null if none is near. */
  segment: Segment | null;
  /** The cell of the piece under the pointer. Most pieces also cover cells behind them. */
  item: Cell | null;
}

export interface Drag {
  from: Hover;
  /** The design before the press. Until it ends, `d` is a preview. */
  before: HouseDesign;
  /** Why the change is refused, as a text for the player. */
  refusal: string;
}

export interface Editor {
  mode: BuilderMode;
  /** The current design. Changes replace it and never modify it. */
  d: HouseDesign;
  /** Earlier designs for undo, the latest last. */
  past: HouseDesign[];
  /** The stored design that this one is based on. Another page may have stored a newer one. */
  base: HouseDesign;
  tab: Tab;
  tool: Tool;
  /** The edited storey, from 0 on the ground to 3. */
  lvl: number;
  /** The selected pieces: a door or window, a floor, the floor of new rooms, an item, and the model of a parked car. */
  opening: string;
  floor: string;
  rpick: string;
  ipick: string;
  carm: string;
  /** The id of the player's work to place next. */
  work: number;
  /** The selected paint. Undefined for the colour of the whole house. */
  paintc: string | undefined;
  /** The rotation of the next piece, as the side of the wall behind it. */
  rot: number;
  /** The cell of the selected piece, and whether the next tap moves it. */
  sel: Cell | null;
  moving: boolean;
  hover: Hover | null;
  drag: Drag | null;
  /** How the edited storey's walls are drawn: low in front, all high, or all low. */
  walls: 'cut' | 'up' | 'down';
  /** Whether the whole house is shown, with its roof. */
  roofPrev: boolean;
}

export function newEditor(mode: BuilderMode): Editor {
  return {
    mode,
    d: mode.stored(),
    base: mode.stored(),
    past: [],
    ...{ tab: 'wall', tool: 'wall', lvl: 0 },
    ...{ opening: 'door', floor: 'f_wood', rpick: 'f_wood', ipick: 'tree', carm: CARS[1] ?? '', work: 0 },
    ...{ paintc: '#e9d5b7', rot: 0, sel: null, moving: false, hover: null, drag: null },
    ...{ walls: 'cut', roofPrev: false },
    ...(mode.work && withWork(mode.work)),
  };
}

function withWork({ id: work, isThing }: WorkToPut): Partial<Editor> {
  return isThing
    ? { tab: 'furn', tool: 'item', ipick: 'obj', work }
    : { tab: 'open', tool: 'open', opening: 'artw', work };
}

/** The number of changes that can be undone. */
const MAX_UNDO_STEPS = 60;

/** Applies a change that can be undone. Returns why it is refused, or an empty string. */
export function change(editor: Editor, edit: Edit) {
  if (typeof edit === 'string') return edit;
  if (edit === editor.d) return '';
  editor.past = [...editor.past, editor.d].slice(-MAX_UNDO_STEPS);
  editor.d = edit;
  return '';
}

/** Returns false if there is nothing to undo. */
export function undo(editor: Editor) {
  const before = editor.past.at(-1);
  if (!before) return false;
  editor.past = editor.past.slice(0, -1);
  editor.d = before;
  // Another device may have stored this design in the meantime. Then the next changes are based on it.
  if (isSameHouse(before, editor.mode.stored())) editor.base = before;
  Object.assign(editor, { sel: null, moving: false, drag: null });
  // After everything is undone, starts again with the first tool.
  if (isEmpty(before)) Object.assign(editor, { tab: 'wall', tool: 'wall', lvl: 0 });
  return true;
}

const FIRST_ROOF = { s: 'gable', c: '#a5402d' } as const;

/** Shows the whole house with its roof, or its rooms again. Adds a roof if there is none. */
export function showRoof(editor: Editor, isShown: boolean) {
  editor.roofPrev = isShown;
  const { d } = editor;
  if (isShown && (d.roof?.s ?? 'none') === 'none')
    change(editor, { ...d, roof: { ...FIRST_ROOF, ...d.roof, s: 'gable' } });
}
