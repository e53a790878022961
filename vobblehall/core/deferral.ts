/**
 * On a page that opens with the city, the other tabs' reads wait for the first seconds,
 * so that the city's own calls go out first.
 */
export const LATE = {
  on: false,
  q: [] as (() => void)[],
};

/** How the other tabs' reads begin, by the features that ask for them at the start. */
export const LATER: string[] = [];

/** Runs a call at once, or when the other tabs' turn comes. */
export function late<T>(name: string, call: () => Promise<T>): Promise<T> {
  if (!LATE.on || !LATER.some((start) => name.startsWith(start))) return call();
  return new Promise((settle) => {
    LATE.q.push(() => settle(call()));
  });
}

/** Ends the waiting for good: four calls at a time, in their order. */
export function lateRun() {
  if (!LATE.on) return;
  LATE.on = false;
  startNext();
}

function startNext() {
  for (const start of LATE.q.splice(0, 4)) start();
  if (LATE.q.length) setTimeout(startNext, 180);
}

export function install() {
  const opensAnotherTab = /^#(boards|clans|market)/.test(location.hash);
  LATE.on = !opensAnotherTab && !new URLSearchParams(location.search).has('u');
  setTimeout(lateRun, 3500);
}
