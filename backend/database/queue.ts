/**
 * Who hasn't signed in asks the database and the chain in turn: one thing at a time for each visitor, whoever has had least of
 * their time first. Those who have had much of it share what is left for them, and keep a place free. So nobody waits for
 * what somebody else asks in any number.
 */
import { need } from '../define.ts';
import { limitConcurrency } from './concurrency.ts';
import { asTheCity, visitorNow } from './request-context.ts';

/** More than a class asks that opens the game together. */
const MOST_WAITING = 1000;
/** What visitors have had counts for so many milliseconds. */
const MEMORY = 60_000;
/** More milliseconds of work than a page needs that opens. */
const MUCH = 2000;
/** So many are there at once for those who have had much, after a quiet time. */
const SAVED = 2000;

/** So many milliseconds of turns may follow each other before the server looks at anything else. */
const IN_A_ROW = 5;

/** For one player, which is half of what a database on a server does. Several open pages of theirs hardly notice. */
const FOR_PLAYER = 5;

interface Room {
  /** How many visitors are served side by side. */
  places: number;
  /** How much of the time those have together who have had much: 1 keeps one processor busy. */
  share: number;
}

/** Says when it has begun: until then it may have waited for players. */
type Work<T> = (begun: () => void) => Promise<T>;

/** Something that one or several visitors wait for. */
export interface Turn<T> {
  readonly result: Promise<T>;
  /** Has it done as soon as this visitor is served; at once for the city itself, which is none. */
  waitAs(visitor: string | undefined): void;
}

interface Waiting {
  visitors: Set<string>;
  hasBegun: boolean;
  /** Tells how long it took. */
  run(): Promise<number>;
}

export type Queue = ReturnType<typeof openQueue>;
export type Enqueue = Queue['enqueue'];

export function openQueue({ places, share }: Room) {
  const lines = new Map<string, Set<Waiting>>();
  const served = new Set<string>();
  const spent = new Map<string, number>();
  /** Everybody who was here lately, also those who have signed in. */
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

  /** Whoever is alone in the city has all of it. */
  function isGreedy(visitor: string) {
    return spentBy(visitor) > MUCH && here.size > 1;
  }

  function spentBy(visitor: string) {
    return spent.get(visitor) ?? 0;
  }

  /** Whether turns that only compute have followed each other for long enough. */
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

  /** Refuses those who have too much to wait for already. */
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

  /** Does what nobody else waits for. */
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
     * Does something when it is the turn of whoever has come. Players wait only for what they have asked before, and the city
     * for nobody. What belongs to a turn needs no other one, and must not wait for what somebody else has begun as a visitor.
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
