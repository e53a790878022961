import type { ClanLogo } from '../../../../records/clans/logo.ts';
import { el } from '../../../shared/elements.ts';
import { clLogo } from '../tab/logo.ts';

interface Named {
  tag: string;
  name: string;
  logo: ClanLogo;
}

/** Adds a clan to a list. Callers can append buttons to the row. */
export function clanRow(list: HTMLElement, { tag, name, logo }: Named, about: string, bar?: HTMLElement) {
  const row = el('div', 'cfoe');
  const title = el('b', null, `[${tag}] ${name}`);
  title.translate = false;
  const text = el('span');
  text.append(title, ...(bar ? [bar] : []), el('small', null, about));
  row.append(clLogo(logo, 38), text);
  list.append(row);
  return row;
}
