let read = () => performance.now();

/** The time that everything that moves on the maps goes by, in milliseconds. */
export function clockNow(): number {
  return read();
}

/** The same in seconds. */
export function clockSeconds(): number {
  return read() / 1000;
}

/** Draws by another clock, and brings the true one back whatever happens. */
export function withClock<T>(clock: () => number, draw: () => T): T {
  const kept = read;
  read = clock;
  try {
    return draw();
  } finally {
    read = kept;
  }
}
