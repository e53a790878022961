/** The city's interface for other scripts. Throws until the game has started. */
export function city() {
  const api = globalThis.__zezoApi;
  if (!api) throw new Error('The city has not started yet');
  return api;
}

export function grid() {
  return document.querySelector<HTMLElement>('.cgrid');
}

export function drawAfter(milliseconds: number) {
  setTimeout(() => city().draw(), milliseconds);
}

/** Runs once the whole city is loaded and visible. */
export function whenReady(run: () => void) {
  const { ready, cam } = city().zezo();
  if (ready && cam) run();
  else setTimeout(whenReady, 300, run);
}
