import { FIRST_SIZE, type MyZezoCell, type MyZezoCity } from '../../../../records/worlds/my-zezo/city.ts';
import { verified } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import type { Layer } from '../../../map/frame/layers.ts';
import type { Change } from '../../../map/sync/changes.ts';

export const MY_ZEZO = 7;
/** Its land lies so many plots beside the main city. */
export const MY_ZEZO_START = 600;

/** Tiles of meadow and woods around it. */
export const AROUND = 6;

/** Under this key the device keeps what the server may not have yet. */
export const UNSENT = 'korl-my-zezo';

export type Tool = 'place' | 'turn' | 'erase';
export type Tile = readonly [x: number, y: number];

/** The small city on screen, and what the player builds it with. */
export const MC = {
  /** The player's own one, with all that was built since it was read; null until then. */
  me: null as MyZezoCity | null,
  /** That of somebody else, while the player is there. */
  view: null as MyZezoCity | null,
  tool: 'place' as Tool,
  /** The code of what is built, and which way it faces; below 0, it looks at its street. */
  pick: 'ck_cottage',
  rot: -1,
  /** Whether the player has taken that in hand: until then, a finger that comes to look around moves the map. */
  isTaken: false,
  /** Whether the server has everything, gets it in a moment, or can't be reached. */
  saving: 'saved' as 'saved' | 'soon' | 'later',
};

/** The city on screen. */
export function mcCur() {
  return MC.view ?? MC.me;
}

/** Whether the player may build there. */
export function mcMine() {
  return verified() && !MC.view && MC.me !== null;
}

export function mcCells(): readonly MyZezoCell[] {
  return mcCur()?.data.c ?? [];
}

/** Tiles along each side of the land on screen. */
export function landSide() {
  return mcCur()?.size ?? FIRST_SIZE;
}

/** The middle of all that is built, or of the empty land, in plots. */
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

/** What stands on each tile, by `keyOf`. */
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

/** Something else stands on these tiles, or without any, another city is on screen. */
export const cityChanged = slot((_tiles?: readonly Tile[]) => {});

/** The player has another tool in hand. */
export const toolChanged = slot(() => {});

/** `MC.saving` tells something else. */
export const savingChanged = slot(() => {});

/** The server has counted what was built; it told this score before. */
export const citySaved = slot((_scoreBefore: number) => {});

/** What the player builds with, drawn over the city at the end of each frame. */
export const overCity = slot<Layer>(() => {});

/** Puts in what stands in the own city now. Its cells are never changed in place. */
export function layOut(c: MyZezoCell[], tiles: readonly Tile[]) {
  if (!MC.me) return;
  MC.me.data = { c };
  cityChanged(tiles);
}

/** Takes a tool in hand, and what to build with it. */
export function takeTool(tool: Tool, pick = MC.pick) {
  Object.assign(MC, { tool, pick, isTaken: true });
  toolChanged();
}
