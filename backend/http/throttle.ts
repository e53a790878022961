import { performance } from 'node:perf_hooks';
import { setImmediate as otherWork, setTimeout as pause } from 'node:timers/promises';

/** In milliseconds: what somebody asks counts for so long, and nobody gives way for longer than that. */
const MEMORY = 10_000;
const LONGEST = 1000;
/** More than a page asks of the city that opens. */
const MUCH = 40;
/** Of its time: with less left, the server keeps whoever comes waiting. */
const BUSY = 0.7;
/** Milliseconds over which that is looked at. */
const WHILE = 40;

/** How busy the server has been since the last look: 0 to 1. */
export function serverLoad() {
  let last = performance.eventLoopUtilization();
  return () => {
    const now = performance.eventLoopUtilization();
    const { utilization } = performance.eventLoopUtilization(now, last);
    last = now;
    return utilization;
  };
}

/**
 * Those who ask for much let the others go first, as long as the server has no time to spare. Whoever is alone in the city has
 * all of it. What players do never gives way, nor does it count when their pages read the city like anybody's.
 */
export function throttle(howBusy = serverLoad(), much = MUCH) {
  const asked = new Map<string, number>();
  let forgotAt = performance.now();
  let lookedAt = 0;
  let isBusy = false;
  let wereOthers = false;
  let last: Promise<unknown> = Promise.resolve();

  function look() {
    const now = performance.now();
    if (now - lookedAt < WHILE) return isBusy;
    lookedAt = now;
    isBusy = howBusy() > BUSY;
    return isBusy;
  }

  return async (visitor: string, isPlayer = false) => {
    const began = performance.now();
    if (began - forgotAt > MEMORY) {
      wereOthers = asked.size > 1;
      // Who has asked for much has nothing left for a while more.
      for (const [who, count] of asked)
        if (count > much) asked.set(who, much);
        else asked.delete(who);
      forgotAt = began;
    }
    const count = (asked.get(visitor) ?? 0) + Number(!isPlayer);
    asked.set(visitor, count);
    if (isPlayer || count <= much || !(wereOthers || asked.size > 1)) return;
    while (look() && performance.now() - began < LONGEST) await pause(WHILE * (0.5 + Math.random()));
    // One by one: those who have waited would all be answered before anybody else is heard again.
    last = last.then(() => otherWork());
    await last;
  };
}
