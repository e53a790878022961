import { plain } from '../../../records/text.ts';
import { zezoT } from '../../core/language/language.ts';
import { zezoPanel } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { el } from '../../shared/elements.ts';
import { findAnew } from '../as-found.ts';
import { leavePanel } from '../phone-panel.ts';
import { openScreen, V3P } from '../screens.ts';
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
  // Clears the search when the player leaves the menu.
  const forget = () => {
    ZEZO.menuQ = '';
  };
  zezoPanel.after('search', () => openScreen() === 'menu' || forget());
  findAnew.after('search', forget);
  leavePanel.after('search', forget);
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
  const query = plain(typed.trim()).replace(/(?<=[a-z]{3}[aei])r$/, '');
  const found = Object.entries(CG_IT).filter(([key, entry]) => holds(wordsOf(key, entry), query));
  // Entries with a matching title come first.
  const isNamed = ({ title }: MenuEntry) => plain(`${title} ${zezoT(title)}`).includes(query);
  found.sort(([, one], [, other]) => Number(isNamed(other)) - Number(isNamed(one)));
  const tiles = found.map(([key]) => cgTile(key)).filter((tile) => tile !== undefined);
  return tiles.length ? tiles : [nothing(typed)];
}

/** A few letters only match the start of a word, as "cat" shouldn't find "notifications". */
function holds(text: string, query: string) {
  return /^[a-z]{1,3}$/.test(query) ? new RegExp(`(?<![a-z])${query}`).test(text) : text.includes(query);
}

function nothing(typed: string) {
  const line = el('p', 'cnone');
  const words = el('b', null, `"${typed}"`);
  words.translate = false;
  const sentence = el('span');
  sentence.append('Nothing found for ', words, '. Try another word.');
  line.append(sentence);
  return line;
}

/** The searchable text of an entry, translated and in English. */
function wordsOf(key: string, { title, subtitle, words = '' }: MenuEntry) {
  const texts = [title, subtitle, words];
  return plain([...texts, key, ...texts.map((text) => zezoT(text))].join(' '));
}
