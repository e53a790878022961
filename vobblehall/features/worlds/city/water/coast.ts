import { CN } from '../../../../../records/plots.ts';
import { shoreX } from '../../../../map/ground/shore.ts';
import { line, type Surface } from '../../../../map/shapes/paint.ts';
import { GP } from '../../../../map/view/projection.ts';

/** A boat's position in plots, and its speed in plots a second. */
export interface Sailing {
  x: number;
  y: number;
  facing: string;
  speed: number;
  /** Its opacity. Boats fade at the edge of the map. */
  presence: number;
}

/** Plots beyond the edge of the map, where boats return to the other end. */
const PLOTS_BEYOND_MAP = 6;

/** Where a boat on the loop along the coast is. `start` is in plots; negative speeds lead towards smaller y. */
export function alongCoast(x: number, speed: number, start: number, seconds: number): Sailing {
  const length = CN + 2 * PLOTS_BEYOND_MAP;
  const distance = (seconds * Math.abs(speed) + start) % length;
  const y = speed < 0 ? CN + PLOTS_BEYOND_MAP - distance : distance - PLOTS_BEYOND_MAP;
  const presence = Math.min(1, distance / 4, (length - distance) / 4);
  return { x, y, facing: speed < 0 ? 'nz' : 'pz', speed: Math.abs(speed), presence };
}

/** The rows of the beach where small craft go back and forth, within sight of the beach hut. */
const [FIRST, LAST] = [12, 31];
/** The distance between the way there and the way back, in plots. */
const LANE_DISTANCE = 0.4;
const TURN_LENGTH = (Math.PI * LANE_DISTANCE) / 2;

/** The length of a round off the beach, in plots. */
export const ROUND_LENGTH = 2 * (LAST - FIRST + TURN_LENGTH);

/** Where a boat is on a round off the beach, `away` plots from the shore. */
export function offTheBeach(away: number, speed: number, start: number, seconds: number): Sailing {
  const distance = (seconds * speed + start) % ROUND_LENGTH;
  const isBack = distance >= ROUND_LENGTH / 2;
  const done = distance % (ROUND_LENGTH / 2);
  const turn = Math.max(0, done - (LAST - FIRST)) / TURN_LENGTH;
  const along = Math.min(done, LAST - FIRST) + (LANE_DISTANCE / 2) * Math.sin(Math.PI * turn);
  const aside = (LANE_DISTANCE / 2) * Math.cos(Math.PI * turn);
  const y = isBack ? LAST - along : FIRST + along;
  const x = shoreX(y) + away + (isBack ? -aside : aside);
  const [ahead, sideways, behind] = isBack ? ['nz', 'px', 'pz'] : ['pz', 'nx', 'nz'];
  const facing = turn < 0.25 ? ahead : turn < 0.75 ? sideways : behind;
  return { x, y, facing, speed, presence: 1 };
}

/** Draws two lines of foam behind a boat. `length` and `width` are half of its size, in plots. */
export function drawWake(
  surface: Surface,
  { x, y, facing }: Sailing,
  [length, width]: readonly [number, number],
) {
  if (facing.endsWith('x')) return;
  const behind = facing === 'pz' ? -1 : 1;
  for (const side of [-1, 1])
    line(
      surface,
      'rgba(255,255,255,.5)',
      1.1,
      GP(x + width * side, y + length * behind),
      GP(x + (1.4 * width + 0.06) * side, y + (length + 0.85) * behind),
    );
}
