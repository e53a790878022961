import { normalizeForSearch } from '../../../records/text.ts';
import { zezoT } from '../../core/language/language.ts';
import { ZEZO } from '../../map/state.ts';
import { el } from '../../shared/elements.ts';
import { V3P } from '../screens.ts';
import { cgMenu, cgTile } from './menu.ts';
import { CG_IT, type MenuEntry } from './menu-entries.ts';

declare module '../../map/state.ts' {
  interface City {
    menuQ?: string;
  }
}

export function install() {
  cgMenu.wrap('search', (showMenu) => (body, key) => {
    if (key) return showMenu(body, key);
    const field = searchField();
    const bar = el('div', 'cfield cfind');
    bar.append(field);
    const results = el('div', 'cqs');
    const menu = el('div', 'cbody cfront');
    body.append(bar, results, menu);
    showMenu(menu, key);
    const search = () => {
      menu.hidden = Boolean(field.value.trim());
      results.replaceChildren(...(menu.hidden ? find(field.value) : []));
      results.hidden = !menu.hidden;
    };
    field.oninput = () => {
      ZEZO.menuQ = field.value;
      search();
    };
    field.value = ZEZO.menuQ ?? '';
    search();
  });
}

function searchField() {
  const field = el('input');
  field.type = 'search';
  field.enterKeyHint = 'search';
  field.autocomplete = 'off';
  // Only shows examples that can be found.
  const isThere = ['fish', 'bank', 'pets', 'soc'].every((key) => V3P[key]);
  field.placeholder = isThere ? '🔎 Search: fish, bank, pets, chat…' : '🔎 Search…';
  return field;
}

function find(typed: string) {
  // In Spanish, "vender" should also find "vende" and "venden".
  const query = normalizeForSearch(typed.trim()).replace(/(?<=[a-z]{3}[aei])r$/, '');
  const found = Object.entries(CG_IT).filter(([key, entry]) => wordsOf(key, entry).includes(query));
  const tiles = found.map(([key]) => cgTile(key)).filter((tile) => tile !== undefined);
  return tiles.length ? tiles : [noResults(typed)];
}

function noResults(typed: string) {
  const line = el('p', 'cnone');
  const quoted = el('b', null, `"${typed}"`);
  quoted.translate = false;
  const sentence = el('span');
  sentence.append('Nothing found for ', quoted, '. Try another word.');
  line.append(sentence);
  return line;
}

/** The searchable text of an entry, translated and in English. */
function wordsOf(key: string, { title, subtitle, words = '', mark }: MenuEntry) {
  const texts = [title, mark ?? '', subtitle, words];
  return normalizeForSearch([...texts, key, ...texts.map((text) => zezoT(text))].join(' '));
}
