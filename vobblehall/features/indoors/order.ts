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
export function foremostHit<Thing extends Touchable>(objects: Thing[]) {
  return fromBackToFront(objects).findLast((object) => object.isHit());
}

/** Sorts objects so that each is drawn before those that cover it. */
export function fromBackToFront<Thing extends Span>(objects: Thing[]): Thing[] {
  const covering = new Map(objects.map((object) => [object, [] as Thing[]]));
  const behind = new Map(objects.map((object) => [object, 0]));
  for (const [at, one] of objects.entries())
    for (const other of objects.slice(at + 1)) {
      const first = firstToDraw(one, other);
      if (!first) continue;
      const second = first === one ? other : one;
      covering.get(first)?.push(second);
      behind.set(second, (behind.get(second) ?? 0) + 1);
    }
  const ready = objects.filter((object) => !behind.get(object));
  const ordered = new Set<Thing>();
  while (ready.length) {
    const next = ready.reduce((best, object) => (object.x + object.y < best.x + best.y ? object : best));
    ready.splice(ready.indexOf(next), 1);
    ordered.add(next);
    for (const object of covering.get(next) ?? []) {
      const left = (behind.get(object) ?? 0) - 1;
      behind.set(object, left);
      if (!left) ready.push(object);
    }
  }
  return [...ordered, ...objects.filter((object) => !ordered.has(object))];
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
