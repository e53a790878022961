import { slot } from '../../core/slot.ts';
import { randomItem } from '../../shared/chance.ts';
import {
  AHEAD,
  ahead,
  armOf,
  BACK,
  type Heading,
  headingOf,
  isLane,
  isUpward,
  LEFT,
  type Mover,
  nearestStreet,
  RIGHT,
  sendAlong,
  turned,
} from './lanes.ts';

export interface LaneCar extends Mover {
  /** The codes of its model and skin. */
  m: string;
  s?: string | null | undefined;
  /** The player who owns it. Undefined for the city's own cars. */
  who?: string | undefined;
  /** Its colour, if the model has no sprite. */
  c: string;
  /** The next crossing, or the current one. Undefined on the last stretch out of the city. */
  crossing?: CrossingPlan | undefined;
}

interface CrossingPlan {
  x: number;
  y: number;
  from: Heading;
  to: Heading;
  /** Whether the car may use the crossing, which is blocked for others until the car has left it. */
  isIn: boolean;
}

/** The distance from the middle of the street, in plots. Cars drive on the right. */
const LANE_OFFSET = 0.22;
/** The minimum distance between the middles of two cars in a lane. */
const MIN_DISTANCE = 0.78;
/** The distance from the middle of a crossing at which cars wait, and at which they have left it. */
const CROSSING_DISTANCE = 1;
/** The part of the free distance that a braking car covers in a step. */
const BRAKING = 0.2;
/** The chance in each step that a waiting car chooses another way. */
const REROUTE_CHANCE = 0.02;
/** How far outside of the city cars turn around, in plots. */
const TURNING_DISTANCE = 3;

/** Cars by lane, to find the next one ahead quickly. */
type Lanes = Map<number, LaneCar[]>;

/** Whether cars may use this plot of street. Features close streets. */
export const isDriven = slot(isLane);

/** Whether a traffic light stops a car before the crossing `car.crossing`. */
export const v4Red = slot((_car: LaneCar) => false);

/** Moves all cars. They keep their distance, and only enter a crossing that is free, with room behind it. */
export function drive(cars: readonly LaneCar[], walked: ReadonlySet<number>, steps: number) {
  const lanes: Lanes = new Map();
  for (const car of cars) join(car, lanes);
  for (const car of cars) {
    const speed = Math.abs(car.v) * steps;
    const toLine = beforeCrossing(car) - CROSSING_DISTANCE;
    if (car.crossing && !car.crossing.isIn && toLine <= speed) {
      car.crossing.isIn = mayEnter(car, car.crossing, cars, lanes, walked);
      if (!car.crossing.isIn && Math.random() < REROUTE_CHANCE * steps) car.crossing = nextCrossing(car);
    }
    const room = Math.min(gapAhead(car, lanes), car.crossing?.isIn ? Number.POSITIVE_INFINITY : toLine);
    if (room > 0) advance(car, Math.min(speed, room * BRAKING), lanes);
  }
}

/** The position of a car, in plots. Features lead cars around obstacles. */
export const placeOf = slot((car: LaneCar): readonly [x: number, y: number] => {
  const across = car.l + aside(headingOf(car));
  return car.h ? [car.p, across] : [across, car.p];
});

export function isRoomFor(car: Mover, cars: readonly LaneCar[]) {
  return cars.every((other) => laneOf(other) !== laneOf(car) || Math.abs(other.p - car.p) >= MIN_DISTANCE);
}

/** The sides of crossings that are blocked by cars. */
export function drivenArms(cars: readonly LaneCar[]) {
  return new Set(cars.flatMap(({ crossing }) => (crossing?.isIn ? armsOf(crossing) : [])));
}

export function nextCrossing(car: LaneCar): CrossingPlan | undefined {
  const from = headingOf(car);
  const line = isUpward(from) ? Math.max(7, nearestStreet(car.p + 4)) : nearestStreet(car.p - 4);
  if (line < 0) return;
  const [x, y] = car.h ? [line, car.l] : [car.l, line];
  // Driving straight on is twice as likely as each turn.
  const exits = [AHEAD, AHEAD, LEFT, RIGHT]
    .map((turn) => turned(from, turn))
    .filter((to) => isDriven(...ahead(x, y, to)));
  return { x, y, from, to: randomItem(exits), isIn: false };
}

function aside(heading: Heading) {
  return heading === 0 || heading === 3 ? LANE_OFFSET : -LANE_OFFSET;
}

