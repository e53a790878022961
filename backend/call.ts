import { createHash } from 'node:crypto';
import type pg from 'pg';
import { countIncome } from './city/coins/income.ts';
import { markEarlyShops } from './city/coins/starter-boost.ts';
import { countCoins } from './city/contests/race.ts';
import { reservedCoins } from './city/land/first-shop.ts';
import { payLenders } from './city/paying-lenders.ts';
import { isMisleading } from './city/players/names.ts';
import { topUpBalance } from './city/savings.ts';
import { payUncollected } from './city/uncollected-coins.ts';
import { type CoinName, ownCoins } from './content/coins.ts';
import { parseWrites } from './database/parse-writes.ts';
import type { CachedQuery } from './database/transaction-cache.ts';
import {
  type Account,
  type Call,
  handle as isHandle,
  need,
  type Player,
  Refused,
  type Rules,
} from './define.ts';

/** The signed-in session that a call came with. */
export interface Session {
  id: string;
  account: string;
}

/** A prepared statement. */
interface Statement {
  name: string;
  text: string;
  /** `table` for added or removed rows, `table.column` for updated columns. */
  writes: string[];
}

/** By template, as each one in the code stands for one statement. */
const statements = new Map<TemplateStringsArray, Statement>();

function statementOf(sql: TemplateStringsArray) {
  const cached = statements.get(sql);
  if (cached) return cached;
  const text = sql.reduce((before, after, index) => `${before}$${index}${after}`);
  const statement = { name: `s${statements.size}`, text, writes: parseWrites(text) };
  statements.set(sql, statement);
  return statement;
}

/** PostgreSQL's codes for statements that fail because an earlier one in the transaction has failed. */
const ABORTED = ['25P02', '26000'];

export function hashed(secret: string) {
  return createHash('sha256').update(secret).digest('hex');
}

interface CallOptions {
  rules: Rules;
  /** The names of all procedures and edge functions. */
  calls?: ReadonlySet<string>;
  /** Collects what the call writes to: `table` for added or removed rows, `table.column` for updated columns. */
  written?: Set<string>;
  isPlayMoney?: boolean;
  /** Only for calls that write nothing. */
  cache?: CachedQuery;
}

