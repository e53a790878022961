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

/** How often something has been painted that covers the screen: a square, a block, or a slice of the whole city. */
export let squaresPainted = 0;

export function paintSquare<T>(paint: () => T) {
  squaresPainted++;
  return paintAside(paint);
}

let hurriedUntil = 0;

/** For so many milliseconds, what is on screen is painted in longer slices, and nothing beside it. */
export function hurry(milliseconds: number) {
  hurriedUntil = performance.now() + milliseconds;
}

export function isHurried() {
  return performance.now() < hurriedUntil;
}

/** How long a frame may paint, in milliseconds. */
export function sliceOf(usual: number) {
  return isHurried() ? Math.max(usual, 25) : usual;
}
