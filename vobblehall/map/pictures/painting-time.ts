/** Milliseconds spent on cached pictures. Subtract them to estimate the cost of the next frames. */
export let paintingTime = 0;

export function timePainting<T>(paint: () => T): T {
  const began = performance.now();
  try {
    return paint();
  } finally {
    paintingTime += performance.now() - began;
  }
}

/** Counts chunks and slices of large pictures. */
export let chunksPainted = 0;

export function paintChunk<T>(paint: () => T) {
  chunksPainted++;
  return timePainting(paint);
}

let hurriedUntil = 0;

/** Gives painting more time for a while, and only paints what is visible. */
export function hurry(milliseconds: number) {
  hurriedUntil = performance.now() + milliseconds;
}

export function isHurried() {
  return performance.now() < hurriedUntil;
}

/** The milliseconds that a frame may spend on painting. */
export function paintBudget(normal: number) {
  return isHurried() ? Math.max(normal, 25) : normal;
}
