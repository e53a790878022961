import type { MyZezoCell } from '../../../../../records/worlds/my-zezo/city.ts';
import { sfx } from '../../../../core/sounds.ts';
import {
  back,
  type Change,
  changesBetween,
  unchangedSince,
  withChanges,
} from '../../../../map/sync/changes.ts';
import { isHabitualPress } from '../../../../panel/double-press.ts';
import { DIRECTIONS, streets } from '../land/streets.ts';
import { land } from '../places.ts';
import { mcSaveSoon } from '../saving/saving.ts';
import { keyOf, MC, mcCells, mcMap, setCells, type Tile, tilesOf } from '../state.ts';

const MAX_UNDO_STEPS = 100;

/** The undo history. The latest step is the last one. */
let steps: Change<MyZezoCell>[][] = [];

let lastBuilt: Tile | undefined;

/** Uses the player's tool on a tile. */
export function mcApply(x: number, y: number) {
  const standing = mcMap().get(keyOf(x, y));
  if (MC.tool === 'place') return build([[x, y]]);
  if (!standing) return;
  if (MC.tool === 'erase') {
    // A double press must not remove the building behind, too.
    if (isHabitualPress()) return;
    step(mcCells().filter((cell) => cell !== standing));
    sfx('cash');
  } else if (standing[2] !== 'road') {
    const [, , code, facing] = standing;
    step(mcCells().map((cell) => (cell === standing ? [x, y, code, (facing + 1) % 4] : cell)));
    sfx('click');
  }
}

export function build(tiles: readonly Tile[]) {
  step(withBuilt(mcCells(), tiles));
  rememberBuilt(tiles.at(-1));
  sfx('build');
}

/** The tile that was built on last, until the player picks something else. */
export function builtLast() {
  const isSame = lastBuilt && MC.tool === 'place' && mcMap().get(keyOf(...lastBuilt))?.[2] === MC.pick;
  return isSame ? lastBuilt : undefined;
}

export function rememberBuilt(tile: Tile | undefined) {
  lastBuilt = tile;
}

export function withBuilt(cells: readonly MyZezoCell[], tiles: readonly Tile[]): MyZezoCell[] {
  const keys = new Set(tiles.map((tile) => keyOf(...tile)));
  const built = tiles.map(([x, y]): MyZezoCell => [x, y, MC.pick, facingAt(x, y)]);
  return [...cells.filter(([x, y]) => !keys.has(keyOf(x, y))), ...built];
}

/** By default, buildings face a street, or else the viewer. */
export function facingAt(x: number, y: number) {
  if (MC.rot >= 0) return MC.rot;
  const { quartersOnScreen } = land();
  const sides = [0, 1, 2, 3].sort((one, other) => quartersOnScreen(one) - quartersOnScreen(other));
  // Facings count anticlockwise from +y, directions clockwise from +x.
  const hasStreet = (facing: number) => {
    const [dx, dy] = DIRECTIONS[(5 - facing) % 4] as Tile;
    return streets().has(x + dx, y + dy);
  };
  return sides.find(hasStreet) ?? sides[0] ?? 0;
}

function step(cells: MyZezoCell[]) {
  const changes = changesBetween(mcCells(), cells);
  if (!changes.length) return;
  setCells(cells, tilesOf(changes));
  addUndoStep(changes);
}

/** Adds a tap or a stroke to the undo history. */
export function addUndoStep(changes: Change<MyZezoCell>[]) {
  steps = [...steps, changes].slice(-MAX_UNDO_STEPS);
  mcSaveSoon();
}

/** The changes that undo a step. What another device has built there since stays. */
function remainingUndo(changes: Change<MyZezoCell>[]) {
  return unchangedSince(mcCells(), back(changes));
}

export function canUndo() {
  return steps.findLastIndex((changes) => remainingUndo(changes).length) >= 0;
}

export function undo() {
  let changes: Change<MyZezoCell>[] = [];
  while (steps.length && !changes.length) changes = remainingUndo(steps.pop() ?? []);
  if (!changes.length) return;
  setCells(withChanges(mcCells(), changes), tilesOf(changes));
  mcSaveSoon();
  sfx('click');
}

export function clearUndoHistory() {
  steps = [];
  lastBuilt = undefined;
}
