/** The views that the page may read, and a cache of their answers. */

import type { Database } from './database.ts';
import type { Queue, Task } from './queue.ts';
import { withoutVisitor } from './request-context.ts';
import { orUnavailable } from './unavailable.ts';

export interface View {
  columns: Set<string>;
  /** Tables and columns that the view reads, also through other views, such as `plots` and `plots.item`. */
  sources: Set<string>;
}

const sql = `
  with recursive uses as (
    select ev_class as view, refobjid as source, attname
    from pg_rewrite
    join pg_depend on classid = 'pg_rewrite'::regclass and objid = pg_rewrite.oid
      and refclassid = 'pg_class'::regclass and refobjid <> ev_class
    left join pg_attribute on attrelid = refobjid and attnum = refobjsubid and attnum > 0
  ), sources as (
    select * from uses
    union
    select sources.view, uses.source, uses.attname from sources join uses on uses.view = sources.source
  )
  select relname::text as name,
    array(select attname::text from pg_attribute where attrelid = views.oid and attnum > 0 order by attnum) as columns,
    array(
      select concat_ws('.', pg_class.relname, attname) from sources join pg_class on pg_class.oid = source
      where view = views.oid
    ) as sources
  from pg_class views where relnamespace = $1::regnamespace`;

async function viewsOf({ pool }: Database, schema: 'page' | 'signs') {
  const { rows } = await pool.query<{ name: string; columns: string[]; sources: string[] }>(sql, [schema]);
  const withTables = (sources: string[]) => sources.flatMap((source) => [source, source.split('.')[0] ?? '']);
  return new Map<string, View>(
    rows.map(({ name, columns, sources }) => [
      name,
      { columns: new Set(columns), sources: new Set(withTables(sources)) },
    ]),
  );
}

/** Reads the views of a schema once. Failures aren't cached. */
export function viewReader(database: Database, schema: 'page' | 'signs') {
  let cached: ReturnType<typeof viewsOf> | undefined;
  return () => {
    cached ??= withoutVisitor(() => orUnavailable(() => viewsOf(database, schema))).catch((error) => {
      cached = undefined;
      throw error;
    });
    return cached;
  };
}

function reads({ sources }: View, written: Iterable<string>) {
  for (const place of written) if (sources.has(place)) return true;
  return false;
}

/** The views that are outdated after writes to these tables or columns. */
export function viewsReading(written: ReadonlySet<string>, views: ReadonlyMap<string, View>) {
  return Array.from(views).flatMap(([name, view]) => (reads(view, written) ? [name] : []));
}

const BETWEEN_ROWS = ', \n ';

export function rowsOf(answer: Buffer) {
  return answer.toString().slice(1, -1).split(BETWEEN_ROWS);
}

/** Wraps a query so that the database returns ready JSON, and a hash that doesn't depend on the order of rows. */
export function toJsonQuery(sql: string) {
  return `select '[' || coalesce(string_agg(row, '${BETWEEN_ROWS}'), '') || ']' as rows,
    coalesce(sum(hashtextextended(row, 0)), 0)::text as hash
    from (select row_to_json(row)::text as row from (${sql}) row) rows`;
}

const hashes = new WeakMap<Buffer, string>();

export function withHash(answer: Buffer, hash: string) {
  hashes.set(answer, hash);
  return answer;
}

/** The hash of an answer, which identifies it to clients. */
export function hashOf(answer: Buffer) {
  return hashes.get(answer) ?? '';
}

/** Milliseconds. Slower answers are reused for ten times as long as they took, by clients that accept old ones. */
const SLOW_MS = 1000;
const REUSE_FACTOR = 10;

/** Calls `begun` when the query really starts. */
type Ask = (begun: () => void) => Promise<Buffer>;

export interface ReadOptions {
  /** Skip the cache: the caller knows of a change that this server may not have heard of yet. */
  skipsCache?: boolean;
  acceptsStale?: boolean;
}

interface Asker extends ReadOptions {
  /** The guest who asks; undefined for the server itself. */
  visitor?: string | undefined;
}

/** Caches answers until their tables change, and for a second at most, since some views depend on the time. */
export function openViewCache({ refuseWhenFull, createTask }: Queue) {
  const answers = new Map<View, Map<string, Task<Buffer>>>();
  /** Queued queries that haven't started yet. Later callers share them. */
  const queued = new Map<string, Task<Buffer>>();
  const slow = new Map<string, { answer: Buffer; until: number }>();
  let since = 0;

  function startQuery(question: string, ask: Ask) {
    const task = createTask(async (begun) => {
      queued.delete(question);
      let began = Date.now();
      const answer = await ask(() => {
        began = Date.now();
        begun();
      });
      const took = Date.now() - began;
      if (took > SLOW_MS) slow.set(question, { answer, until: Date.now() + REUSE_FACTOR * took });
      return answer;
    });
    queued.set(question, task);
    return task;
  }

  return {
    invalidate(written: ReadonlySet<string>) {
      for (const view of answers.keys()) if (reads(view, written)) answers.delete(view);
    },
    async get(
      view: View,
      question: string,
      ask: Ask,
      { visitor, skipsCache = false, acceptsStale = false }: Asker = {},
    ) {
      if (Date.now() - since > 1000) {
        answers.clear();
        since = Date.now();
        for (const [old, { until }] of slow) if (until < since) slow.delete(old);
      }
      const early = acceptsStale && slow.get(question);
      if (early) return early.answer;
      refuseWhenFull(visitor);
      const cached = answers.get(view) ?? new Map<string, Task<Buffer>>();
      answers.set(view, cached);
      const task = (!skipsCache && cached.get(question)) || queued.get(question) || startQuery(question, ask);
      task.enqueueFor(visitor);
      cached.set(question, task);
      task.result.catch(() => cached.get(question) === task && cached.delete(question));
      return task.result;
    },
  };
}