function laneOf({ h, l, v }: Mover) {
  return 4 * l + 2 * Number(h) + Number(v > 0);
}

function join(car: LaneCar, lanes: Lanes) {
  const lane = lanes.get(laneOf(car));
  if (lane) lane.push(car);
  else lanes.set(laneOf(car), [car]);
}

function leave(car: LaneCar, lanes: Lanes) {
  const lane = lanes.get(laneOf(car));
  lane?.splice(lane.indexOf(car), 1);
}

/** The distance to the middle of the crossing. Negative once the car has passed it. */
function beforeCrossing({ h, p, v, crossing }: LaneCar) {
  if (!crossing) return Number.POSITIVE_INFINITY;
  return ((h ? crossing.x : crossing.y) - p) * Math.sign(v);
}

function gapAhead(car: LaneCar, lanes: Lanes) {
  let gap = Number.POSITIVE_INFINITY;
  // A turning car has the crossing to itself, and room behind it.
  if (car.crossing?.isIn && car.crossing.from !== car.crossing.to) return gap;
  for (const other of lanes.get(laneOf(car)) ?? []) {
    const distance = (other.p - car.p) * Math.sign(car.v);
    if (distance > 0 && distance < gap) gap = distance;
  }
  return gap - MIN_DISTANCE;
}

function mayEnter(
  car: LaneCar,
  crossing: CrossingPlan,
  cars: readonly LaneCar[],
  lanes: Lanes,
  walked: ReadonlySet<number>,
) {
  const isBlocked = ({ crossing: other }: LaneCar) => other?.isIn && cross(crossing, other);
  if (v4Red(car) || armsOf(crossing).some((arm) => walked.has(arm)) || cars.some(isBlocked)) return false;
  return isRoomBehind(crossing, lanes);
}

/** Whether two cars can't share a crossing. They can if both drive straight on along the same street. */
function cross(one: CrossingPlan, other: CrossingPlan) {
  const areInLine = one.from === one.to && other.from === other.to && (one.from - other.from) % 2 === 0;
  return one.x === other.x && one.y === other.y && !areInLine;
}

/** The sides of a crossing that a car touches. A left turn touches all of them. */
function armsOf({ x, y, from, to }: CrossingPlan) {
  const sides: Heading[] = to === turned(from, LEFT) ? [0, 1, 2, 3] : [turned(from, BACK), to];
  return sides.map((side) => armOf(x, y, side));
}

/** Whether there is room behind a crossing, apart from cars that are already on their way there. */
function isRoomBehind({ x, y, to }: CrossingPlan, lanes: Lanes) {
  const exit: Mover = { h: true, l: 0, p: 0, v: 1 };
  sendAlong(exit, to, ...(to % 2 ? ([x, y] as const) : ([y, x] as const)));
  let needed = CROSSING_DISTANCE + MIN_DISTANCE;
  let free = Number.POSITIVE_INFINITY;
  for (const other of lanes.get(laneOf(exit)) ?? []) {
    const behind = (other.p - exit.p) * exit.v;
    if (behind >= CROSSING_DISTANCE) free = Math.min(free, behind);
    else if (behind > -CROSSING_DISTANCE && other.crossing?.isIn) needed += MIN_DISTANCE;
  }
  return free >= needed;
}

function advance(car: LaneCar, distance: number, lanes: Lanes) {
  const { crossing } = car;
  const from = headingOf(car);
  if (crossing?.isIn && crossing.to !== from) {
    const toCorner = beforeCrossing(car) + aside(crossing.to) * Math.sign(car.v);
    if (toCorner <= distance) {
      leave(car, lanes);
      sendAlong(car, crossing.to, car.h ? crossing.x : crossing.y, car.l + aside(from));
      join(car, lanes);
      distance -= toCorner;
    }
  }
  car.p += Math.sign(car.v) * distance;
  if (beforeCrossing(car) <= -CROSSING_DISTANCE) car.crossing = nextCrossing(car);
  else if (!crossing && car.p < -TURNING_DISTANCE) turnRound(car, lanes);
}

function turnRound(car: LaneCar, lanes: Lanes) {
  const back = { ...car, v: -car.v };
  if (!isRoomFor(back, lanes.get(laneOf(back)) ?? [])) return;
  leave(car, lanes);
  Object.assign(car, back, { crossing: nextCrossing(back) });
  join(car, lanes);
}
