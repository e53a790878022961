import type { Cell } from './rotatable-grid.ts';

/** Cells that a finger has to move sideways before the path turns, as thumbs tremble. */
const TURN_DISTANCE = 0.75;
const STEP_DISTANCE = 0.5;

/**
 * Extends a path to the finger's position, on a map with `cells` cells a side. Each cell shares an edge with the one
 * before, however fast the finger moves. Moving back removes cells.
 */
export function extendPath(path: readonly Cell[], u: number, v: number, cells: number): Cell[] {
  const within = (place: number) => Math.min(cells - 1, Math.max(0, place));
  const extended = [...path];
  for (;;) {
    const next = nextCell(extended, within(u), within(v));
    if (!next) return extended;
    const before = extended.at(-2);
    if (before && before[0] === next[0] && before[1] === next[1]) extended.pop();
    else extended.push(next);
  }
}

function nextCell(path: readonly Cell[], u: number, v: number): Cell | undefined {
  const head = path.at(-1);
  if (!head) return;
  const [headU, headV] = head;
  const [du, dv] = [u - headU, v - headV];
  const before = path.at(-2);
  const straightOn = before && (before[0] === headU ? 'v' : 'u');
  if (straightOn === 'u' && Math.abs(du) > STEP_DISTANCE) return [headU + Math.sign(du), headV];
  if (straightOn === 'v' && Math.abs(dv) > STEP_DISTANCE) return [headU, headV + Math.sign(dv)];
  const distance = straightOn ? TURN_DISTANCE : STEP_DISTANCE;
  if (Math.max(Math.abs(du), Math.abs(dv)) <= distance) return;
  return Math.abs(du) > Math.abs(dv) ? [headU + Math.sign(du), headV] : [headU, headV + Math.sign(dv)];
}
