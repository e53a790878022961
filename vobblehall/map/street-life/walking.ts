import { slot } from '../../core/slot.ts';
import { anyOf } from '../../shared/chance.ts';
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

/** Somebody on the sidewalks of the main city. */
export interface Pedestrian extends Mover {
  /** How far through a stride, in radians; 0 stands. */
  ph: number;
}

/** The sidewalks run this far from the middle of their street, on both sides. */
const ASIDE = 0.42;
/** Nobody walks beyond this, along x as along y. */
const EDGE = 0.3;
/** How far a stride goes, in plots: people move their legs as fast as they walk. */
const STRIDE = 0.27;
/** What people do at a corner, each as often as it stands here. */
const TURNS = [...Array(8).fill(AHEAD), LEFT, LEFT, LEFT, RIGHT, RIGHT, RIGHT, BACK];

/** The lines of all sidewalks, along x as along y. */
const SIDES = STREETS.flatMap((street) => [street - ASIDE, street + ASIDE]);

/** Whether somebody has to stand where they are for a moment. Features stop people before what they must not walk into. */
export const isStopped = slot((_person: Pedestrian) => false);

/** Where somebody is, in plots. */
export function wPos({ h, l, p }: Pedestrian) {
  return h ? ([p, l] as const) : ([l, p] as const);
}

/** Somebody who sets out from the sidewalk nearest to a plot. */
export function pedestrian(home: Plot, speed: number): Pedestrian {
  const { h, l, p } = nearestSpot(home, () => true) as Spot;
  const isBeyond = (h ? home.y : home.x) > l;
  return {
    h,
    l: isBeyond ? l + ASIDE : l - ASIDE,
    p: Math.max(EDGE, p),
    v: anyOf([speed, -speed]),
    ph: 0,
  };
}

/** Whether somebody is between the sidewalks, on a crossing. */
export function isCrossing(person: Pedestrian) {
  return !SIDES.includes(person.p) && armUnder(person) >= 0;
}

/** Walks everybody on for so many steps. Before a street with a car at the crossing they wait. */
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

/** The sides of the crossings that somebody is walking across. */
export function walkedArms(people: readonly Pedestrian[]) {
  const walked = new Set<number>();
  for (const person of people) if (isCrossing(person)) walked.add(armUnder(person));
  return walked;
}

/** The side of a crossing that somebody walks across, or is about to; -1 on the sidewalk. */
function armUnder({ h, l, p, v }: Pedestrian) {
  const street = nearestStreet(p);
  const toMiddle = (street - p) * Math.sign(v);
  if (toMiddle < 0.01 - ASIDE || toMiddle > ASIDE + 0.01) return -1;
  const line = nearestStreet(l);
  if (h) return armOf(street, line, l > line ? 1 : 3);
  return armOf(line, street, l > line ? 0 : 2);
}

function nextCorner({ p, v }: Pedestrian) {
  const corner = v > 0 ? SIDES.find((side) => side > p) : SIDES.findLast((side) => side < p);
  return corner ?? EDGE;
}

function turnAt(person: Pedestrian, corner: number) {
  const { l } = person;
  person.p = corner;
  const from = headingOf(person);
  const [x, y] = person.h ? [corner, l] : [l, corner];
  const turns = SIDES.includes(corner) ? TURNS.filter((turn) => leadsOn(x, y, turned(from, turn))) : [BACK];
  const turn = anyOf(turns);
  if (turn % 2) sendAlong(person, turned(from, turn), corner, l);
  else if (turn === BACK) person.v = -person.v;
}

/** Whether somebody at the corner (x, y) finds a sidewalk that way: across the crossing always, away from it along a street. */
function leadsOn(x: number, y: number, heading: Heading) {
  const crossing = [nearestStreet(x), nearestStreet(y)] as const;
  const [dx, dy] = [x - crossing[0], y - crossing[1]];
  const isOutward = ([dx, dy, -dx, -dy][heading] as number) > 0;
  return !isOutward || isLane(...ahead(...crossing, heading));
}
