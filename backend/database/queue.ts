/**
 * Schedules what guests ask of the database and the chain, so that none can slow down the others or the players. Each
 * guest has one task running at a time, and the one who has used the least time is next. Heavy users share a budget,
 * and leave a slot free.
 */
import { need } from '../define.ts';
import { limitConcurrency } from './concurrency.ts';
import { currentVisitor, withoutVisitor } from './request-context.ts';

/** Tasks that one guest may have waiting. A class that opens the game together shares an address, and needs fewer. */
const MAX_WAITING = 1000;
const USAGE_WINDOW_MS = 60_000;
/** More than opening the page takes. */
const HEAVY_USE_MS = 2000;
const MAX_BUDGET_MS = 2000;

const MAX_BLOCKING_MS = 5;

/** Concurrent calls of one player: half of what the database serves, and enough for several open tabs. */
const CALLS_PER_PLAYER = 5;

interface Capacity {
  /** Guests served at once. */
  places: number;
  /** How fast the heavy users' budget refills: 1 keeps one processor busy. */
  share: number;
}

/** Calls `begun` when the work really starts. The wait for a connection doesn't count as used time. */
type Work<T> = (begun: () => void) => Promise<T>;

/** A task that several visitors may wait for. */
export interface Task<T> {
  readonly result: Promise<T>;
  /** Queues the task for a visitor. Without one, for the server itself, it runs at once. */
  enqueueFor(visitor: string | undefined): void;
}

interface QueuedTask {
  visitors: Set<string>;
  hasBegun: boolean;
  /** Resolves to the milliseconds that it took. */
  run(): Promise<number>;
}

export type Queue = ReturnType<typeof openQueue>;
export type Enqueue = Queue['enqueue'];

export function openQueue({ places, share }: Capacity) {
  const queues = new Map<string, Set<QueuedTask>>();
  const served = new Set<string>();
  const usage = new Map<string, number>();
  /** All recent visitors, signed in or not. */
  const recentVisitors = new Set<string>();
  let resetAt = performance.now();
  let budget = MAX_BUDGET_MS;
  let refilledAt = performance.now();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let blockingSince: number | undefined;

  function dispatch() {
    clearTimeout(timer);
    const now = performance.now();
    budget = Math.min(MAX_BUDGET_MS, budget + share * (now - refilledAt));
    refilledAt = now;
    while (served.size < places) {
      const visitor = next();
      if (visitor === undefined) return;
      if (isHeavyUser(visitor)) {
        if (served.size && served.size === places - 1) return;
        if (budget <= 0) {
          timer = setTimeout(dispatch, 1 - budget / share);
          return;
        }
      }
      void runNextOf(visitor);
    }
  }

  function next() {
    let first: string | undefined;
    for (const visitor of queues.keys())
      if (!served.has(visitor) && (first === undefined || usageOf(visitor) < usageOf(first))) first = visitor;
    return first;
  }

  /** A guest who has the city to themselves isn't limited. */
  function isHeavyUser(visitor: string) {
    return usageOf(visitor) > HEAVY_USE_MS && recentVisitors.size > 1;
  }

  function usageOf(visitor: string) {
    return usage.get(visitor) ?? 0;
  }

  /** Whether the event loop hasn't had a turn for too long. */
  function mustYield() {
    if (blockingSince === undefined) {
      blockingSince = performance.now();
      setImmediate(() => {
        blockingSince = undefined;
      });
    }
    return performance.now() - blockingSince > MAX_BLOCKING_MS;
  }

  async function runNextOf(visitor: string) {
    const [task] = queues.get(visitor) ?? [];
    if (!task) return;
    served.add(visitor);
    recordVisitor(visitor);
    const took = await begin(task);
    if (isHeavyUser(visitor)) budget -= took;
    usage.set(visitor, usageOf(visitor) + took);
    if (mustYield()) await new Promise(setImmediate);
    served.delete(visitor);
    dispatch();
  }

  function recordVisitor(visitor: string) {
    if (performance.now() - resetAt > USAGE_WINDOW_MS) {
      usage.clear();
      recentVisitors.clear();
      resetAt = performance.now();
    }
    recentVisitors.add(visitor);
  }

  function begin(task: QueuedTask) {
    task.hasBegun = true;
    for (const visitor of task.visitors) {
      const queue = queues.get(visitor);
      queue?.delete(task);
      if (!queue?.size) queues.delete(visitor);
    }
    return task.run();
  }

  function wait(task: QueuedTask, visitor: string) {
    task.visitors.add(visitor);
    queues.set(visitor, (queues.get(visitor) ?? new Set()).add(task));
    dispatch();
  }

  function refuseWhenFull(visitor: string | undefined) {
    const queue = visitor !== undefined && queues.get(visitor);
    need(!queue || queue.size < MAX_WAITING, 'try_again', 503);
  }

  function createTask<T>(work: Work<T>): Task<T> {
    const task: QueuedTask = { visitors: new Set(), hasBegun: false, run: async () => 0 };
    const result = new Promise<T>((done, failed) => {
      task.run = async () => {
        let began = performance.now();
        const begun = () => {
          began = performance.now();
        };
        await withoutVisitor(() => work(begun)).then(done, failed);
        return performance.now() - began;
      };
    });
    return {
      result,
      enqueueFor(visitor) {
        if (task.hasBegun) return;
        if (visitor === undefined) void begin(task);
        else wait(task, visitor);
      },
    };
  }

  /** Runs a task that only one visitor waits for. */
  async function take<T>(visitor: string, work: Work<T>) {
    refuseWhenFull(visitor);
    const task = createTask(work);
    task.enqueueFor(visitor);
    return task.result;
  }

  const forPlayer = limitConcurrency(CALLS_PER_PLAYER);

  return {
    refuseWhenFull,
    createTask,
    take,
    /**
     * Runs work when its caller's turn comes. Players only wait for their own earlier calls, the server itself for
     * none. Work that is already queued mustn't queue more and wait for it.
     */
    async enqueue<T>(work: Work<T>): Promise<T> {
      const visitor = currentVisitor();
      if (!visitor) return work(() => {});
      if (!visitor.account) return take(visitor.network, work);
      recordVisitor(visitor.network);
      return forPlayer(visitor.account, () => withoutVisitor(() => work(() => {})));
    },
  };
}
