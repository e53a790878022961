import { CN, isLevelCrossing, RAIL_Y } from '../../../../../records/plots.ts';
import { isOutside } from './tunnels.ts';

/** A car of a train: `a` is the first one. */
export interface TrainCar {
  /** Its column on the railway. */
  u: number;
  letter: string;
}

/** Trains are larger than their pictures, as cars and people are. */
export const SCALE = 1.5;
/** Columns a second. */
const SPEED = 1.15;
/** What a train goes round in, in columns, some of it under the ground. Two are on their way. */
const LOOP = 60;
const BEGIN = 11;
const TRAINS = [0, LOOP / 2];
const CARS = ['a', 'b', 'c'];
/** From one car's middle to the next one's, and half of a car, in columns. */
const GAP = 0.66 * SCALE;
export const HALF = 0.33 * SCALE;
const LENGTH = GAP * (CARS.length - 1) + 2 * HALF;

/** Seconds before a train comes: the lamps flash long enough for the slowest car to get off the rails. */
const WARNING = 6.5;
/** Then nobody is under the barriers any more. */
const FALLING = 4;
const FALL = 1.2;

/** All cars of all trains that are outside of the tunnels. */
export function railTrains(seconds: number): TrainCar[] {
  return TRAINS.flatMap((apart) =>
    CARS.map((letter, index) => ({
      u: BEGIN + ((seconds * SPEED + apart) % LOOP) - index * GAP,
      letter,
    })),
  ).filter(({ u }) => isOutside(u, HALF));
}

/** The columns of the streets that cross the railway. */
export const CROSSINGS = Array.from({ length: CN }, (_, x) => x).filter((x) => isLevelCrossing(x, RAIL_Y));

/** Whether everybody has to wait at the crossing in this column. */
export function isClosed(x: number, seconds: number) {
  return TRAINS.some((apart) => {
    const { before, behind } = approach(x, seconds, apart);
    return before < WARNING || behind < 0;
  });
}

/** How far the barriers have come down, 0 to 1. */
export function barriersAt(x: number, seconds: number) {
  const down = TRAINS.map((apart) => {
    const { before, behind } = approach(x, seconds, apart);
    return behind < FALL ? 1 - Math.max(0, behind) / FALL : (FALLING - before) / FALL;
  });
  return Math.min(1, Math.max(0, ...down));
}

/** Seconds until a train comes to a crossing, and since it has left it; below 0 while it is there. */
function approach(x: number, seconds: number, apart: number) {
  const nose = BEGIN + ((seconds * SPEED + apart) % LOOP) + HALF;
  const road = 0.5;
  const before = (x - road - nose + 2 * LOOP) % LOOP;
  const behind = (nose - LENGTH - x - road + 2 * LOOP) % LOOP;
  const isThere = before > LOOP - LENGTH - 2 * road;
  return { before: before / SPEED, behind: isThere ? -1 : behind / SPEED };
}
