import type { Front } from '../../../records/fronts.ts';

/** An object's footprint, from the back corner (x, y) to the front corner, in tiles. */
export interface Span {
  x: number;
  y: number;
  endX: number;
  endY: number;
  front?: Front;
}

export interface Standing extends Span {
  draw(): void;
}

export interface Touchable extends Span {
  /** Whether it covers the tapped point. */
  isHit(): boolean;
}

/** Returns the foremost object at the tapped point. */
export function foremostHit<Thing extends Touchable>(things: Thing[]) {
  return fromBackToFront(things).findLast((thing) => thing.isHit());
}

/** Sorts objects so that each is drawn before those that cover it. */
export function fromBackToFront<Thing extends Span>(things: Thing[]): Thing[] {
  const covering = new Map(things.map((thing) => [thing, [] as Thing[]]));
  const behind = new Map(things.map((thing) => [thing, 0]));
  for (const [at, one] of things.entries())
    for (const other of things.slice(at + 1)) {
      const first = firstToDraw(one, other);
      if (!first) continue;
      const second = first === one ? other : one;
      covering.get(first)?.push(second);
      behind.set(second, (behind.get(second) ?? 0) + 1);
    }
  const ready = things.filter((thing) => !behind.get(thing));
  const ordered = new Set<Thing>();
  while (ready.length) {
    const next = ready.reduce((best, thing) => (thing.x + thing.y < best.x + best.y ? thing : best));
    ready.splice(ready.indexOf(next), 1);
    ordered.add(next);
    for (const thing of covering.get(next) ?? []) {
      const left = (behind.get(thing) ?? 0) - 1;
      behind.set(thing, left);
      if (!left) ready.push(thing);
    }
  }
  return [...ordered, ...things.filter((thing) => !ordered.has(thing))];
}

/** Returns which of two objects to draw first, or undefined if neither can cover the other. */
function firstToDraw<Thing extends Span>(one: Thing, other: Thing) {
  const isBehind = isBefore(one, other);
  const covers = isBefore(other, one);
  if (isBehind && covers) return;
  if (isBehind) return one;
  if (covers) return other;
  // A guest on a seat. If the seat faces away, its back covers the guest.
  const [piece, guest] = one.front ? [one, other] : [other, one];
  if (piece.front) return piece.front === 'nx' || piece.front === 'nz' ? guest : piece;
  return one.x + one.y > other.x + other.y ? other : one;
}

function isBefore(one: Span, other: Span) {
  return one.endX <= other.x + 1e-6 || one.endY <= other.y + 1e-6;
}
