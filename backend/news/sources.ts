import type { Database } from '../database/database.ts';
import { maxRowsOf } from '../database/query.ts';
import { withoutVisitor } from '../database/request-context.ts';
import { orUnavailable } from '../database/unavailable.ts';
import { hashOf, viewReader, viewsReading } from '../database/views.ts';
import { text } from '../define.ts';
import type { Store } from '../store.ts';

/**
 * What pages can follow by name: views and signs. Signs with a column `player` only show players their own rows. Signs
 * with a column `part` are followed by part, such as `talk:plaza`.
 */
export type Sources = ReturnType<typeof openSources>;

/** The hash of a sign without rows. */
const EMPTY_HASH = '-';

export function openSources(store: Store, database: Database) {
  const signs = viewReader(database, 'signs');

  const short = new Map<string, Promise<boolean>>();

  /** Whether a view is short enough to be checked repeatedly. Some grow without a limit. */
  function isShort(view: string) {
    const most = maxRowsOf(view);
    const sql = `select count(*) < ${most} as short from (select from page."${view}" limit ${most}) rows`;
    const answer =
      short.get(view) ??
      withoutVisitor(() => orUnavailable(() => database.pool.query(sql))).then(({ rows }) => rows[0].short);
    short.set(view, answer);
    answer.catch(() => short.delete(view));
    return answer;
  }

  async function hashOfView(name: string) {
    return hashOf(await store.view(name, new URLSearchParams('select=*')));
  }

  /** Hashes the rows of a sign by part. Signs without parts have one with an empty name. */
  async function hashesOfSign(name: string, column: string, parts: string[]) {
    const sql = `select ${column} as part, sum(hashtextextended(sign::text, 0))::text as hash
      from signs."${name}" sign where ${column} = any($1) group by 1`;
    const { rows } = await orUnavailable(() =>
      database.pool.query<{ part: string; hash: string }>(sql, [parts]),
    );
    return new Map(rows.map(({ part, hash }) => [part, hash]));
  }

  /** The players by session. Leaves out sessions that have ended. */
  async function playersOf(sessions: string[]) {
    const sql = `select sessions.id as session, players.id as player from sessions join players using (account)
      where sessions.id = any($1)`;
    const { rows } = await orUnavailable(() =>
      database.pool.query<{ session: string; player: string }>(sql, [sessions]),
    );
    return new Map(rows.map(({ session, player }) => [session, player]));
  }

  async function hashesForPlayers(name: string, sessions: string[]) {
    const players = await playersOf(sessions);
    const hashes = await hashesOfSign(name, 'player', [...new Set(players.values())]);
    return new Map(sessions.map((session) => [session, hashes.get(players.get(session) ?? '')]));
  }

  return {
    /**
     * The key under which a session follows a name; undefined if it can't. Keys of player signs contain the session.
     */
    async keyOf(name: string, session = '') {
      if (!text(name)) return undefined;
      const [base = '', part = ''] = name.split(':');
      const sign = (await signs()).get(base);
      if (sign?.columns.has('player')) return session && `${base}:${session}`;
      if (sign) return sign.columns.has('part') === Boolean(part) ? name : undefined;
      return (await store.views()).has(name) && (await isShort(name)) ? name : undefined;
    },

    /** Returns the current hashes by key. */
    async readHashes(name: string, parts: string[]) {
      const sign = (await signs()).get(name);
      if (!sign) return new Map([[name, await hashOfView(name)]]);
      const hashes = sign.columns.has('player')
        ? await hashesForPlayers(name, parts)
        : await hashesOfSign(name, sign.columns.has('part') ? 'part' : "''", parts);
      const keyOf = (part: string) => (part ? `${name}:${part}` : name);
      return new Map(parts.map((part) => [keyOf(part), hashes.get(part) ?? EMPTY_HASH]));
    },

    /** The names of views and signs that may have changed with these tables or columns. */
    async namesReading(written: ReadonlySet<string>) {
      return new Set([
        ...viewsReading(written, await store.views()),
        ...viewsReading(written, await signs()),
      ]);
    },

    async namesOf(kind: 'views' | 'signs') {
      return new Set((kind === 'views' ? await store.views() : await signs()).keys());
    },
  };
}
