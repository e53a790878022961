let isLeftOut = false;

/** Draws only what doesn't move. Moving parts of buildings, which are drawn by `addP`, check `isStaticOnly`. */
export function drawStaticOnly<T>(draw: () => T): T {
  const kept = isLeftOut;
  isLeftOut = true;
  try {
    return draw();
  } finally {
    isLeftOut = kept;
  }
}

export function isStaticOnly() {
  return isLeftOut;
}
