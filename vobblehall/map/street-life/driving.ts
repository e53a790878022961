import { slot } from '../../core/slot.ts';
import { anyOf } from '../../shared/chance.ts';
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

/** A car in the streets of the main city. */
export interface LaneCar extends Mover {
  /** The model's code, and its paint. */
  m: string;
  s?: string | null | undefined;
  /** The player who owns it; missing: it is one of the city's own. */
  who?: string | undefined;
  /** Its colour, while there is no picture of the model. */
  c: string;
  /** The crossing that it comes to or passes; none on the last stretch out of the city. */
  way?: Way | undefined;
}

interface Way {
  x: number;
  y: number;
  from: Heading;
  to: Heading;
  /** The car has been let in: what it will cross belongs to it until it has left. */
  isIn: boolean;
}

/** Cars keep to the right of the street's middle. */
const ASIDE = 0.22;
/** From one car's middle to the next one's, in a lane. */
const APART = 0.78;
/** Cars wait this far before the middle of a crossing, and have left it as far behind. */
const CLEAR = 1;
/** The share of the free way that a car takes in a step while it comes to a halt. */
const BRAKES = 0.2;
/** How likely a waiting car is to think of another way in a step. */
const IMPATIENCE = 0.02;
/** Cars that leave the city turn round out of sight. */
const OUTSIDE = 3;

/** The cars of every lane, so that nobody looks through the whole city for the next one ahead. */
type Lanes = Map<number, LaneCar[]>;

/** Whether cars may use the street on this plot. Features close streets to them. */
export const isDriven = slot(isLane);

/** Whether a signal keeps a car, which waits before the crossing `car.way`, from driving on. */
export const v4Red = slot((_car: LaneCar) => false);

/**
 * Moves the cars for so many steps. They keep their distance, and enter a crossing only when nobody is in their way
 * there, on foot or on wheels, and when there is room behind it.
 */
export function drive(cars: readonly LaneCar[], walked: ReadonlySet<number>, steps: number) {
  const lanes: Lanes = new Map();
  for (const car of cars) join(car, lanes);
  for (const car of cars) {
    const speed = Math.abs(car.v) * steps;
    const toLine = beforeCrossing(car) - CLEAR;
    if (car.way && !car.way.isIn && toLine <= speed) {
      car.way.isIn = mayEnter(car, car.way, cars, lanes, walked);
      if (!car.way.isIn && Math.random() < IMPATIENCE * steps) car.way = nextWay(car);
    }
    const room = Math.min(gapAhead(car, lanes), car.way?.isIn ? Number.POSITIVE_INFINITY : toLine);
    if (room > 0) advance(car, Math.min(speed, room * BRAKES), lanes);
  }
}

/** Where a car is, in plots. Features lead cars around what stands in their way. */
export const placeOf = slot((car: LaneCar): readonly [x: number, y: number] => {
  const across = car.l + aside(headingOf(car));
  return car.h ? [car.p, across] : [across, car.p];
});

export function isRoomFor(car: Mover, cars: readonly LaneCar[]) {
  return cars.every((other) => laneOf(other) !== laneOf(car) || Math.abs(other.p - car.p) >= APART);
}

/** The sides of the crossings that cars drive through. */
export function drivenArms(cars: readonly LaneCar[]) {
  return new Set(cars.flatMap(({ way }) => (way?.isIn ? armsOf(way) : [])));
}

/** The crossing that a car comes to next, and where it will leave it. */
export function nextWay(car: LaneCar): Way | undefined {
  const from = headingOf(car);
  const line = isUpward(from) ? Math.max(7, nearestStreet(car.p + 4)) : nearestStreet(car.p - 4);
  if (line < 0) return;
  const [x, y] = car.h ? [line, car.l] : [car.l, line];
  // Straight on is twice as likely as either side.
  const exits = [AHEAD, AHEAD, LEFT, RIGHT]
    .map((turn) => turned(from, turn))
    .filter((to) => isDriven(...ahead(x, y, to)));
  return { x, y, from, to: anyOf(exits), isIn: false };
}

