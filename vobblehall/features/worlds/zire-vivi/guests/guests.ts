import type { Need } from '../../../../../records/park/catalogue.ts';
import { PN } from '../../../../../records/park/ground.ts';
import { anyOf, between } from '../../../../shared/chance.ts';
import type { Cell } from '../../turning-grid.ts';
import { type Grounds, type Stop, selling } from './grounds.ts';

export interface Guest {
  /** Whoever has no name keeps their looks by this. */
  key: string;
  u: number;
  v: number;
  /** Which way they look, and how many cells they have walked. */
  du: number;
  dv: number;
  way: number;
  /** Cells a second, and how far from the middle of the path they walk. */
  pace: number;
  aside: Cell;
  does: 'arrives' | 'walks' | 'waits' | 'rides' | 'stays' | 'sits' | 'leaves';
  /** Where they are going. */
  goal: Cell;
  stop: Stop | undefined;
  /** Until when they ride, eat or look around. */
  until: number;
  /** How many rides and stalls they still want to see. */
  wishes: number;
  /** What is over their head, and since when. */
  thought: { emoji: string; since: number } | undefined;
}

/** Everybody who is in a park, and what the clock of their world shows. */
export interface Crowd {
  seconds: number;
  guests: Guest[];
  /** Before the gate, the first pays next. */
  line: Guest[];
  /** Before each ride, by its number: the first gets on next. */
  lines: Map<number, Guest[]>;
  /** When the gate lets in the next one, and a ride its next guests, by the ride's number. */
  gateOpens: number;
  rideOpens: Map<number, number>;
  /** How many tickets were sold, for the coins over the gate. */
  sold: number;
}

/** What a park offers its guests. */
export interface Visit {
  grounds: Grounds;
  /** How many walk around; who waits, rides or eats comes on top. */
  walkers: number;
}

/** The line before the gate, which bends at the street. */
const GATE_LINE = Array.from(
  { length: 10 },
  (_, place): Cell => (place < 6 ? [23.3, PN + 0.2 + 0.27 * place] : [23.3 - 0.27 * (place - 5), PN + 1.55]),
);
const SEATS = 4;
/** What a hungry guest looks for first, and what they say when there is none. */
const WANTS: readonly (readonly [need: Need, emoji: string])[] = [
  ['food', '🍔'],
  ['drink', '🥤'],
  ['food', '🍔'],
  ['toilet', '🚻'],
  ['treat', ''],
  ['drink', '🥤'],
  ['map', '🗺️'],
];
const JOY = ['😄', '🤩', '😍', '😱', '🥳', '🤢'];
/** Out of a hundred decisions. */
const [TO_STALLS, TO_SEATS, TO_LOOK] = [0.3, 0.42, 0.5];

let born = 0;

export function newCrowd(): Crowd {
  return { seconds: 0, guests: [], line: [], lines: new Map(), gateOpens: 0, rideOpens: new Map(), sold: 0 };
}

/** Lets everybody go on for some seconds. */
export function goOn(crowd: Crowd, visit: Visit, seconds: number) {
  crowd.seconds += seconds;
  crowd.lines = linesOf(crowd.guests);
  openGate(crowd, visit);
  for (const ride of visit.grounds.rides) openRide(crowd, ride);
  for (const guest of crowd.guests) act(crowd, visit.grounds, guest, seconds);
  crowd.guests = crowd.guests.filter(({ wishes }) => wishes >= 0);
}

/** A park that somebody has just opened is full already. */
export function fillPark(crowd: Crowd, { grounds, walkers }: Visit) {
  if (!grounds.entry || !grounds.rides.length) return;
  for (let count = 0; count < walkers; count++) {
    const guest = newGuest(anyOf(grounds.paths));
    crowd.guests.push(guest);
    decide(crowd, grounds, guest);
  }
  for (const place of GATE_LINE.slice(0, gateLineFor(walkers))) {
    const guest = { ...newGuest(place), does: 'arrives' as const };
    crowd.guests.push(guest);
    crowd.line.push(guest);
  }
  for (const ride of grounds.rides)
    for (const place of ride.line.slice(0, between(1, ride.line.length)))
      crowd.guests.push({ ...newGuest(place), does: 'waits', stop: ride, goal: place });
}

