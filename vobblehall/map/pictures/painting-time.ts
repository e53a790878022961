/** Milliseconds spent so far on pictures that are kept: no part of what the next frames will cost. */
export let paintingTime = 0;

export function paintAside<T>(paint: () => T): T {
  const began = performance.now();
  try {
    return paint();
  } finally {
    paintingTime += performance.now() - began;
  }
}
