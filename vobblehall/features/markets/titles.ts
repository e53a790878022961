import { get } from '../../core/backend.ts';
import { nameStyle } from '../../map/labels/owner-names.ts';
import { ZEZO } from '../../map/state.ts';
import { cityLoaded } from '../../map/sync/loading.ts';

declare module '../../map/state.ts' {
  interface City {
    /** Titles of the owners and tenants of limited buildings, by handle in lower case. */
    titles?: Map<string, string>;
  }
}

export async function v5Titles() {
  const rows = await get<{ handle: string; title: string }[]>('empire_titles?select=handle,title').catch(
    () => null,
  );
  if (rows) ZEZO.titles = new Map(rows.map(({ handle, title }) => [handle.toLowerCase(), title]));
}

export function install() {
  cityLoaded.after('titles', v5Titles);
  nameStyle.wrap('titles', (inner) => (owner) => {
    const style = inner(owner);
    return ZEZO.titles?.has(owner.handle.toLowerCase()) ? { ...style, before: '👑 ' } : style;
  });
}
