/** The city that the shell lies around. It is there once the game has started. */
export function city() {
  const api = globalThis.__zezoApi;
  if (!api) throw new Error('The city has not started yet');
  return api;
}

export function grid() {
  return document.querySelector<HTMLElement>('.cgrid');
}

export function drawIn(milliseconds: number) {
  setTimeout(() => city().draw(), milliseconds);
}
