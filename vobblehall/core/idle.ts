/** Milliseconds after the page has loaded, in which the city loads its first view. */
const FIRST_VIEW_MS = 4000;

let queue: Promise<unknown> | undefined;

/** Queues background work. It runs one by one, once the page has loaded and is idle. */
export function whenIdle(work: () => unknown) {
  queue = (queue ?? firstLook())
    .then(idle)
    .then(work)
    // Parts that couldn't be preloaded load when they are needed.
    .catch(() => {});
}

async function firstLook() {
  await new Promise((done) => {
    const soon = () => setTimeout(done, FIRST_VIEW_MS);
    if (document.readyState === 'complete') soon();
    else window.addEventListener('load', soon, { once: true });
  });
}

function idle() {
  return new Promise<unknown>((rested) => (window.requestIdleCallback ?? setTimeout)(rested));
}
