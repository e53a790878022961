interface PlayerQueue {
  running: number;
  waiting: (() => void)[];
}

/** Limits how many tasks run at once for each player. Further ones wait, without delaying other players. */
export function limitConcurrency(limit: number) {
  const lines = new Map<string, PlayerQueue>();

  return async <T>(player: string, work: () => Promise<T>) => {
    const line = lines.get(player) ?? { running: 0, waiting: [] };
    lines.set(player, line);
    if (line.running < limit) line.running++;
    else await new Promise<void>((begin) => line.waiting.push(begin));
    try {
      return await work();
    } finally {
      const next = line.waiting.shift();
      // Yields to the event loop first, as tasks that never wait would block it.
      if (next) setImmediate(next);
      else line.running--;
      if (!line.running) lines.delete(player);
    }
  };
}
