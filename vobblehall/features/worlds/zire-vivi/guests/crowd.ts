import { between } from '../../../../shared/chance.ts';
import type { Cell } from '../../turning-grid.ts';
import type { Grounds, Stop } from './grounds.ts';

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

let born = 0;

export function newCrowd(): Crowd {
  return { seconds: 0, guests: [], line: [], lines: new Map(), gateOpens: 0, rideOpens: new Map(), sold: 0 };
}

export function newGuest([u, v]: Cell): Guest {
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
