import type { Need } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import { randomItem } from '../../../../shared/chance.ts';
import { type Crowd, type Guest, hasRoom, think } from './crowd.ts';
import { type Grounds, stallsSelling } from './grounds.ts';

/** What guests look for, and what they think if there is none. */
const WANTS: readonly (readonly [need: Need, emoji: string])[] = [
  ['food', '🍔'],
  ['drink', '🥤'],
  ['food', '🍔'],
  ['toilet', '🚻'],
  ['treat', ''],
  ['drink', '🥤'],
  ['map', '🗺️'],
];
/** The cumulative probabilities of each decision. */
const [TO_STALLS, TO_SEATS, TO_LOOK] = [0.3, 0.42, 0.5];

/** Picks the next destination. Guests without wishes leave. */
export function decide(crowd: Crowd, grounds: Grounds, guest: Guest) {
  guest.does = 'walks';
  guest.stop = undefined;
  if (guest.wishes-- <= 0) {
    guest.wishes = 0;
    guest.does = 'leaves';
    guest.goal = grounds.entry ?? guest.goal;
    return;
  }
  guest.stop = wishOf(crowd, grounds, guest);
  guest.goal = guest.stop
    ? randomItem(guest.stop.line.slice(0, 3))
    : (randomItem(grounds.views) ?? guest.goal);
}

/** Returns undefined for guests who only look around. */
function wishOf(crowd: Crowd, grounds: Grounds, guest: Guest) {
  const dice = Math.random();
  if (dice < TO_STALLS) return stallFor(crowd, grounds, guest);
  if (dice < TO_SEATS) return freeSeat(crowd, grounds);
  return dice < TO_LOOK ? undefined : rideFor(crowd, grounds);
}

function freeSeat({ guests }: Crowd, { seats }: Grounds) {
  const occupied = new Set(guests.map(({ stop }) => stop?.item.id));
  return randomItem(seats.filter(({ item }) => !occupied.has(item.id)));
}

function stallFor(crowd: Crowd, grounds: Grounds, guest: Guest) {
  const [need, emoji] = randomItem(WANTS);
  const stalls = stallsSelling(grounds, need);
  if (stalls.length) return randomItem(stalls);
  if (emoji && Math.random() < 0.3) think(crowd, guest, emoji);
  return rideFor(crowd, grounds);
}

function rideFor(crowd: Crowd, { rides }: Grounds) {
  const open = rides.filter((ride) => hasRoom(crowd, ride));
  const [one, other] = [randomItem(open), randomItem(open)];
  return (one?.entry.fun ?? 0) > (other?.entry.fun ?? 0) ? one : other;
}
