/** What the page may read: the views, where they come from, and what they last answered. */
import { createHash } from 'node:crypto';
import { orAway } from './away.ts';
import type { Database } from './database.ts';

export interface View {
  columns: Set<string>;
  /** The tables that it reads, also through other views, and their columns, such as `plots` and `plots.item`. */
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
    array(select attname::text from pg_attribute where attrelid = views.oid and attnum > 0) as columns,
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

/** Looks them up once. After a failure, whoever asks next does so again. */
export function viewsIn(database: Database, schema: 'page' | 'signs') {
  let known: ReturnType<typeof viewsOf> | undefined;
  return () => {
    known ??= orAway(() => viewsOf(database, schema)).catch((error) => {
      known = undefined;
      throw error;
    });
    return known;
  };
}

function reads({ sources }: View, written: Iterable<string>) {
  for (const place of written) if (sources.has(place)) return true;
  return false;
}

/** The views that may answer something else after these tables or columns were written to. */
export function viewsOn(written: ReadonlySet<string>, views: ReadonlyMap<string, View>) {
  return Array.from(views).flatMap(([name, view]) => (reads(view, written) ? [name] : []));
}

/** The rows of an answer as they were written. */
export function rowsOf(answer: Buffer) {
  return answer.toString().slice(1, -1).split(', \n ');
}

const marks = new WeakMap<Buffer, string>();

/** Short for an answer's rows, in whatever order the database found them. */
export function markOf(answer: Buffer) {
  const known = marks.get(answer);
  if (known) return known;
  const mark = createHash('sha256').update(rowsOf(answer).sort().join('\n')).digest('base64url').slice(0, 12);
  marks.set(answer, mark);
  return mark;
}

/**
 * Lets the database look for the answer to a question once at a time: whoever comes meanwhile shares the next answer, which
 * knows of all that was written until then.
 */
function oneAtATime() {
  const running = new Map<string, Promise<Buffer>>();
  const next = new Map<string, Promise<Buffer>>();
  function inTurn(question: string, ask: () => Promise<Buffer>): Promise<Buffer> {
    const now = running.get(question);
    if (!now) {
      const answer = ask().finally(() => running.delete(question));
      running.set(question, answer);
      return answer;
    }
    const after = next.get(question) ?? now.then(again, again);
    next.set(question, after);
    return after;

    function again() {
      next.delete(question);
      return inTurn(question, ask);
    }
  }
  return inTurn;
}

/** In milliseconds. What took longer to find is told for so many times as long to whoever has time for the latest. */
const SLOW = 1000;
const TIMES = 10;

/**
 * Answers that hold until somebody writes to what their view reads, and for a second at most, as some views move with
 * time. Of what another server writes, this one hears a moment later: whoever asks anew needn't be told of before.
 */
export function rememberedAnswers() {
  const answers = new Map<View, Map<string, Promise<Buffer>>>();
  const slow = new Map<string, { answer: Promise<Buffer>; until: number }>();
  const inTurn = oneAtATime();
  let since = 0;

  async function timed(question: string, ask: () => Promise<Buffer>) {
    const began = Date.now();
    const answer = await ask();
    const took = Date.now() - began;
    if (took > SLOW)
      slow.set(question, { answer: Promise.resolve(answer), until: Date.now() + TIMES * took });
    return answer;
  }

  return {
    forget(written: ReadonlySet<string>) {
      for (const view of answers.keys()) if (reads(view, written)) answers.delete(view);
    },
    get(view: View, question: string, ask: () => Promise<Buffer>, { anew = false, hasTime = false } = {}) {
      if (Date.now() - since > 1000) {
        answers.clear();
        since = Date.now();
        for (const [old, { until }] of slow) if (until < since) slow.delete(old);
      }
      const early = hasTime && slow.get(question);
      if (early) return early.answer;
      const known = answers.get(view) ?? new Map<string, Promise<Buffer>>();
      answers.set(view, known);
      const answer = (!anew && known.get(question)) || inTurn(question, () => timed(question, ask));
      known.set(question, answer);
      answer.catch(() => known.get(question) === answer && known.delete(question));
      return answer;
    },
  };
}
