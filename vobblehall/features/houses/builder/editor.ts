import { CARS, type HouseDesign } from '../../../../records/houses/house-design.ts';
import type { Cell, Corner, Edit, Segment } from './editing/edit.ts';
import type { BuilderMode, WorkToPut } from './mode.ts';
import { isEmpty, isSameHouse } from './same-house.ts';

/** What a finger does on the drawing; with "none" it only looks. */
export type Tool =
  'select' | 'room' | 'wall' | 'open' | 'paint' | 'floor' | 'stairs' | 'item' | 'erasew' | 'erase' | 'none';

/** What the tool bar shows: pieces of the garden and furniture share a tool, and the roof has none. */
export type Tab = Exclude<Tool, 'item' | 'none'> | 'roof' | 'garden' | 'furn';

/** Where the pointer is on the edited storey. */
export interface Hover {
  /** Exactly, in cells from the lot's farthest corner. */
  place: Corner;
  /** The cell below it, which may lie beside the lot. */
  cell: Cell;
  /** The nearest corner on the lot. */
  corner: Corner;
  /** The wall that is seen there or nearest to it; null where none is near. */
  segment: Segment | null;
  /** The cell of the piece that is seen there: most pieces are higher than their cell. */
  item: Cell | null;
}

/** A finger or a button that is down. */
export interface Drag {
  from: Hover;
  /** The design as it was. While the finger moves, `d` shows what comes of it. */
  before: HouseDesign;
  /** Why nothing comes of it, in words. */
  refusal: string;
}

/** Everything about a house while it is being drawn. */
export interface Editor {
  mode: BuilderMode;
  /** The design as it is now. A change puts another one here and never touches this one. */
  d: HouseDesign;
  /** What it was before each change, the latest last. */
  past: HouseDesign[];
  /** The stored design that the drawing began with, or was saved as: another page may store one meanwhile. */
  base: HouseDesign;
  tab: Tab;
  tool: Tool;
  /** The edited storey, from 0 at the ground to 3. */
  lvl: number;
  /** What is put next: a door or window, a floor, the floor of rooms, a piece, and the model of a parked car. */
  opening: string;
  floor: string;
  rpick: string;
  ipick: string;
  carm: string;
  /** The player's own work that hangs or stands there next. */
  work: number;
  /** The next paint; none for the colour of the whole house. */
  paintc: string | undefined;
  /** The wall behind the next piece, as in a design. */
  rot: number;
  /** The cell of the selected piece, and whether the next tap moves it. */
  sel: Cell | null;
  moving: boolean;
  hover: Hover | null;
  drag: Drag | null;
  /** The edited storey's walls: those in front are low, all are high, or all only show where they stand. */
  walls: 'cut' | 'up' | 'down';
  /** The whole house is shown, with its roof. */
  roofPrev: boolean;
}

export function newEditor(mode: BuilderMode): Editor {
  return {
    mode,
    d: mode.stored(),
    base: mode.stored(),
    past: [],
    ...{ tab: 'room', tool: 'room', lvl: 0 },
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

/** So many changes can be undone. */
const STEPS = 60;

/** Makes a change that can be undone; in words why not, where it can't be made. */
export function change(editor: Editor, edit: Edit) {
  if (typeof edit === 'string') return edit;
  if (edit === editor.d) return '';
  editor.past = [...editor.past, editor.d].slice(-STEPS);
  editor.d = edit;
  return '';
}

/** Takes the last change back; false where there is none. */
export function undo(editor: Editor) {
  const before = editor.past.at(-1);
  if (!before) return false;
  editor.past = editor.past.slice(0, -1);
  editor.d = before;
  // Another device may have stored it since the drawing began: whoever is back there goes on from that.
  if (isSameHouse(before, editor.mode.stored())) editor.base = before;
  Object.assign(editor, { sel: null, moving: false, drag: null });
  // Whoever has taken all of it back begins anew.
  if (isEmpty(before)) Object.assign(editor, { tab: 'room', tool: 'room', lvl: 0 });
  return true;
}

const FIRST_ROOF = { s: 'gable', c: '#a5402d' } as const;

/** Shows the whole house with its roof, or its rooms again. Houses without a roof get one. */
export function showRoof(editor: Editor, isShown: boolean) {
  editor.roofPrev = isShown;
  const { d } = editor;
  if (isShown && (d.roof?.s ?? 'none') === 'none')
    change(editor, { ...d, roof: { ...FIRST_ROOF, ...d.roof, s: 'gable' } });
}
