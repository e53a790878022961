import type { Front } from '../../../records/fronts.ts';

/** What something covers in a room: from its back corner (x, y) to its front corner, in tiles. */
export interface Span {
  x: number;
  y: number;
  endX: number;
  endY: number;
  /** The front of a piece of furniture. */
  front?: Front;
}

/** Something that stands in a room. */
export interface Standing extends Span {
  draw(): void;
}

/** Something that can be pressed. */
export interface Touchable extends Span {
  /** Whether it covers the place that is pressed. */
  isHit(): boolean;
}

/** What is seen where the player presses: of all that is hit, what stands in front. */
export function pressedOf<Thing extends Touchable>(things: Thing[]) {
  return fromBackToFront(things).findLast((thing) => thing.isHit());
}

/** Brings what is behind before what covers it. */
export function fromBackToFront<Thing extends Span>(things: Thing[]): Thing[] {
  const covering = new Map(things.map((thing) => [thing, [] as Thing[]]));
  const behind = new Map(things.map((thing) => [thing, 0]));
  for (const [at, one] of things.entries())
    for (const other of things.slice(at + 1)) {
      const first = whichFirst(one, other);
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

/** Of two things beside each other on the screen, neither. */
function whichFirst<Thing extends Span>(one: Thing, other: Thing) {
  const isBehind = isBefore(one, other);
  const covers = isBefore(other, one);
  if (isBehind && covers) return;
  if (isBehind) return one;
  if (covers) return other;
  // Somebody on a seat: its back may be between them and whoever looks.
  const [piece, guest] = one.front ? [one, other] : [other, one];
  if (piece.front) return piece.front === 'nx' || piece.front === 'nz' ? guest : piece;
  return one.x + one.y > other.x + other.y ? other : one;
}

function isBefore(one: Span, other: Span) {
  return one.endX <= other.x + 1e-6 || one.endY <= other.y + 1e-6;
}
