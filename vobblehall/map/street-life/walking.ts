import { slot } from '../../core/slot.ts';
import { randomItem } from '../../shared/chance.ts';
import type { Plot } from '../state.ts';
import {
  AHEAD,
  ahead,
  armOf,
  BACK,
  type Heading,
  headingOf,
  isLane,
  LEFT,
  type Mover,
  nearestSpot,
  nearestStreet,
  RIGHT,
  type Spot,
  STREETS,
  sendAlong,
  turned,
} from './lanes.ts';

export interface Pedestrian extends Mover {
  /** The phase of the stride in radians. 0 stands still. */
  ph: number;
}

/** The distance of a sidewalk from the middle of its street, in plots. */
const SIDEWALK_OFFSET = 0.42;
/** The smallest coordinate where people walk. */
const MIN_COORDINATE = 0.3;
/** Plots per stride, so that the legs match the speed. */
const STRIDE = 0.27;
/** What people do at a corner, weighted by how often they do it. */
const TURNS = [...Array(8).fill(AHEAD), LEFT, LEFT, LEFT, RIGHT, RIGHT, RIGHT, BACK];

/** The coordinates of all sidewalks, along x as along y. */
const SIDES = STREETS.flatMap((street) => [street - SIDEWALK_OFFSET, street + SIDEWALK_OFFSET]);

/** Whether a person has to wait. Features stop people before obstacles. */
export const isStopped = slot((_person: Pedestrian) => false);

/** A person's position, in plots. */
export function wPos({ h, l, p }: Pedestrian) {
  return h ? ([p, l] as const) : ([l, p] as const);
}

/** Creates a person on the sidewalk that is nearest to a plot. */
export function pedestrian(home: Plot, speed: number): Pedestrian {
  const { h, l, p } = nearestSpot(home, () => true) as Spot;
  const isBeyond = (h ? home.y : home.x) > l;
  return {
    h,
    l: isBeyond ? l + SIDEWALK_OFFSET : l - SIDEWALK_OFFSET,
    p: Math.max(MIN_COORDINATE, p),
    v: randomItem([speed, -speed]),
    ph: 0,
  };
}

export function isCrossing(person: Pedestrian) {
  return !SIDES.includes(person.p) && armUnder(person) >= 0;
}

/** Moves all people. They wait if a car is on the crossing before them. */
export function walk(people: readonly Pedestrian[], driven: ReadonlySet<number>, steps: number) {
  for (const person of people) {
    if (driven.has(armUnder(person)) || isStopped(person)) {
      person.ph = 0;
      continue;
    }
    const corner = nextCorner(person);
    const step = person.v * steps;
    person.ph += (Math.abs(step) / STRIDE) * 2 * Math.PI;
    if (Math.abs(step) < Math.abs(corner - person.p)) person.p += step;
    else turnAt(person, corner);
  }
}

/** The sides of crossings that are blocked by people. */
export function walkedArms(people: readonly Pedestrian[]) {
  const walked = new Set<number>();
  for (const person of people) if (isCrossing(person)) walked.add(armUnder(person));
  return walked;
}

/** The side of a crossing that a person is on, or about to enter. -1 on a sidewalk. */
function armUnder({ h, l, p, v }: Pedestrian) {
  const street = nearestStreet(p);
  const toMiddle = (street - p) * Math.sign(v);
  if (toMiddle < 0.01 - SIDEWALK_OFFSET || toMiddle > SIDEWALK_OFFSET + 0.01) return -1;
  const line = nearestStreet(l);
  if (h) return armOf(street, line, l > line ? 1 : 3);
  return armOf(line, street, l > line ? 0 : 2);
}

function nextCorner({ p, v }: Pedestrian) {
  const corner = v > 0 ? SIDES.find((side) => side > p) : SIDES.findLast((side) => side < p);
  return corner ?? MIN_COORDINATE;
}

function turnAt(person: Pedestrian, corner: number) {
  const { l } = person;
  person.p = corner;
  const from = headingOf(person);
  const [x, y] = person.h ? [corner, l] : [l, corner];
  const turns = SIDES.includes(corner) ? TURNS.filter((turn) => leadsOn(x, y, turned(from, turn))) : [BACK];
  const turn = randomItem(turns);
  if (turn % 2) sendAlong(person, turned(from, turn), corner, l);
  else if (turn === BACK) person.v = -person.v;
}

/** Whether a sidewalk continues in this direction from the corner (x, y). */
function leadsOn(x: number, y: number, heading: Heading) {
  const crossing = [nearestStreet(x), nearestStreet(y)] as const;
  const [dx, dy] = [x - crossing[0], y - crossing[1]];
  const isOutward = ([dx, dy, -dx, -dy][heading] as number) > 0;
  return !isOutward || isLane(...ahead(...crossing, heading));
}
