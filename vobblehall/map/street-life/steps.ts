import { clockNow } from '../clock.ts';

/** Milliseconds. Speeds are given per step. */
const STEP = 33;
/** Prevents jumps after a pause. */
const MOST_STEPS = 3;

/** Returns a function that returns the number of steps since its last call. */
export function stepCounter() {
  let countedAt = 0;
  return () => {
    const now = clockNow();
    const steps = Math.min(MOST_STEPS, (now - countedAt) / STEP);
    countedAt = now;
    return steps;
  };
}
