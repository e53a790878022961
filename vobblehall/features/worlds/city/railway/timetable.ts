import { CN, isLevelCrossing, RAIL_Y } from '../../../../../records/plots.ts';
import { isOutside } from './tunnels.ts';

/** A car of a train. The first one has the letter `a`. */
export interface TrainCar {
  /** Its column on the map. */
  u: number;
  letter: string;
}

/** Scales the pictures of trains, like those of cars and people. */
export const SCALE = 1.5;
/** In columns a second. */
const SPEED = 1.15;
/** The length of a train's round in columns, partly underground, and where it begins. */
const LOOP = 60;
const BEGIN = 11;
const TRAINS = [0, LOOP / 2];
const CARS = ['a', 'b', 'c'];
/** The distance between the middles of two cars, and half the length of a car, in columns. */
const CAR_SPACING = 0.66 * SCALE;
export const HALF_CAR = 0.33 * SCALE;
const LENGTH = CAR_SPACING * (CARS.length - 1) + 2 * HALF_CAR;

/** Seconds that the lamps flash before a train arrives: enough for the slowest car to leave the rails. */
const WARNING_SECONDS = 6.5;
/** Seconds before a train's arrival at which the barriers begin to fall. Nothing is below them any more. */
const BARRIER_LEAD_SECONDS = 4;
const FALL_SECONDS = 1.2;

/** Returns the cars of all trains outside of the tunnels. */
export function railTrains(seconds: number): TrainCar[] {
  return TRAINS.flatMap((offset) =>
    CARS.map((letter, index) => ({
      u: BEGIN + ((seconds * SPEED + offset) % LOOP) - index * CAR_SPACING,
      letter,
    })),
  ).filter(({ u }) => isOutside(u, HALF_CAR));
}

export const CROSSINGS = Array.from({ length: CN }, (_, x) => x).filter((x) => isLevelCrossing(x, RAIL_Y));

/** Whether traffic has to wait at the crossing in this column. */
export function isClosed(x: number, seconds: number) {
  return TRAINS.some((offset) => {
    const { before, behind } = approach(x, seconds, offset);
    return before < WARNING_SECONDS || behind < 0;
  });
}

/** How far the barriers are down, 0 to 1. */
export function barriersAt(x: number, seconds: number) {
  const down = TRAINS.map((offset) => {
    const { before, behind } = approach(x, seconds, offset);
    return behind < FALL_SECONDS
      ? 1 - Math.max(0, behind) / FALL_SECONDS
      : (BARRIER_LEAD_SECONDS - before) / FALL_SECONDS;
  });
  return Math.min(1, Math.max(0, ...down));
}

/** Seconds until a train reaches a crossing, and since it left. `behind` is negative while the train is there. */
function approach(x: number, seconds: number, offset: number) {
  const nose = BEGIN + ((seconds * SPEED + offset) % LOOP) + HALF_CAR;
  const road = 0.5;
  const before = (x - road - nose + 2 * LOOP) % LOOP;
  const behind = (nose - LENGTH - x - road + 2 * LOOP) % LOOP;
  const isThere = before > LOOP - LENGTH - 2 * road;
  return { before: before / SPEED, behind: isThere ? -1 : behind / SPEED };
}