/** The park has other paths or buildings: whoever still stands on a path goes on, perhaps elsewhere. */
export function keepWalking(crowd: Crowd, grounds: Grounds) {
  const stops = new Map(
    [...grounds.rides, ...grounds.stalls, ...grounds.seats].map((stop) => [stop.item.id, stop]),
  );
  crowd.guests = crowd.guests.filter(
    ({ does, u, v }) => does === 'arrives' || does === 'rides' || v > PN - 0.5 || grounds.isPath(u, v),
  );
  crowd.line = grounds.entry ? crowd.line : [];
  for (const guest of crowd.guests) {
    if (guest.stop) guest.stop = stops.get(guest.stop.item.id);
    const isLost = !guest.stop && ['waits', 'rides', 'walks', 'sits'].includes(guest.does);
    if (isLost) decide(crowd, grounds, guest);
  }
}

function newGuest([u, v]: Cell): Guest {
  const aside = () => between(-0.27, 0.27);
  return {
    key: `guest ${born++}`,
    u,
    v,
    du: 0,
    dv: -1,
    way: 0,
    pace: between(0.36, 0.58),
    aside: [aside(), aside()],
    does: 'walks',
    goal: [u, v],
    stop: undefined,
    until: 0,
    wishes: Math.floor(between(3, 8)),
    thought: undefined,
  };
}

function isWalking({ does }: Guest) {
  return does === 'walks' || does === 'stays' || does === 'sits' || does === 'leaves';
}

/** The better the park, the longer they wait for a ticket. */
function gateLineFor(walkers: number) {
  return Math.min(GATE_LINE.length, 3 + Math.ceil(walkers / 10));
}

/** Guests come from the street and pay one after the other, as long as there is room inside. */
function openGate(crowd: Crowd, { grounds, walkers }: Visit) {
  if (!grounds.entry || !grounds.rides.length || crowd.seconds < crowd.gateOpens) return;
  crowd.gateOpens = crowd.seconds + between(0.5, 1.2);
  if (crowd.line.length < gateLineFor(walkers)) {
    const guest = { ...newGuest([between(19, 28), PN + 1.9]), does: 'arrives' as const };
    crowd.guests.push(guest);
    crowd.line.push(guest);
  }
  const [first] = crowd.line;
  if (!first || !isAt(first, GATE_LINE[0] as Cell) || crowd.guests.filter(isWalking).length >= walkers)
    return;
  crowd.line.shift();
  crowd.sold++;
  first.does = 'walks';
  first.goal = grounds.entry;
}

/** Every few seconds the first ones of a line get on. */
function openRide({ lines, rideOpens, seconds }: Crowd, ride: Stop) {
  if (seconds < (rideOpens.get(ride.item.id) ?? 0)) return;
  rideOpens.set(ride.item.id, seconds + between(22, 38));
  for (const guest of lines.get(ride.item.id)?.slice(0, SEATS) ?? []) {
    if (!isAt(guest, guest.goal)) return;
    Object.assign(guest, { does: 'rides', until: seconds + between(12, 20) });
  }
}

function linesOf(guests: readonly Guest[]) {
  const lines = new Map<number, Guest[]>();
  for (const guest of guests) {
    if (guest.does !== 'waits' || !guest.stop) continue;
    const line = lines.get(guest.stop.item.id);
    if (line) line.push(guest);
    else lines.set(guest.stop.item.id, [guest]);
  }
  return lines;
}

function hasRoom({ lines }: Crowd, { item, line }: Stop) {
  return (lines.get(item.id)?.length ?? 0) < line.length;
}

function act(crowd: Crowd, grounds: Grounds, guest: Guest, seconds: number) {
  const { does, stop, goal } = guest;
  const { seconds: now } = crowd;
  if (does === 'arrives') {
    walkStraight(guest, GATE_LINE[crowd.line.indexOf(guest)] ?? goal, seconds);
    return;
  }
  if (does === 'waits' && stop) {
    guest.goal = stop.line[crowd.lines.get(stop.item.id)?.indexOf(guest) ?? 0] ?? goal;
    if (walk(grounds, guest, seconds)) lookAt(guest, stop);
    return;
  }
  if (does === 'rides' || does === 'stays' || does === 'sits') {
    if (now < guest.until) return;
    if (does === 'rides' && Math.random() < 0.4) think(crowd, guest, anyOf(JOY));
    decide(crowd, grounds, guest);
    return;
  }
  if (!walk(grounds, guest, seconds)) return;
  if (does === 'leaves') goHome(guest, seconds);
  else if (stop) arriveAt(crowd, grounds, guest, stop);
  else Object.assign(guest, { does: 'stays', until: now + between(0, 4) });
}

