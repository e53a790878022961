import { randomBetween } from '../../../../shared/chance.ts';
import type { Cell } from '../../rotatable-grid.ts';
import type { Grounds, Stop } from './grounds.ts';

export interface Guest {
  /** Determines what the guest looks like. */
  key: string;
  u: number;
  v: number;
  /** The direction, and the distance walked in cells. */
  du: number;
  dv: number;
  walked: number;
  /** The speed in cells a second, and the offset from the middle of the path. */
  pace: number;
  aside: Cell;
  does: 'arrives' | 'walks' | 'waits' | 'rides' | 'stays' | 'sits' | 'leaves';
  goal: Cell;
  stop: Stop | undefined;
  /** When they are done with riding, eating or looking around. */
  until: number;
  /** How many rides and stalls they still want to visit. */
  wishes: number;
  /** The thought bubble, and when it appeared. */
  thought: { emoji: string; since: number } | undefined;
}

/** All guests of a park, and the time there. */
export interface Crowd {
  seconds: number;
  guests: Guest[];
  /** The queue at the gate. The first one pays next. */
  line: Guest[];
  /** The queue of each ride, by its number. */
  lines: Map<number, Guest[]>;
  /** When the gate lets in the next guest, and when each ride starts again. */
  gateOpens: number;
  rideOpens: Map<number, number>;
  /** Tickets sold, for the coins above the gate. */
  sold: number;
}

export interface Visit {
  grounds: Grounds;
  /** The maximum number of guests, without those who wait or ride. */
  walkers: number;
}

let born = 0;

export function newCrowd(): Crowd {
  return { seconds: 0, guests: [], line: [], lines: new Map(), gateOpens: 0, rideOpens: new Map(), sold: 0 };
}

export function newGuest([u, v]: Cell): Guest {
  const aside = () => randomBetween(-0.27, 0.27);
  return {
    key: `guest ${born++}`,
    u,
    v,
    du: 0,
    dv: -1,
    walked: 0,
    pace: randomBetween(1.1, 1.7),
    aside: [aside(), aside()],
    does: 'walks',
    goal: [u, v],
    stop: undefined,
    until: 0,
    wishes: Math.floor(randomBetween(2, 6)),
    thought: undefined,
  };
}

export function isWalking({ does }: Guest) {
  return does === 'walks' || does === 'stays' || does === 'sits' || does === 'leaves';
}

export function linesOf(guests: readonly Guest[]) {
  const lines = new Map<number, Guest[]>();
  for (const guest of guests) {
    if (guest.does !== 'waits' || !guest.stop) continue;
    const line = lines.get(guest.stop.item.id);
    if (line) line.push(guest);
    else lines.set(guest.stop.item.id, [guest]);
  }
  return lines;
}

export function hasRoom({ lines }: Crowd, { item, line }: Stop) {
  return (lines.get(item.id)?.length ?? 0) < line.length;
}

export function think({ seconds }: Crowd, guest: Guest, emoji: string) {
  guest.thought = { emoji, since: seconds };
}
