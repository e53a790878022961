let isLeftOut = false;

/** Draws only what doesn't move. Moving parts of buildings, which are drawn by `addP`, check `isStaticOnly`. */
export function drawStaticOnly<T>(draw: () => T): T {
  const previous = isLeftOut;
  isLeftOut = true;
  try {
    return draw();
  } finally {
    isLeftOut = previous;
  }
}

export function isStaticOnly() {
  return isLeftOut;
}
