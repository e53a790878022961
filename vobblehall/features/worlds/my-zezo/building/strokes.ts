import type { MyZezoCell } from '../../../../../records/worlds/my-zezo/city.ts';
import { sfx } from '../../../../core/sounds.ts';
import type { Stroke } from '../../../../map/controls/pointer-input.ts';
import { back, type Change, changesBetween, withChanges } from '../../../../map/sync/changes.ts';
import { plotUnder } from '../../../../map/view/camera.ts';
import { extendPath } from '../../drawn-path.ts';
import {
  keyOf,
  landSide,
  MC,
  MY_ZEZO_START,
  mcCells,
  mcMap,
  mcMine,
  setCells,
  type Tile,
  tilesOf,
} from '../state.ts';
import { addUndoStep, rememberBuilt, withBuilt } from './edit.ts';

/** Drawing with a finger builds a row if it starts on free land or on the same kind. Otherwise it moves the map. */
export function strokeIn(px: number, py: number): Stroke | undefined {
  const [u, v] = placeUnder(px, py);
  const start: Tile = [Math.round(u), Math.round(v)];
  const isOnLand = Math.min(...start) >= 0 && Math.max(...start) < landSide();
  if (!mcMine() || MC.tool !== 'place' || !MC.isTaken || !isOnLand) return;
  const standing = mcMap().get(keyOf(...start))?.[2];
  if ((standing ?? MC.pick) === MC.pick) return drawRow(start);
}

/** Builds on free tiles while the finger moves, as one step that can be undone. */
function drawRow(start: Tile): Stroke {
  let path = [start];
  let drawn: Change<MyZezoCell>[] = [];
  const show = () => {
    const before = withChanges(mcCells(), back(drawn));
    const occupied = new Set(before.map(([x, y]) => keyOf(x, y)));
    const now = withBuilt(
      before,
      path.filter((tile) => !occupied.has(keyOf(...tile))),
    );
    drawn = changesBetween(before, now);
    const changed = changesBetween(mcCells(), now);
    if (changed.length) setCells(now, tilesOf(changed));
  };
  return {
    to(px, py) {
      const last = String(path);
      path = extendPath(path, ...placeUnder(px, py), landSide()) as Tile[];
      if (String(path) !== last || !drawn.length) show();
    },
    end() {
      if (!drawn.length) return;
      addUndoStep(drawn);
      rememberBuilt(path.at(-1));
      sfx('build');
    },
    cancel() {
      path = [];
      show();
    },
  };
}

/** Returns the position under a finger in tiles, with fractions. */
function placeUnder(px: number, py: number): Tile {
  const { x, y } = plotUnder(px, py) ?? { x: 0, y: 0 };
  return [x - MY_ZEZO_START, y - MY_ZEZO_START];
}
