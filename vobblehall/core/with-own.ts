import { get } from './backend.ts';

/** Adds the player's own rows to a list that was only read in part, as they couldn't sell or cancel them otherwise. */
export async function withOwnRows<Row>(
  view: string,
  column: keyof Row & string,
  rows: Row[],
  ownKeys: readonly (string | number)[],
) {
  const loaded = new Set<unknown>(rows.map((row) => row[column]));
  const missing = ownKeys.filter((each) => !loaded.has(each));
  if (!missing.length) return rows;
  const more = await get<Row[]>(`${view}?select=*&${column}=in.(${missing.map(encodeURIComponent)})`);
  return [...rows, ...more];
}
