let read = () => performance.now();

/** The time for all animations on the maps, in milliseconds. */
export function clockNow(): number {
  return read();
}

export function clockSeconds(): number {
  return read() / 1000;
}

export function withClock<T>(clock: () => number, draw: () => T): T {
  const previous = read;
  read = clock;
  try {
    return draw();
  } finally {
    read = previous;
  }
}
