/** What the page may read: the views, where they come from, and what they last answered. */
import type { Database } from './database.ts';

export interface View {
  columns: Set<string>;
  /** What it reads, also through other views. */
  tables: Set<string>;
}

const sql = `
  with recursive sources as (
    select view_name, table_name, table_schema from information_schema.view_table_usage where view_schema = 'page'
    union
    select sources.view_name, inner_one.table_name, inner_one.table_schema
    from sources join information_schema.view_table_usage inner_one
      on inner_one.view_schema = sources.table_schema and inner_one.view_name = sources.table_name
  )
  select table_name::text as view, array_agg(column_name::text) as columns,
    array(select sources.table_name::text from sources where view_name = columns.table_name) as tables
  from information_schema.columns where table_schema = 'page' group by columns.table_name`;

export async function viewsOf({ pool }: Database) {
  const { rows } = await pool.query<{ view: string; columns: string[]; tables: string[] }>(sql);
  return new Map<string, View>(
    rows.map(({ view, columns, tables }) => [view, { columns: new Set(columns), tables: new Set(tables) }]),
  );
}

/**
 * Answers that hold until somebody writes to what their view reads, and for a second at most, as some views move with
 * time. Only the embedded database has no other writers.
 */
export function rememberedAnswers() {
  const answers = new Map<View, Map<string, Promise<Buffer>>>();
  let since = 0;
  return {
    forget(written: Set<string>) {
      for (const view of answers.keys())
        if ([...written].some((table) => view.tables.has(table))) answers.delete(view);
    },
    get(view: View, question: string, ask: () => Promise<Buffer>) {
      if (Date.now() - since > 1000) {
        answers.clear();
        since = Date.now();
      }
      const known = answers.get(view) ?? new Map<string, Promise<Buffer>>();
      answers.set(view, known);
      const answer = known.get(question) ?? ask();
      known.set(question, answer);
      answer.catch(() => known.delete(question));
      return answer;
    },
  };
}