function aside(heading: Heading) {
  return heading === 0 || heading === 3 ? ASIDE : -ASIDE;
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

/** How far the middle of the crossing lies ahead; below 0 behind it. */
function beforeCrossing({ h, p, v, way }: LaneCar) {
  if (!way) return Number.POSITIVE_INFINITY;
  return ((h ? way.x : way.y) - p) * Math.sign(v);
}

/** How far a car can drive before it comes too close to the next one. */
function gapAhead(car: LaneCar, lanes: Lanes) {
  let gap = Number.POSITIVE_INFINITY;
  // Whoever turns has the crossing to itself, and room behind it.
  if (car.way?.isIn && car.way.from !== car.way.to) return gap;
  for (const other of lanes.get(laneOf(car)) ?? []) {
    const apart = (other.p - car.p) * Math.sign(car.v);
    if (apart > 0 && apart < gap) gap = apart;
  }
  return gap - APART;
}

function mayEnter(
  car: LaneCar,
  way: Way,
  cars: readonly LaneCar[],
  lanes: Lanes,
  walked: ReadonlySet<number>,
) {
  const isBlocked = ({ way: other }: LaneCar) => other?.isIn && cross(way, other);
  if (v4Red(car) || armsOf(way).some((arm) => walked.has(arm)) || cars.some(isBlocked)) return false;
  return isRoomBehind(way, lanes);
}

/** Whether two cars can't be on a crossing together: they can as long as both drive straight on along one street. */
function cross(one: Way, other: Way) {
  const areInLine = one.from === one.to && other.from === other.to && (one.from - other.from) % 2 === 0;
  return one.x === other.x && one.y === other.y && !areInLine;
}

/** The sides of a crossing that a way touches. A car that turns left swings over all of them. */
function armsOf({ x, y, from, to }: Way) {
  const sides: Heading[] = to === turned(from, LEFT) ? [0, 1, 2, 3] : [turned(from, BACK), to];
  return sides.map((side) => armOf(x, y, side));
}

/** Whether the street behind a crossing has room for one more, besides those who are already on their way there. */
function isRoomBehind({ x, y, to }: Way, lanes: Lanes) {
  const exit: Mover = { h: true, l: 0, p: 0, v: 1 };
  sendAlong(exit, to, ...(to % 2 ? ([x, y] as const) : ([y, x] as const)));
  let needed = CLEAR + APART;
  let free = Number.POSITIVE_INFINITY;
  for (const other of lanes.get(laneOf(exit)) ?? []) {
    const behind = (other.p - exit.p) * exit.v;
    if (behind >= CLEAR) free = Math.min(free, behind);
    else if (behind > -CLEAR && other.way?.isIn) needed += APART;
  }
  return free >= needed;
}

function advance(car: LaneCar, distance: number, lanes: Lanes) {
  const { way } = car;
  const from = headingOf(car);
  if (way?.isIn && way.to !== from) {
    const toCorner = beforeCrossing(car) + aside(way.to) * Math.sign(car.v);
    if (toCorner <= distance) {
      leave(car, lanes);
      sendAlong(car, way.to, car.h ? way.x : way.y, car.l + aside(from));
      join(car, lanes);
      distance -= toCorner;
    }
  }
  car.p += Math.sign(car.v) * distance;
  if (beforeCrossing(car) <= -CLEAR) car.way = nextWay(car);
  else if (!way && car.p < -OUTSIDE) turnRound(car, lanes);
}

function turnRound(car: LaneCar, lanes: Lanes) {
  const back = { ...car, v: -car.v };
  if (!isRoomFor(back, lanes.get(laneOf(back)) ?? [])) return;
  leave(car, lanes);
  Object.assign(car, back, { way: nextWay(back) });
  join(car, lanes);
}
