import { PARK_SIDE } from '../../../../../records/worlds/zire-vivi/ground.ts';
import { emojiOf } from '../../../../core/items.ts';
import { randomBetween, randomItem } from '../../../../shared/chance.ts';
import type { Cell } from '../../rotatable-grid.ts';
import { type Crowd, type Guest, hasRoom, isWalking, linesOf, newGuest, think, type Visit } from './crowd.ts';
import type { Grounds, Stop } from './grounds.ts';
import { faceStop, isAt, walk, walkStraight } from './walking.ts';
import { decide } from './wishes.ts';

/** The places of the queue at the gate, which bends at the street. */
const GATE_LINE = Array.from(
  { length: 10 },
  (_, place): Cell =>
    place < 6 ? [23.3, PARK_SIDE + 0.2 + 0.27 * place] : [23.3 - 0.27 * (place - 5), PARK_SIDE + 1.55],
);
const SEATS_PER_RIDE = 4;
const RIDE_EMOJIS = ['😄', '🤩', '😍', '😱', '🥳', '🤢'];

/** Advances all guests by some seconds. */
export function advanceGuests(crowd: Crowd, visit: Visit, seconds: number) {
  crowd.seconds += seconds;
  crowd.lines = linesOf(crowd.guests);
  openGate(crowd, visit);
  for (const ride of visit.grounds.rides) openRide(crowd, ride);
  for (const guest of crowd.guests) act(crowd, visit.grounds, guest, seconds);
  crowd.guests = crowd.guests.filter(({ wishes }) => wishes >= 0);
}

/** Fills a park that was just opened, so that it doesn't look empty. */
export function fillPark(crowd: Crowd, { grounds, walkers }: Visit) {
  if (!grounds.entry || !grounds.rides.length) return;
  for (let count = 0; count < walkers; count++) {
    const guest = newGuest(randomItem(grounds.paths));
    crowd.guests.push(guest);
    decide(crowd, grounds, guest);
  }
  for (const place of GATE_LINE.slice(0, gateLineFor(walkers))) {
    const guest = { ...newGuest(place), does: 'arrives' as const };
    crowd.guests.push(guest);
    crowd.line.push(guest);
  }
  for (const ride of grounds.rides)
    for (const place of ride.line.slice(0, randomBetween(1, ride.line.length)))
      crowd.guests.push({ ...newGuest(place), does: 'waits', stop: ride, goal: place });
}

/** Call this when paths or buildings have changed. Removes guests who aren't on a path any more. */
export function adaptToChanges(crowd: Crowd, grounds: Grounds) {
  const stops = new Map(
    [...grounds.rides, ...grounds.stalls, ...grounds.seats].map((stop) => [stop.item.id, stop]),
  );
  crowd.guests = crowd.guests.filter(
    ({ does, u, v }) => does === 'arrives' || does === 'rides' || v > PARK_SIDE - 0.5 || grounds.isPath(u, v),
  );
  crowd.line = grounds.entry ? crowd.line : [];
  for (const guest of crowd.guests) {
    if (guest.stop) guest.stop = stops.get(guest.stop.item.id);
    const isLost = !guest.stop && ['waits', 'rides', 'walks', 'sits'].includes(guest.does);
    if (isLost) decide(crowd, grounds, guest);
  }
}

/** Better parks have a longer queue. */
function gateLineFor(walkers: number) {
  return Math.min(GATE_LINE.length, 3 + Math.ceil(walkers / 10));
}

/** Lets the next guest pay and enter, as long as there is room inside. */
function openGate(crowd: Crowd, { grounds, walkers }: Visit) {
  if (!grounds.entry || !grounds.rides.length || crowd.seconds < crowd.gateOpens) return;
  crowd.gateOpens = crowd.seconds + randomBetween(0.5, 0.9);
  if (crowd.line.length < gateLineFor(walkers)) {
    const guest = { ...newGuest([randomBetween(19, 28), PARK_SIDE + 1.9]), does: 'arrives' as const };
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

/** Lets the first guests of a queue get on, every few seconds. */
function openRide({ lines, rideOpens, seconds }: Crowd, ride: Stop) {
  if (seconds < (rideOpens.get(ride.item.id) ?? 0)) return;
  rideOpens.set(ride.item.id, seconds + randomBetween(6, 10));
  for (const guest of lines.get(ride.item.id)?.slice(0, SEATS_PER_RIDE) ?? []) {
    if (!isAt(guest, guest.goal)) return;
    Object.assign(guest, { does: 'rides', until: seconds + randomBetween(4, 8) });
  }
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
    if (walk(grounds, guest, seconds)) faceStop(guest, stop);
    return;
  }
  if (does === 'rides' || does === 'stays' || does === 'sits') {
    if (now < guest.until) return;
    if (does === 'rides' && Math.random() < 0.12) think(crowd, guest, randomItem(RIDE_EMOJIS));
    decide(crowd, grounds, guest);
    return;
  }
  if (!walk(grounds, guest, seconds)) return;
  if (does === 'leaves') goHome(guest, seconds);
  else if (stop) arriveAt(crowd, grounds, guest, stop);
  else Object.assign(guest, { does: 'stays', until: now + randomBetween(0, 4) });
}

/** Walks out through the gate. The guest disappears at the street. */
function goHome(guest: Guest, seconds: number) {
  if (guest.v < PARK_SIDE - 0.6 || walkStraight(guest, [25.2 + 4 * guest.aside[0], PARK_SIDE + 2], seconds))
    guest.wishes = -1;
}

function arriveAt(crowd: Crowd, grounds: Grounds, guest: Guest, stop: Stop) {
  if (stop.entry.kind === 'ride') {
    if (hasRoom(crowd, stop)) guest.does = 'waits';
    else decide(crowd, grounds, guest);
    return;
  }
  faceStop(guest, stop);
  if (stop.entry.kind === 'decor') {
    Object.assign(guest, { does: 'sits', until: crowd.seconds + randomBetween(9, 26) });
    return;
  }
  Object.assign(guest, { does: 'stays', until: crowd.seconds + randomBetween(1.5, 3.5) });
  if (Math.random() < 0.12) think(crowd, guest, emojiOf(stop.entry.icon));
}
