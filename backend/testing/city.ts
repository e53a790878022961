/**
 * A city for tests of the server's rules:
 *
 *     const city = testCity();
 *     test('a plot is sold once', async () => {
 *       await clearLand(city);
 *       const [anna, ben] = await city.players('@Anna', '@Ben');
 *       await anna.empire_buy_land({ p_x: 40, p_y: 42, p_claim: false });
 *       await expect(ben.empire_buy_land({ p_x: 40, p_y: 42, p_claim: false })).rejects.toThrow('tile_taken');
 *     });
 *
 * Every test starts with a newly founded city. AI players own nearly all of its land: `clearLand` in `land.ts` frees
 * some. For anything between the page and the rules, use `testServer()`: the real server with a city of its own, which
 * all tests of a file share.
 *
 * The clock advances by a millisecond per call, so that no rent grows while a test runs. `city.wait(2)` advances it by
 * two hours.
 */
import { afterAll, afterEach, beforeAll, beforeEach, vi } from 'vitest';
import { HOUR } from '../../records/time.ts';
import { readSettings } from '../../settings.ts';
import type { Session } from '../call.ts';
import type { Database } from '../database/database.ts';
import {
  type Arguments,
  type Call,
  check,
  type Procedure,
  Refused,
  type Rules,
  type Shape,
} from '../define.ts';
import * as functions from '../functions.ts';
import * as procedures from '../procedures.ts';
import { rules } from '../rules.ts';
import { openStore, type Store } from '../store.ts';
import { type CityCopy, copyOfTheCity } from './founded-city.ts';
import { type RunningServer, startServer } from './running-server.ts';

type Optional<Args> = { [Name in keyof Args as null extends Args[Name] ? Name : never]?: Args[Name] };
type Required<Args> = { [Name in keyof Args as null extends Args[Name] ? never : Name]: Args[Name] };
type Given<S extends Shape> = Optional<Arguments<S>> & Required<Arguments<S>>;
type Calls<Procedures> = {
  [Name in keyof Procedures]: Procedures[Name] extends Procedure<infer S, infer Answer>
    ? (...args: keyof S extends never ? [] : [Given<S>]) => Promise<Answer>
    : never;
};

/** A player or guest, with a method for each of the server's procedures. */
export type Caller = Calls<typeof procedures> & { readonly id: string };

const undone = {
  begin: 'savepoint call',
  beginReading: 'savepoint call',
  commit: 'release savepoint call',
  rollback: 'rollback to savepoint call',
};

/** Rolls back a call. */
class Rollback extends Error {}

/** A feature for a test, with the lists that it joins. */
interface TestFeature extends Partial<Rules> {
  procedures?: Record<string, Procedure>;
  /** Whether players got their $KORL for free. */
  isPlayMoney?: boolean;
}

function rulesWith(added: Partial<Rules>): Rules {
  const lists = Object.entries(rules).map(([name, list]) => [
    name,
    { ...list, ...added[name as keyof Rules] },
  ]);
  return Object.fromEntries(lists);
}

export function testCity({ procedures: madeUp, isPlayMoney = false, ...added }: TestFeature = {}) {
  const all: Record<string, Procedure> = { ...procedures, ...madeUp };
  const calls = new Set(Object.keys({ ...all, ...functions }));
  let city: CityCopy;
  let database: Database;
  let store: Store;
  let now = 0;
  /** Uses the prices of a city with its own chain. Tests may add contracts. */
  const settings = { ...readSettings({}).page, chainNetwork: 'local' };
  const clock = () => new Date(now++);

  beforeAll(async () => {
    city = await copyOfTheCity();
    database = await city.open(1);
  });
  beforeEach(async () => {
    await database.pool.query('begin');
    const { rows } = await database.pool.query<{ now: Date }>('select now()');
    // Rows may contain the time of the database or of a test. The city's clock has to be ahead of both.
    now = Number(rows[0]?.now) + 1;
    vi.setSystemTime(now);
    store = openStore(database, {
      commands: undone,
      clock,
      calls,
      rules: rulesWith(added),
      isPlayMoney,
    });
  });
  afterEach(async () => {
    vi.useRealTimers();
    await database.pool.query('rollback');
  });
  afterAll(async () => {
    await database.close();
    await city.remove();
  });

  function callerOf(id: string, session?: Session) {
    const methods = Object.entries(all).map(([name, procedure]) => [
      name,
      async (args = {}) => {
        const checked = check(procedure.shape, args);
        const transaction = procedure.readsOnly ? store.reading : store.atomic;
        const answer = await transaction((call) => procedure.run(call, checked, settings), session);
        if (procedure.afterwards)
          await store.atomic(async (call) => procedure.afterwards?.(call, checked), session);
        return answer;
      },
    ]);
    return { ...Object.fromEntries(methods), id } as Caller;
  }

  async function signIn(kind: 'x' | 'email', wantedName?: string) {
    const session = await store.atomic(async (call) => {
      const account = await call.one<{ id: string }>`insert into accounts (kind, wanted)
        values (${kind}, ${wantedName}) returning id`;
      return call.one<Session>`insert into sessions (account, refresh_token)
        values (${account?.id}, ${account?.id}) returning *`;
    });
    return { session, caller: callerOf('', session) };
  }

  return {
    settings,
    /** Creates players with an e-mail account. */
    players<const Handles extends string[]>(...handles: Handles) {
      type Callers = { [Place in keyof Handles]: Caller };
      return Promise.all(
        handles.map(async (handle) => {
          const { caller, session } = await signIn('email');
          await caller.email_claim({ p_handle: handle, p_device: `${handle}'s phone` });
          const me = await store.atomic((call) => call.me(), session);
          return callerOf(me.id, session);
        }),
      ) as Promise<Callers>;
    },
    /** Creates an account that has no player yet. With X, it has a name there. */
    async newcomer(kind: 'x' | 'email', nameOnX?: string) {
      return (await signIn(kind, nameOnX)).caller;
    },
    get guest() {
      return callerOf('');
    },
    /** Returns the code with which a call would be refused, or undefined if it is allowed. Rolls back the call. */
    async refusal(player: { id: string }, name: string, args: Record<string, unknown>) {
      const session = await store.atomic(
        (call) => call.one<Session>`select sessions.id, account from sessions join players using (account)
          where players.id = ${player.id}`,
      );
      const procedure = all[name] as Procedure;
      const trying = store.atomic(async (call) => {
        await procedure.run(call, check(procedure.shape, args), settings);
        throw new Rollback();
      }, session);
      return trying.catch((error) => {
        if (error instanceof Refused) return error.code;
        if (!(error instanceof Rollback)) throw error;
      });
    },
    atomic<T>(work: (call: Call) => Promise<T>) {
      return store.atomic(work);
    },
    /** Advances the clock, for this test only. */
    wait(hours: number) {
      now += hours * HOUR;
    },
  };
}

export function testServer(settings: NodeJS.ProcessEnv = {}) {
  let city: CityCopy;
  let server: RunningServer;

  beforeAll(async () => {
    city = await copyOfTheCity();
    server = await startServer({ ...city.settings, ...settings });
  });
  afterAll(async () => {
    await server.end();
    await city.remove();
  });

  return {
    get running() {
      return server;
    },
    /** Doesn't follow redirects. */
    fetch(path: string, options: RequestInit = {}) {
      return fetch(server.address + path, { redirect: 'manual', ...options });
    },
  };
}
