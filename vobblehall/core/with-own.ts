import { get } from './backend.ts';

/**
 * Long lists are read in part. This adds what a player needs of the rest: nobody could sell what they hold, or stop what
 * they have begun, where the page doesn't know it.
 */
export async function withOwn<Row>(
  view: string,
  column: keyof Row & string,
  rows: Row[],
  own: readonly (string | number)[],
) {
  const known = new Set<unknown>(rows.map((row) => row[column]));
  const missing = own.filter((each) => !known.has(each));
  if (!missing.length) return rows;
  const more = await get<Row[]>(`${view}?select=*&${column}=in.(${missing.map(encodeURIComponent)})`);
  return [...rows, ...more];
}
