interface PlayerQueue {
  running: number;
  waiting: (() => void)[];
}

/** Limits how many tasks run at once for each player. Further ones wait, without delaying other players. */
export function limitConcurrency(limit: number) {
  const queues = new Map<string, PlayerQueue>();

  return async <T>(player: string, work: () => Promise<T>) => {
    const queue = queues.get(player) ?? { running: 0, waiting: [] };
    queues.set(player, queue);
    if (queue.running < limit) queue.running++;
    else await new Promise<void>((begin) => queue.waiting.push(begin));
    try {
      return await work();
    } finally {
      const next = queue.waiting.shift();
      // Yields to the event loop first, as tasks that never wait would block it.
      if (next) setImmediate(next);
      else queue.running--;
      if (!queue.running) queues.delete(player);
    }
  };
}
