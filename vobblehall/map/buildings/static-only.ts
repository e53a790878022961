let skipsMoving = false;

/** Draws only what doesn't move. Moving parts of buildings, which are drawn by `addP`, check `isStaticOnly`. */
export function drawStaticOnly<T>(draw: () => T): T {
  const previous = skipsMoving;
  skipsMoving = true;
  try {
    return draw();
  } finally {
    skipsMoving = previous;
  }
}

export function isStaticOnly() {
  return skipsMoving;
}
