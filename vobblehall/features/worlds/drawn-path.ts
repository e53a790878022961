import type { Cell } from './rotatable-grid.ts';

/** Cells that a finger has to move sideways before the path turns, as thumbs tremble. */
const TURN_DISTANCE = 0.75;
const STEP_DISTANCE = 0.5;

/**
 * Extends a path to the finger's position, on a map with `cells` cells a side. Each cell shares an edge with the one
 * before, however fast the finger moves. Moving back removes cells.
 */
export function extendPath(way: readonly Cell[], u: number, v: number, cells: number): Cell[] {
  const within = (place: number) => Math.min(cells - 1, Math.max(0, place));
  const led = [...way];
  for (;;) {
    const next = nextCell(led, within(u), within(v));
    if (!next) return led;
    const before = led.at(-2);
    if (before && before[0] === next[0] && before[1] === next[1]) led.pop();
    else led.push(next);
  }
}

function nextCell(way: readonly Cell[], u: number, v: number): Cell | undefined {
  const head = way.at(-1);
  if (!head) return;
  const [headU, headV] = head;
  const [du, dv] = [u - headU, v - headV];
  const before = way.at(-2);
  const straightOn = before && (before[0] === headU ? 'v' : 'u');
  if (straightOn === 'u' && Math.abs(du) > STEP_DISTANCE) return [headU + Math.sign(du), headV];
  if (straightOn === 'v' && Math.abs(dv) > STEP_DISTANCE) return [headU, headV + Math.sign(dv)];
  const turns = straightOn ? TURN_DISTANCE : STEP_DISTANCE;
  if (Math.max(Math.abs(du), Math.abs(dv)) <= turns) return;
  return Math.abs(du) > Math.abs(dv) ? [headU + Math.sign(du), headV] : [headU, headV + Math.sign(dv)];
}
