import { isUnavailable, logError, Unavailable } from '../database/unavailable.ts';
import type { Writes } from '../database/writes.ts';
import type { Sources } from './sources.ts';

/** Milliseconds for which writes are collected, to check them together. */
const BATCH_MS = 50;
/** Pauses nine times as long as a check takes, so that checks use at most a tenth of the time. */
const PAUSE_FACTOR = 9;
/** Milliseconds between regular checks, as some views and signs also change with time. */
const CHECK_INTERVALS_MS = { signs: 3000, views: 30_000 };

/** Hashes of views and signs by name. */
export type Hashes = Record<string, string | undefined>;

export interface Listener {
  /** Names by key. */
  readonly follows: ReadonlyMap<string, string>;
  send(hashes: Hashes): void;
  end(): void;
}

export type News = ReturnType<typeof openNews>;

/**
 * Notifies open pages when a view or sign shows something new. Compares the results first: the mere time of a write
 * could reveal rows that a player may not read.
 */
export function openNews(sources: Sources, writes: Writes) {
  const listeners = new Set<Listener>();
  /** Listeners that haven't received the current state yet. */
  const newcomers = new Set<Listener>();
  /** The last hash of each key that has listeners; undefined if it could never be read. */
  const hashes = new Map<string, string | undefined>();
  let written = new Set<string>();
  let pausedUntil = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let lastCheck = Promise.resolve();

  /** Runs one check at a time. The next one sees writes from during it. */
  function inTurn(work: () => Promise<void>) {
    lastCheck = lastCheck.then(work).catch((error) => logError('Could not check for changes:', error));
    return lastCheck;
  }

  /** A view that can't be read must not hold up the others. */
  async function read(name: string, parts: string[]) {
    try {
      return await sources.readHashes(name, parts);
    } catch (error) {
      if (error instanceof Unavailable || isUnavailable(error)) throw error;
      logError(`Could not check ${name} for changes:`, error as Error);
      const keys = parts.map((part) => (part ? `${name}:${part}` : name));
      return new Map(keys.map((key) => [key, hashes.get(key)]));
    }
  }

  /** Checks some keys, and returns those that have changed. */
  async function findChanged(keys: Iterable<string>) {
    const parts = new Map<string, string[]>();
    for (const key of keys) {
      const [name = '', part = ''] = key.split(':');
      const group = parts.get(name) ?? [];
      group.push(part);
      parts.set(name, group);
    }
    const changed = new Set<string>();
    for (const [name, group] of parts)
      for (const [key, hash] of await read(name, group)) {
        if (hash !== hashes.get(key)) changed.add(key);
        hashes.set(key, hash);
      }
    return changed;
  }

  function notify({ follows, send }: Listener, keys: ReadonlySet<string>) {
    const entries = Array.from(follows).filter(([key]) => keys.has(key));
    if (entries.length) send(Object.fromEntries(entries.map(([key, name]) => [name, hashes.get(key)])));
  }

  /** Checks all keys of these names, and notifies their listeners. */
  async function checkNames(names: ReadonlySet<string>) {
    const keys = Array.from(hashes.keys()).filter((key) => names.has(key.split(':', 1)[0] ?? ''));
    const changed = await findChanged(keys);
    if (changed.size) for (const listener of listeners) notify(listener, changed);
  }

  async function checkWritten() {
    const names = written;
    written = new Set();
    await checkNames(await sources.namesReading(names));
  }

  function scheduleCheck() {
    timer ??= setTimeout(
      async () => {
        const began = performance.now();
        await inTurn(checkWritten);
        pausedUntil = performance.now() + PAUSE_FACTOR * (performance.now() - began);
        timer = undefined;
        if (written.size) scheduleCheck();
      },
      Math.max(BATCH_MS, pausedUntil - performance.now()),
    );
  }

  writes.subscribe((names) => {
    for (const name of names) written.add(name);
    scheduleCheck();
  });

  function evictUnfollowed() {
    const followed = new Set(Array.from(listeners, ({ follows }) => [...follows.keys()]).flat());
    for (const key of hashes.keys()) if (!followed.has(key)) hashes.delete(key);
  }

  async function checkAll(kind: keyof typeof CHECK_INTERVALS_MS) {
    evictUnfollowed();
    await checkNames(await sources.namesOf(kind));
  }

  /** Sends the current state to all new listeners together. After a restart, these are all open pages. */
  async function sendCurrentState() {
    const joined = [...newcomers];
    const keys = new Set(joined.flatMap(({ follows }) => [...follows.keys()]));
    try {
      await findChanged(Array.from(keys).filter((key) => !hashes.has(key)));
    } catch (error) {
      // Their pages reconnect.
      for (const { end } of joined) end();
      throw error;
    }
    for (const listener of joined) {
      // The listener may have left meanwhile.
      if (!newcomers.delete(listener)) continue;
      listeners.add(listener);
      notify(listener, keys);
    }
  }

  const clocks = new Map<string, ReturnType<typeof setTimeout>>();

  function scheduleChecks(kind: keyof typeof CHECK_INTERVALS_MS, pause = CHECK_INTERVALS_MS[kind]) {
    const clock = setTimeout(async () => {
      const began = performance.now();
      await inTurn(() => checkAll(kind));
      if (clocks.has(kind))
        scheduleChecks(kind, Math.max(CHECK_INTERVALS_MS[kind], PAUSE_FACTOR * (performance.now() - began)));
    }, pause);
    clocks.set(kind, clock);
  }

  scheduleChecks('signs');
  scheduleChecks('views');

  return {
    /** Sends the listener the current state, and from then on what changes. */
    join(listener: Listener) {
      newcomers.add(listener);
      return inTurn(sendCurrentState);
    },
    leave(listener: Listener) {
      listeners.delete(listener);
      newcomers.delete(listener);
    },
    async close() {
      for (const clock of clocks.values()) clearTimeout(clock);
      clocks.clear();
      clearTimeout(timer);
      hashes.clear();
      for (const { end } of [...listeners, ...newcomers]) end();
      await lastCheck;
    },
  };
}
