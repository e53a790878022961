import { GATE_COLUMNS } from '../districts/airfield.ts';

export interface Flight {
  /** Its position in plots, and its height in world pixels. */
  x: number;
  y: number;
  height: number;
  facing: string;
  /** The text of its sign. Planes have none while they are parked or taxi. */
  text?: string;
  presence: number;
}

/** Once a minute, a plane lands and another one takes off. */
const MINUTE = 60;
const RUNWAY = 66.5;
const LANDING_SECOND = 18;
const FLIGHT = 14;
const RUNS_UP = 13;
/** The acceleration on the runway, in columns per second squared. */
const ACCELERATION = 0.34;
/** The column where planes leave the ground, so that they pass high above the highway. */
const LIFTS_OFF = 5.4;
/** The speed on the ground, in plots a second. */
const TAXI_SPEED = 1.2;

type Stop = readonly [x: number, y: number];

/** The route from the end of the runway to the row in front of the gates. */
const TURNS: readonly Stop[] = [
  [RUNS_UP, RUNWAY],
  [RUNS_UP, 64],
  [11, 64],
  [11, 62],
];
const AT_GATE = 59.5;
/** The gates without parked planes, used in turns. */
const FREE_GATES = [GATE_COLUMNS[3], GATE_COLUMNS[4]] as const;

/** Returns all planes that land, taxi, wait at their gate or take off. */
export function flightsAt(seconds: number): Flight[] {
  const minute = Math.floor(seconds / MINUTE);
  // Each takes more than two minutes from landing to takeoff, so those of the last three may be here.
  return [minute - 2, minute - 1, minute].flatMap((landed) => {
    const flight = flightAt(seconds - MINUTE * landed, FREE_GATES[landed & 1] ?? 0);
    return flight ? [flight] : [];
  });
}

/** Where a plane is, by seconds since the start of the minute in which it lands. */
function flightAt(seconds: number, gate: number): Flight | undefined {
  const route = [...TURNS, [gate, 62], [gate, AT_GATE]] as const;
  const leaves = 2 * MINUTE - lengthOf(route) / TAXI_SPEED - 2;
  if (seconds < LANDING_SECOND) return;
  if (seconds < LANDING_SECOND + FLIGHT)
    return {
      ...positionOnRunway(LANDING_SECOND + FLIGHT - seconds),
      facing: 'px',
      text: 'QX-2 ← Zare Vurez',
    };
  if (seconds < leaves) return taxi(route, (seconds - LANDING_SECOND - FLIGHT) * TAXI_SPEED);
  if (seconds < 2 * MINUTE) return taxi(route, lengthOf(route) - (seconds - leaves) * TAXI_SPEED, true);
  if (seconds < 2 * MINUTE + FLIGHT)
    return { ...positionOnRunway(seconds - 2 * MINUTE), facing: 'nx', text: 'QX-1 → Zare Vurez' };
  return;
}

/** Where a plane is, by seconds since it began its takeoff. A landing is the same, backwards. */
function positionOnRunway(seconds: number) {
  const x = RUNS_UP - (ACCELERATION * seconds ** 2) / 2;
  const height = 1.3 * Math.max(0, LIFTS_OFF - x) ** 1.5;
  return { x, y: RUNWAY, height, presence: Math.min(1, (FLIGHT - seconds) / 1.5) };
}

/** Where a plane is after `plots` on its route. Planes that leave are pushed back before they turn. */
function taxi(route: readonly Stop[], plots: number, isLeaving = false): Flight {
  let left = Math.max(0, plots);
  for (const [index, [toX, toY]] of route.entries()) {
    const [x, y] = route[index - 1] ?? [toX, toY];
    const length = Math.hypot(toX - x, toY - y);
    const isLast = index === route.length - 1;
    if (left > length && !isLast) {
      left -= length;
      continue;
    }
    const share = length ? Math.min(1, left / length) : 0;
    const place = { x: x + (toX - x) * share, y: y + (toY - y) * share, height: 0, presence: 1 };
    const [dx, dy] = isLeaving && !isLast ? [x - toX, y - toY] : [toX - x, toY - y];
    return { ...place, facing: dx ? (dx > 0 ? 'px' : 'nx') : dy > 0 ? 'pz' : 'nz' };
  }
  throw new Error('A way without an end');
}

function lengthOf(route: readonly Stop[]) {
  return route.slice(1).reduce((sum, [x, y], index) => {
    const [fromX, fromY] = route[index] as Stop;
    return sum + Math.hypot(x - fromX, y - fromY);
  }, 0);
}
