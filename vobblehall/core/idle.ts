/** By then the city has what it needs from the network. */
const FIRST_LOOK = 4000;

let turn: Promise<unknown> | undefined;

/** Does what nobody waits for, one thing after the other, once the page has loaded and rests. */
export function whenIdle(work: () => unknown) {
  turn = (turn ?? firstLook())
    .then(idle)
    .then(work)
    // What was prepared in vain comes when it is needed.
    .catch(() => {});
}

async function firstLook() {
  await new Promise((seen) => {
    const soon = () => setTimeout(seen, FIRST_LOOK);
    if (document.readyState === 'complete') soon();
    else window.addEventListener('load', soon, { once: true });
  });
}

function idle() {
  return new Promise<unknown>((rested) => (window.requestIdleCallback ?? setTimeout)(rested));
}
