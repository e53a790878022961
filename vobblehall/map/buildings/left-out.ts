let isLeftOut = false;

/** Draws what stands still. Whoever hands over with `addP` what moves on a building leaves it out meanwhile. */
export function withoutMoving<T>(draw: () => T): T {
  const kept = isLeftOut;
  isLeftOut = true;
  try {
    return draw();
  } finally {
    isLeftOut = kept;
  }
}

export function isMovingLeftOut() {
  return isLeftOut;
}
