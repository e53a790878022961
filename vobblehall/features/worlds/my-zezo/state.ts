import { FIRST_SIZE, type MyZezoCell, type MyZezoCity } from '../../../../records/worlds/my-zezo/city.ts';
import { verified } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import type { Layer } from '../../../map/frame/layers.ts';
import type { Change } from '../../../map/sync/changes.ts';

export const MY_ZEZO = 7;
/** The offset of its land from the main city, in plots. */
export const MY_ZEZO_START = 600;

/** Tiles of meadow and woods around the land. */
export const SURROUNDING_TILES = 6;

/** The storage key of unsaved changes. */
export const UNSENT = 'korl-my-zezo';

export type Tool = 'place' | 'turn' | 'erase';
export type Tile = readonly [x: number, y: number];

/** The city on screen, and the player's tool. */
export const MC = {
  /** The player's own city with all unsaved changes. Null until it is loaded. */
  me: null as MyZezoCity | null,
  /** The city that the player visits. */
  view: null as MyZezoCity | null,
  tool: 'place' as Tool,
  /** The code of the building to place, and its direction. Below 0, it faces its street. */
  pick: 'ck_cottage',
  rot: -1,
  /** Whether the player has picked a tool. Until then, a finger moves the map. */
  isTaken: false,
  /** `later` if saving has failed, and will be retried. */
  saving: 'saved' as 'saved' | 'soon' | 'later',
};

/** The city on screen. */
export function mcCur() {
  return MC.view ?? MC.me;
}

/** Whether the player may build in the city on screen. */
export function mcMine() {
  return verified() && !MC.view && MC.me !== null;
}

export function mcCells(): readonly MyZezoCell[] {
  return mcCur()?.data.c ?? [];
}

/** Tiles along each side of the land. */
export function landSide() {
  return mcCur()?.size ?? FIRST_SIZE;
}

/** The middle of all buildings, or of the empty land, in plots. */
export function cityMiddle() {
  const cells = mcCells();
  const middle = (along: 0 | 1) => {
    const places = cells.length ? cells.map((cell) => cell[along]) : [0, landSide() - 1];
    return MY_ZEZO_START + (Math.min(...places) + Math.max(...places)) / 2;
  };
  return { x: middle(0), y: middle(1) };
}

export function keyOf(x: number, y: number) {
  return `${x},${y}`;
}

let index: { cells: unknown; tiles: ReadonlyMap<string, MyZezoCell> } | undefined;

/** By `keyOf`. */
export function mcMap() {
  const cells = mcCells();
  if (index?.cells !== cells)
    index = { cells, tiles: new Map(cells.map((cell) => [keyOf(cell[0], cell[1]), cell])) };
  return index.tiles;
}

export function tilesOf(changes: readonly Change<MyZezoCell>[]): Tile[] {
  return changes.flatMap(({ was, now }) => {
    const cell = now ?? was;
    return cell ? [[cell[0], cell[1]] as const] : [];
  });
}

/** Called when these tiles have changed, or without tiles when another city is on screen. */
export const cityChanged = slot((_tiles?: readonly Tile[]) => {});

export const toolChanged = slot(() => {});

export const savingChanged = slot(() => {});

export const citySaved = slot((_scoreBefore: number) => {});

/** Drawn above the city at the end of each frame. */
export const overCity = slot<Layer>(() => {});

/** Replaces the cells of the player's own city. They are never changed in place, as caches compare them by identity. */
export function setCells(c: MyZezoCell[], tiles: readonly Tile[]) {
  if (!MC.me) return;
  MC.me.data = { c };
  cityChanged(tiles);
}

export function takeTool(tool: Tool, pick = MC.pick) {
  Object.assign(MC, { tool, pick, isTaken: true });
  toolChanged();
}
