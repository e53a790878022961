import { type BackdropRow, coloursOf, OCEAN, readBackdrop } from './colours.ts';
import { oneOf } from './input-checks.ts';

export const RIDES = ['car', 'sports', 'pickup', 'scooter', 'boat', 'jet'] as const;
export const PATTERNS = ['solid', 'stripe', 'racing', 'split', 'flames', 'check', 'dots'] as const;

/** The colours of a vehicle and their pattern. */
export interface Wrap {
  c1: string;
  c2: string;
  p: (typeof PATTERNS)[number];
}

export interface Ride extends Wrap {
  t: (typeof RIDES)[number];
  bg: BackdropRow;
}

const NEW_RIDE: Ride = { t: 'car', c1: '#e84142', c2: '#ffffff', p: 'stripe', bg: OCEAN };

/** Reads the colours of a work. The values of `start` replace invalid ones. */
export function wrapFrom(input: unknown, start: Wrap): Wrap {
  const { p, ...more } = Object(input) as Record<string, unknown>;
  const { c1, c2 } = start;
  return {
    c1,
    c2,
    ...coloursOf(more, 'c1', 'c2'),
    p: oneOf(PATTERNS, p, start.p),
  };
}

export function rideFrom(input: unknown): Ride {
  const { t, bg } = Object(input) as Record<string, unknown>;
  return {
    t: oneOf(RIDES, t, NEW_RIDE.t),
    ...wrapFrom(input, NEW_RIDE),
    bg: readBackdrop(bg) ?? OCEAN,
  };
}

export function readRide({ v }: Record<string, unknown>) {
  return { cat: 'vehicle', v: rideFrom(v) };
}
