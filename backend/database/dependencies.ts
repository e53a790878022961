/** Finds what a query depends on, so that the query cache knows when it is outdated. */
import type { Database } from './database.ts';

/** Definitions of views, functions and generated columns; for tables, foreign keys and triggers that change them. */
const sql = `
  select relname::text as name, pg_get_viewdef(oid) as text from pg_class
  where relkind = 'v' and relnamespace in ('page'::regnamespace, 'public'::regnamespace)
  union all
  select proname, prosrc from pg_proc where pronamespace = 'public'::regnamespace
  union all
  select attname, pg_get_expr(adbin, adrelid) from pg_attrdef
  join pg_attribute on attrelid = adrelid and attnum = adnum where attgenerated <> ''
  union all
  select conrelid::regclass::text, confrelid::regclass::text from pg_constraint
  where contype = 'f' and confdeltype in ('c', 'n', 'd')
  union all
  select tgrelid::regclass::text, attname from pg_trigger
  join pg_attribute on attrelid = tgrelid and attnum = any(tgattr) where not tgisinternal
  union all
  select written[1], concat_ws(' ', tgrelid::regclass, prosrc) from pg_trigger join pg_proc on pg_proc.oid = tgfoid
  cross join regexp_matches(prosrc, '(?:insert into|update(?! set)) (\\w+)', 'g') written where not tgisinternal`;

export type Definitions = Map<string, string[]>;

export async function definitionsIn({ pool }: Database): Promise<Definitions> {
  const { rows } = await pool.query<{ name: string; text: string }>(sql);
  const definitions: Definitions = new Map();
  for (const { name, text } of rows) definitions.set(name, [...(definitions.get(name) ?? []), text]);
  return definitions;
}

export interface Dependencies {
  /** Every word of the query and of the definitions behind it, which includes all its tables and columns. */
  names: Set<string>;
  /** Selects whole rows, so any column counts. */
  isWide: boolean;
  /** Depends on the time or on chance, so it can't be cached. */
  moves: boolean;
}

export function dependenciesOf(question: string, definitions: Definitions): Dependencies {
  const texts = new Set([question]);
  const names = new Set<string>();
  for (const text of texts) {
    for (const [name] of text.matchAll(/\w+/g)) {
      if (names.has(name)) continue;
      names.add(name);
      for (const definition of definitions.get(name) ?? []) texts.add(definition);
    }
  }
  const all = Array.from(texts).join('\n').replaceAll('count(*)', '');
  return {
    names,
    isWide: /\*\s*(from\b|,|\)|$)|\b(to_jsonb?|row_to_json|jsonb?_agg|array_agg)\b/im.test(all),
    moves: /\b(now|random|nextval|clock_timestamp)\s*\(|\bcurrent_(date|time)/i.test(all),
  };
}
