import { clockNow } from '../clock.ts';

/** What speeds are counted in, in milliseconds. */
const STEP = 33;
/** After a pause nobody leaps ahead. */
const MOST_STEPS = 3;

/** Tells, each time it is asked, how many steps have passed since the last time. */
export function stepCounter() {
  let countedAt = 0;
  return () => {
    const now = clockNow();
    const steps = Math.min(MOST_STEPS, (now - countedAt) / STEP);
    countedAt = now;
    return steps;
  };
}
