import { clockNow } from '../clock.ts';

/** Milliseconds. Speeds are given per step. */
const STEP_MS = 33;
/** Prevents jumps after a pause. */
const MAX_STEPS = 3;

/** Returns a function that returns the number of steps since its last call. */
export function stepCounter() {
  let countedAt = 0;
  return () => {
    const now = clockNow();
    const steps = Math.min(MAX_STEPS, (now - countedAt) / STEP_MS);
    countedAt = now;
    return steps;
  };
}
