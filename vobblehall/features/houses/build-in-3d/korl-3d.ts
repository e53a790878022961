import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import type { Cell, Corner, Segment } from '../builder/editing/edit.ts';
import { type Editor, type Hover, newEditor, type Tool } from '../builder/editor.ts';
import { addWorks } from '../drawing/works.ts';
import { LVH, WH } from '../view-3d/heights.ts';
import type { WallMode } from '../view-3d/open-walls.ts';
import { storeysAt } from '../view-3d/storeys.ts';
import { showHouse } from '../view-3d/viewer.ts';
import { Ghost } from './ghost.ts';
import { Marks } from './marks.ts';

interface Options {
  /** The element that receives the pointer events; by default the host. */
  events?: HTMLElement;
  /** Called when two fingers or the right mouse button start to turn the house. */
  onGesture?: () => void;
  /** Whether one finger also turns the house. */
  dragTurn?: boolean;
}

interface HouseOptions {
  /** Set while the house is being built, up to storey `lvl`. */
  edit?: boolean;
  lvl?: number;
  walls?: WallMode;
  roof?: boolean;
  roofPrev?: boolean;
  /** The URLs of players' works, by id. */
  art?: ReadonlyMap<number, string>;
}

interface Overlay {
  tool?: Tool;
  hover?: { x: number; y: number; cx: number; cy: number; seg: Segment | null };
  /** The corners of a room that is being drawn, and the ends of a wall. */
  room?: readonly [Corner, Corner];
  drag?: Corner;
  dragTo?: Corner;
  ghost?: { code: string; rot: number };
  sel?: Cell;
}

const TOP_STOREY = 3;
const EMPTY_EDITOR = newEditor({ stored: () => ({}) } as Editor['mode']);

/** Shows a house in 3D for other scripts of the page. Returns null if the device doesn't support it. */
function create(host: HTMLElement, { events = host, onGesture, dragTurn = false }: Options = {}) {
  const start = { design: {}, storey: TOP_STOREY, walls: 'cut', hasRoof: false } as const;
  const house = showHouse(host, start, {
    ...{ pointer: events, draws: !dragTurn },
    ...(onGesture && { began: onGesture }),
  });
  if (!house) return null;
  const marks = new Marks(house.group);
  const ghost = new Ghost(house.group, house.light);
  let editor = EMPTY_EDITOR;
  let marked: Overlay = {};

  function mark() {
    const now = { ...editor, ...toolOf(marked) };
    marks.show(now);
    ghost.show(now, storeysAt(now.d));
  }

  return {
    canvas: host.querySelector('canvas'),
    set(
      design: HouseDesign | null,
      { edit, lvl = 0, walls = 'cut', roof, roofPrev, art }: HouseOptions = {},
    ) {
      if (art) addWorks(Object.fromEntries(art));
      editor = { ...EMPTY_EDITOR, d: design ?? {}, lvl, roofPrev: !edit || roofPrev === true };
      const hasRoof = Boolean(roof || roofPrev);
      mark();
      house.show({ design: editor.d, storey: edit ? lvl : TOP_STOREY, walls, hasRoof });
    },
    overlay(next: Overlay) {
      marked = next;
      mark();
      house.request();
    },
    pick: (clientX: number, clientY: number, lvl = 0) => house.spotAt(clientX, clientY, LVH * lvl),
    rot: house.turn,
    zoom: house.zoom,
    tilt: house.tilt,
    render: house.request,
    shot: house.shot,
    dispose() {
      marks.free();
      ghost.free();
      house.close();
    },
  };
}

/** Converts an overlay to the state of the house builder, which draws the same marks. */
function toolOf({ tool = 'select', hover, room, drag, dragTo, ghost, sel }: Overlay): Partial<Editor> {
  const at = (corner: Corner): Hover => ({
    ...{ place: corner, cell: corner, corner, segment: null, item: null },
  });
  const drawn = (from: Corner, to: Corner) => ({
    hover: at(to),
    drag: { from: at(from), before: {}, refusal: '' },
  });
  const shared = { sel: sel ?? null };
  if (room) return { ...shared, tool: 'room', ...drawn(...room) };
  if (drag && dragTo) return { ...shared, tool: 'wall', ...drawn(drag, dragTo) };
  if (!hover) return { ...shared, tool };
  const { x, y, cx, cy, seg } = hover;
  return {
    ...shared,
    ...{ tool: ghost ? 'item' : tool, ipick: ghost?.code ?? '', rot: ghost?.rot ?? 0 },
    hover: { place: [x, y], cell: [x, y], corner: [cx, cy], segment: seg, item: null },
  };
}

export const korl3d = { create, LVH, WH };

/** Exposes the 3D view to all scripts of the page, once it is loaded. */
export function install() {
  globalThis.KORL3D = korl3d;
}