/** Creates the object that procedures work with. The transaction has to be open. */
export function createCall(
  client: pg.ClientBase,
  session: Session | undefined,
  now: Date,
  {
    rules,
    calls = new Set(),
    written = new Set(),
    isPlayMoney = false,
    cache = (_name, _values, ask) => ask(),
  }: CallOptions,
): Call {
  let cause: unknown;
  const call: Call = {
    now,
    has: (name) => calls.has(name),
    rules,
    isPlayMoney,
    device: session?.id,

    async all<Row>(sql: TemplateStringsArray, ...values: unknown[]) {
      const { name, text, writes } = statementOf(sql);
      for (const place of writes) written.add(place);
      const ask = () => client.query({ name, text, values }).then(({ rows }) => rows, throwCause);
      return (await cache(name, values, ask)) as Row[];
    },

    async one<Row>(sql: TemplateStringsArray, ...values: unknown[]) {
      return (await call.all<Row>(sql, ...values))[0];
    },

    signedInPlayer() {
      return call.one<Player>`select players.* from players join sessions using (account)
        where sessions.id = ${session?.id} and account = ${session?.account}`;
    },

    async me() {
      const me = await call.signedInPlayer();
      need(me, 'not_signed_in');
      return me;
    },

    async account() {
      const account = await call.one<Account>`select accounts.id, kind, wanted
        from accounts join sessions on sessions.account = accounts.id
        where sessions.id = ${session?.id} and accounts.id = ${session?.account}`;
      need(account, 'not_signed_in');
      return account;
    },

    async player(handle, device) {
      if (session) {
        const me = await call.me();
        need(!handle || handle.toLowerCase() === me.handle_key, 'not_your_handle');
        return me;
      }
      need(isHandle(handle), 'bad_handle');
      need(device, 'device_missing');
      type Guest = Player & { account: string | null; device: string | null };
      const existing =
        await call.one<Guest>`select * from players where handle_key = ${handle.toLowerCase()}`;
      need(existing || !(await isMisleading(call, handle)), 'handle_taken');
      const guest =
        existing ??
        (await call.one<Guest>`insert into players (handle, device, created_at)
          values (${handle}, ${hashed(device)}, ${now}) returning *`);
      need(!guest?.account, 'handle_verified');
      need(guest?.device === hashed(device), 'handle_taken');
      return guest;
    },

    async pay(player, delta, kind) {
      const reserved = delta < 0 ? await reservedCoins(call, player) : null;
      const balance = await changeBalance(player, delta, kind, reserved);
      if (balance !== undefined) {
        const before = balance - delta;
        if (before < 0 && delta > 0) await payLenders(call, player, Math.min(delta, -before));
        return balance;
      }
      const isKept = await call.one`select id from players where id = ${player} and balance + ${delta} >= 0`;
      throw new Refused(isKept ? 'first_shop' : 'no_coins');
    },

    async collectMissing(player, due) {
      await payUncollected(call, player, due);
      return topUpBalance(call, player, due);
    },

    async charge(player, due, kind) {
      await call.collectMissing(player, due);
      return (await changeBalance(player, -due, kind, null)) ?? 0;
    },

    async insert(table, rows) {
      const columns = [...new Set(rows.flatMap(Object.keys))].map((name) => `"${name}"`).join(', ');
      if (!columns) return;
      written.add(table);
      await client.query(
        `insert into "${table}" (${columns}) select ${columns} from json_populate_recordset(null::"${table}", $1)`,
        [JSON.stringify(rows)],
      );
    },

    async savepoint(work) {
      await client.query('savepoint part');
      try {
        return await work();
      } catch (error) {
        await client.query('rollback to savepoint part');
        throw error;
      } finally {
        await client.query('release savepoint part');
      }
    },
  };

  /** When concurrent statements fail together, throws the first error instead of those that it has caused. */
  function throwCause(error: { code?: string }): never {
    if (!ABORTED.includes(error.code ?? '')) cause = error;
    throw cause ?? error;
  }

  /** Changes a balance and records it in the ledger, unless less than `least` would be left. */
  async function changeBalance(player: string, delta: number, kind: CoinName, least: number | null) {
    if (delta < 0) await markEarlyShops(call, player, -delta);
    const row = ownCoins.includes(kind) ? await todaysRow(player, kind) : null;
    const moved = await call.one<{ balance: number }>`with moved as (
        update players set balance = balance + ${delta}
        where id = ${player} and (${least}::bigint is null or balance + ${delta} >= ${least}) returning id, balance
      ), added as (
        update ledger set delta = delta + ${delta}, at = ${now} where id = ${row} and exists (select from moved)
      ), noted as (
        insert into ledger (player, at, kind, delta) select id, ${now}, ${kind}, ${delta} from moved
        where ${row}::bigint is null
      ) select balance from moved`;
    if (moved) {
      await countIncome(call, player, delta, kind);
      await countCoins(call, player, delta, kind);
    }
    return moved?.balance;
  }

  /**
   * Returns today's ledger row of this kind, to add to it instead of inserting another. Null if a row outside `ownCoins`
   * follows it, as the balances in between would no longer add up.
   */
  async function todaysRow(player: string, kind: CoinName) {
    const row = await call.one<{ id: number }>`select id from ledger
      where player = ${player} and kind = ${kind} and at >= date_trunc('day', ${now}::timestamptz, 'Europe/Amsterdam')
        and id > coalesce((select id from ledger where player = ${player} and kind <> all(${ownCoins})
          order by id desc limit 1), 0)
      order by id desc limit 1`;
    return row?.id ?? null;
  }

  return call;
}
