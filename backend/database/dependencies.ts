/** What the answer to a question depends on. */
import type { Database } from './database.ts';

/**
 * What a view, a function or a column consists of that follows from others; and for a table, which others and which of its
 * columns change the rest of it, and from where triggers write to it.
 */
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

/** What a question depends on. */
export interface Dependencies {
  /** Every name in it, be it a table, a column or neither. */
  names: Set<string>;
  /** It asks for whole rows. */
  isWide: boolean;
  /** The same question may be answered differently although nobody writes. */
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
