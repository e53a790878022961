interface Line {
  running: number;
  waiting: (() => void)[];
}

/** Does so many things at once for each player: nobody else waits for all that one of them asks. */
export function limitConcurrency(most: number) {
  const lines = new Map<string, Line>();

  return async <T>(player: string, work: () => Promise<T>) => {
    const line = lines.get(player) ?? { running: 0, waiting: [] };
    lines.set(player, line);
    if (line.running < most) line.running++;
    else await new Promise<void>((begin) => line.waiting.push(begin));
    try {
      return await work();
    } finally {
      const next = line.waiting.shift();
      // Not at once: what only computes would leave no moment for others.
      if (next) setImmediate(next);
      else line.running--;
      if (!line.running) lines.delete(player);
    }
  };
}
