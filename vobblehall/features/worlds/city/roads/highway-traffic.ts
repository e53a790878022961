import { CN } from '../../../../../records/plots.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { HW } from './highway.ts';

export interface HighwayCar {
  /** The model's code. */
  m: string;
  /** Whether it drives towards smaller y, on the side of the city. */
  dn: boolean;
  /** Its target lane, and its position between the two lanes. 0 is the outer one. */
  ln: number;
  lf: number;
  /** Its row, and its speed in rows a step. Negative towards smaller rows. */
  p: number;
  v: number;
  /** The speed that it drives at if nothing is in the way. */
  vd: number;
  /** Steps until it may change lanes again. */
  cool: number;
}

const MODELS =
  'sedan suv hatch pickup taxi sports delivery super sedan van delivery hatch lux flatbed suv'.split(' ');
/** The length of the loop in rows. Cars that leave at one end return at the other. */
const LOOP_LENGTH = CN + 2 * HW.ext;
/** The minimum distance between two cars, in rows. */
const MIN_GAP = 0.5;

export function highwayCars(count: number): HighwayCar[] {
  return Array.from({ length: count }, (_, index) => {
    const m = MODELS[index % MODELS.length] as string;
    const pair = Math.floor(index / 2);
    const isFast = m === 'sports' || m === 'super';
    return {
      m,
      dn: index % 2 === 0,
      ln: pair % 2,
      lf: pair % 2,
      p: -HW.ext + (pair / (count / 2)) * LOOP_LENGTH + (hsh(index, 7) % 10) / 40,
      v: 0,
      vd: 0.026 + (0.03 * (hsh(index, 31) % 100)) / 100 + (isFast ? 0.012 : 0),
      cool: 0,
    };
  });
}

/** Returns a car's position in plots. Cars keep to the right of the middle. */
export function highwayPlace({ dn, lf, p }: HighwayCar) {
  const aside = 0.28 + 0.47 * lf;
  return [dn ? HW.x1 - aside : HW.x0 + aside, p] as const;
}

/** Moves all cars by a number of steps. They keep their distance, overtake, and return to the outer lane. */
export function driveHighway(cars: readonly HighwayCar[], steps: number) {
  const queues = new Map<string, HighwayCar[]>();
  for (const car of cars)
    for (const lane of new Set([Math.round(car.lf), car.ln])) {
      const queue = queues.get(nameOf(car, lane));
      if (queue) queue.push(car);
      else queues.set(nameOf(car, lane), [car]);
    }
  for (const car of cars) {
    const inLane = (lane: number) => queues.get(nameOf(car, lane)) ?? [];
    steer(car, inLane, steps);
    advance(car, steps);
  }
}

function nameOf({ dn }: HighwayCar, lane: number) {
  return `${dn}${lane}`;
}

function steer(car: HighwayCar, inLane: (lane: number) => readonly HighwayCar[], steps: number) {
  const speed = Math.abs(car.v);
  const safe = 0.62 + 14 * speed;
  const { gap, leader } = ahead(car, inLane(car.ln));
  const maySwitch = car.lf === car.ln && car.cool <= 0;
  const hasRoom = (lane: number, before: number, behind: number) =>
    ahead(car, inLane(lane)).gap > before && gapBehind(car, inLane(lane)) > behind;
  let target = car.vd;
  if (gap < safe) {
    target = Math.min(target, Math.abs(leader?.v ?? 0) * (gap < 0.7 * safe ? 0.8 : 1));
    const isHeldUp = leader && leader.vd < car.vd - 0.002;
    if (maySwitch && isHeldUp && hasRoom(1 - car.ln, 1.6 * safe, 0.9)) switchLane(car, 200);
  } else if (maySwitch && car.ln === 1 && hasRoom(0, 1.8 * safe, 1.1)) switchLane(car, 260);
  if (gap < MIN_GAP) target = 0;
  const change = Math.min(0.0012 * steps, Math.max(-0.004 * steps, target - speed));
  car.v = Math.max(0, speed + change) * wayOf(car);
}

function switchLane(car: HighwayCar, cool: number) {
  car.ln = 1 - car.ln;
  car.cool = cool;
}

function advance(car: HighwayCar, steps: number) {
  car.cool -= steps;
  car.lf += (car.ln - car.lf) * (1 - 0.95 ** steps);
  if (Math.abs(car.ln - car.lf) < 0.01) car.lf = car.ln;
  car.p += car.v * steps;
  if (car.p > CN + HW.ext) car.p -= LOOP_LENGTH;
  if (car.p < -HW.ext) car.p += LOOP_LENGTH;
}

function wayOf({ dn }: HighwayCar) {
  return dn ? -1 : 1;
}

function ahead(car: HighwayCar, queue: readonly HighwayCar[]) {
  let gap = Number.POSITIVE_INFINITY;
  let leader: HighwayCar | undefined;
  for (const other of queue) {
    if (other === car) continue;
    const away = wrapRows((other.p - car.p) * wayOf(car));
    if (away >= gap) continue;
    gap = away;
    leader = other;
  }
  return { gap, leader };
}

function gapBehind(car: HighwayCar, queue: readonly HighwayCar[]) {
  const gaps = queue
    .filter((other) => other !== car)
    .map((other) => wrapRows((car.p - other.p) * wayOf(car)));
  return Math.min(...gaps);
}

function wrapRows(rows: number) {
  return (rows + LOOP_LENGTH) % LOOP_LENGTH;
}
