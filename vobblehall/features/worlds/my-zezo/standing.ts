import type { StaticObject } from '../../../map/buildings/static-objects.ts';
import { mRot } from '../../../map/view/turns.ts';
import { byDepth } from '../rotatable-grid.ts';
import { isBouncing } from './building/rising.ts';
import { streetLamps } from './land/lamps.ts';
import { wildTrees } from './land/woods.ts';
import { drawBuilding, heightOf } from './pictures.ts';
import { land } from './places.ts';
import { MY_ZEZO, mcCells } from './state.ts';

let cached: { turn: number; things: readonly StaticObject[] } | undefined;
let woods: { turn: number; size: number; things: readonly StaticObject[] } | undefined;

export function standingInCity() {
  const turn = mRot(MY_ZEZO);
  if (cached?.turn !== turn)
    cached = { turn, things: [...woodsAround(), ...buildings(), ...streetLamps()].sort(byDepth) };
  return cached.things;
}

/** Call this when something was built or removed, or when sprites have arrived. */
export function clearStanding() {
  cached = undefined;
}

function woodsAround() {
  const turn = mRot(MY_ZEZO);
  const { size } = land();
  if (woods?.turn !== turn || woods.size !== size) woods = { turn, size, things: wildTrees() };
  return woods.things;
}

function buildings(): StaticObject[] {
  return mcCells().flatMap((cell) => {
    const [x, y, code] = cell;
    if (code === 'road' || isBouncing(x, y)) return [];
    const draw = (surface: CanvasRenderingContext2D, left: number, top: number) =>
      drawBuilding(surface, cell, left, top);
    return [land().objectAt([x, y], draw, { wide: 44, tall: heightOf(code), answers: true })];
  });
}