/** Out through the gate, and away with the next bus. */
function goHome(guest: Guest, seconds: number) {
  if (guest.v < PN - 0.6 || walkStraight(guest, [25.2 + 4 * guest.aside[0], PN + 2], seconds))
    guest.wishes = -1;
}

function arriveAt(crowd: Crowd, grounds: Grounds, guest: Guest, stop: Stop) {
  if (stop.entry.kind === 'ride') {
    if (hasRoom(crowd, stop)) guest.does = 'waits';
    else decide(crowd, grounds, guest);
    return;
  }
  lookAt(guest, stop);
  if (stop.entry.kind === 'decor') {
    Object.assign(guest, { does: 'sits', until: crowd.seconds + between(9, 26) });
    return;
  }
  Object.assign(guest, { does: 'stays', until: crowd.seconds + between(3, 8) });
  if (Math.random() < 0.35) think(crowd, guest, stop.entry.icon);
}

export function think({ seconds }: Crowd, guest: Guest, emoji: string) {
  guest.thought = { emoji, since: seconds };
}

/** Where to go next: mostly to a ride with room in its line, the better the more often. */
function decide(crowd: Crowd, grounds: Grounds, guest: Guest) {
  guest.does = 'walks';
  guest.stop = undefined;
  if (guest.wishes-- <= 0) {
    guest.wishes = 0;
    guest.does = 'leaves';
    guest.goal = grounds.entry ?? guest.goal;
    return;
  }
  guest.stop = wishOf(crowd, grounds, guest);
  guest.goal = guest.stop ? anyOf(guest.stop.line.slice(0, 3)) : (anyOf(grounds.views) ?? guest.goal);
}

/** Whoever wishes for nothing looks around. */
function wishOf(crowd: Crowd, grounds: Grounds, guest: Guest) {
  const dice = Math.random();
  if (dice < TO_STALLS) return stallFor(crowd, grounds, guest);
  if (dice < TO_SEATS) return freeSeat(crowd, grounds);
  return dice < TO_LOOK ? undefined : rideFor(crowd, grounds);
}

function freeSeat({ guests }: Crowd, { seats }: Grounds) {
  const taken = new Set(guests.map(({ stop }) => stop?.item.id));
  return anyOf(seats.filter(({ item }) => !taken.has(item.id)));
}

function stallFor(crowd: Crowd, grounds: Grounds, guest: Guest) {
  const [need, emoji] = anyOf(WANTS);
  const stalls = selling(grounds, need);
  if (stalls.length) return anyOf(stalls);
  if (emoji) think(crowd, guest, emoji);
  return rideFor(crowd, grounds);
}

function rideFor(crowd: Crowd, { rides }: Grounds) {
  const open = rides.filter((ride) => hasRoom(crowd, ride));
  const [one, other] = [anyOf(open), anyOf(open)];
  return (one?.entry.fun ?? 0) > (other?.entry.fun ?? 0) ? one : other;
}

function lookAt(guest: Guest, { item, entry }: Stop) {
  guest.du = item.x + (entry.w - 1) / 2 - guest.u;
  guest.dv = item.y + (entry.h - 1) / 2 - guest.v;
}

function isAt({ u, v }: Guest, [goalU, goalV]: Cell) {
  return Math.abs(u - goalU) + Math.abs(v - goalV) < 0.01;
}

/** From stone to stone towards the goal; true once there. Whoever finds no way goes home. */
function walk(grounds: Grounds, guest: Guest, seconds: number) {
  const [goalU, goalV] = guest.goal;
  const here: Cell = [Math.round(guest.u), Math.round(guest.v)];
  const last: Cell = [Math.round(goalU), Math.round(goalV)];
  // Through the gate.
  if (here[1] >= PN) return walkStraight(guest, grounds.entry ?? guest.goal, seconds) && !grounds.entry;
  if (here[0] === last[0] && here[1] === last[1]) return walkStraight(guest, guest.goal, seconds);
  const next = grounds.nextTo(here, last);
  if (next) walkStraight(guest, [next[0] + guest.aside[0], next[1] + guest.aside[1]], seconds);
  else guest.wishes = -1;
  return false;
}

function walkStraight(guest: Guest, [u, v]: Cell, seconds: number) {
  const [du, dv] = [u - guest.u, v - guest.v];
  const left = Math.hypot(du, dv);
  const step = guest.pace * seconds;
  if (left <= step) {
    Object.assign(guest, { u, v });
    return true;
  }
  const share = step / left;
  Object.assign(guest, { du, dv, u: guest.u + du * share, v: guest.v + dv * share, way: guest.way + step });
  return false;
}
