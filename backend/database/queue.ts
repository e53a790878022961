/**
 * Schedules what guests ask of the database and the chain, so that none can slow down the others or the players. Each
 * guest has one task running at a time, and whoever has used the least time is next. Heavy users share a budget, and
 * leave a slot free.
 */
import { need } from '../define.ts';
import { limitConcurrency } from './concurrency.ts';
import { asTheCity, visitorNow } from './request-context.ts';

/** Tasks that one guest may have waiting. A class that opens the game together shares an address, and needs fewer. */
const MOST_WAITING = 1000;
/** Milliseconds after which used time is forgotten. */
const MEMORY = 60_000;
/** Milliseconds of work that make a heavy user. Opening the page takes less. */
const MUCH = 2000;
/** Milliseconds that the heavy users' budget can save up. */
const SAVED = 2000;

/** Milliseconds of work after which the event loop gets a turn. */
const IN_A_ROW = 5;

/** Concurrent calls of one player: half of what the database serves, and enough for several open tabs. */
const FOR_PLAYER = 5;

interface Room {
  /** Guests served at once. */
  places: number;
  /** How fast the heavy users' budget refills: 1 keeps one processor busy. */
  share: number;
}

/** Calls `begun` when the work really starts. The wait for a connection doesn't count as used time. */
type Work<T> = (begun: () => void) => Promise<T>;

/** A task that several visitors may wait for. */
export interface Turn<T> {
  readonly result: Promise<T>;
  /** Queues the task for a visitor. Without one, for the server itself, it runs at once. */
  waitAs(visitor: string | undefined): void;
}

interface Waiting {
  visitors: Set<string>;
  hasBegun: boolean;
  /** Resolves to the milliseconds that it took. */
  run(): Promise<number>;
}

export type Queue = ReturnType<typeof openQueue>;
export type Enqueue = Queue['enqueue'];

export function openQueue({ places, share }: Room) {
  const lines = new Map<string, Set<Waiting>>();
  const served = new Set<string>();
  const spent = new Map<string, number>();
  /** All recent visitors, signed in or not. */
  const here = new Set<string>();
  let forgotAt = performance.now();
  let left = SAVED;
  let countedAt = performance.now();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let rowBegan: number | undefined;

  function serve() {
    clearTimeout(timer);
    const now = performance.now();
    left = Math.min(SAVED, left + share * (now - countedAt));
    countedAt = now;
    while (served.size < places) {
      const visitor = next();
      if (visitor === undefined) return;
      if (isGreedy(visitor)) {
        if (served.size && served.size === places - 1) return;
        if (left <= 0) {
          timer = setTimeout(serve, 1 - left / share);
          return;
        }
      }
      void serveOne(visitor);
    }
  }

  function next() {
    let first: string | undefined;
    for (const visitor of lines.keys())
      if (!served.has(visitor) && (first === undefined || spentBy(visitor) < spentBy(first))) first = visitor;
    return first;
  }

  /** A guest who has the city to themselves isn't limited. */
  function isGreedy(visitor: string) {
    return spentBy(visitor) > MUCH && here.size > 1;
  }

  function spentBy(visitor: string) {
    return spent.get(visitor) ?? 0;
  }

  /** Whether the event loop hasn't had a turn for too long. */
  function isLongRow() {
    if (rowBegan === undefined) {
      rowBegan = performance.now();
      setImmediate(() => {
        rowBegan = undefined;
      });
    }
    return performance.now() - rowBegan > IN_A_ROW;
  }

  async function serveOne(visitor: string) {
    const [turn] = lines.get(visitor) ?? [];
    if (!turn) return;
    served.add(visitor);
    noteHere(visitor);
    const took = await begin(turn);
    if (isGreedy(visitor)) left -= took;
    spent.set(visitor, spentBy(visitor) + took);
    if (isLongRow()) await new Promise(setImmediate);
    served.delete(visitor);
    serve();
  }

  function noteHere(visitor: string) {
    if (performance.now() - forgotAt > MEMORY) {
      spent.clear();
      here.clear();
      forgotAt = performance.now();
    }
    here.add(visitor);
  }

  function begin(turn: Waiting) {
    turn.hasBegun = true;
    for (const visitor of turn.visitors) {
      const line = lines.get(visitor);
      line?.delete(turn);
      if (!line?.size) lines.delete(visitor);
    }
    return turn.run();
  }

  function wait(turn: Waiting, visitor: string) {
    turn.visitors.add(visitor);
    lines.set(visitor, (lines.get(visitor) ?? new Set()).add(turn));
    serve();
  }

  function needRoom(visitor: string | undefined) {
    const line = visitor !== undefined && lines.get(visitor);
    need(!line || line.size < MOST_WAITING, 'try_again', 503);
  }

  function turnFor<T>(work: Work<T>): Turn<T> {
    const turn: Waiting = { visitors: new Set(), hasBegun: false, run: async () => 0 };
    const result = new Promise<T>((done, failed) => {
      turn.run = async () => {
        let began = performance.now();
        const begun = () => {
          began = performance.now();
        };
        await asTheCity(() => work(begun)).then(done, failed);
        return performance.now() - began;
      };
    });
    return {
      result,
      waitAs(visitor) {
        if (turn.hasBegun) return;
        if (visitor === undefined) void begin(turn);
        else wait(turn, visitor);
      },
    };
  }

  /** Runs a task that only one visitor waits for. */
  async function take<T>(visitor: string, work: Work<T>) {
    needRoom(visitor);
    const turn = turnFor(work);
    turn.waitAs(visitor);
    return turn.result;
  }

  const forPlayer = limitConcurrency(FOR_PLAYER);

  return {
    needRoom,
    turnFor,
    take,
    /**
     * Runs work when its caller's turn comes. Players only wait for their own earlier calls, the server itself for
     * none. Work that is already queued mustn't queue more and wait for it.
     */
    async enqueue<T>(work: Work<T>): Promise<T> {
      const visitor = visitorNow();
      if (!visitor) return work(() => {});
      if (!visitor.account) return take(visitor.network, work);
      noteHere(visitor.network);
      return forPlayer(visitor.account, () => asTheCity(() => work(() => {})));
    },
  };
}
