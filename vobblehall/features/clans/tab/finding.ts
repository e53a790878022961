/*
 * Shows the clans that match the search field and the free-places box, and builds the card for a
 * single clan. Typing filters the loaded board and the earlier search results at once, and after a
 * pause in typing asks the server too. The server's answer is kept in searchResults, then clFindUi
 * runs again to merge it in. The filter applies to both sources, so results of an older query drop
 * out by themselves.
 */
import { type ClanRow, MAX_CLAN_MEMBERS } from '../../../../records/clans/clan.ts';
import { get } from '../../../core/backend.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { signInButton } from './access.ts';
import { clanName, mottoOf } from './clan-names.ts';
import { hasRoom, joinButton } from './joining.ts';
import { clLogo } from './logo.ts';
import { clOpen } from './moves.ts';
import { CL, clMe, KNOWN_CLANS } from './state.ts';

const MAX_SHOWN = 60;
/** Debounces the search, in milliseconds. */
const SEARCH_DELAY_MS = 300;

/** Search results that aren't among the best clans. */
let searchResults: ClanRow[] = [];
let timer: ReturnType<typeof setTimeout> | undefined;
const newRequest = requestOrder();

/** Filters all clans by name, tag and free places. */
export function clFindUi() {
  if (!CL.ready) return;
  const query = searchQuery();
  const withRoom = $<HTMLInputElement>('clroom')?.checked;
  // A clan in both lists keeps its board row: ids 1 and 2 on the board with 2 and 3 found give 1,
  // 2, 3.
  const listed = new Set(CL.board.map(({ id }) => id));
  const found = [...CL.board, ...searchResults.filter(({ id }) => !listed.has(id))].filter(
    (clan) =>
      (!withRoom || clan.members < MAX_CLAN_MEMBERS) &&
      [clan.name, clan.tag].some((text) => text.toLowerCase().includes(query)),
  );
  const empty = CL.board.length ? 'No clans match.' : 'No clans yet. Be the founder of the first one!';
  const cards = found.slice(0, MAX_SHOWN).map(clanCard);
  $('clfind')?.replaceChildren(...(cards.length ? cards : [el('p', 'cnone', empty)]));
}

function searchQuery() {
  // Tags are shown with a leading $, so " $Bull " is searched as "bull".
  return ($<HTMLInputElement>('clsearch')?.value ?? '').trim().toLowerCase().replace(/^\$/, '');
}

export function installSearch() {
  for (const id of ['clsearch', 'clroom']) $(id)?.addEventListener('input', clFindUi);
  $('clsearch')?.addEventListener('input', () => {
    clearTimeout(timer);
    timer = setTimeout(searchServer, SEARCH_DELAY_MS);
  });
}

/** Searches on the server for clans that the page hasn't loaded. */
async function searchServer() {
  const query = searchQuery();
  // An empty query would match every clan. A ready board with fewer than KNOWN_CLANS rows is
  // searched on the page alone.
  if (!query || (CL.ready && CL.board.length < KNOWN_CLANS)) return;
  const { isLatest } = newRequest();
  // The quotes keep commas and brackets in the query from being read as filter syntax, so quotes
  // and backslashes inside it are escaped first.
  const pattern = encodeURIComponent(`"*${query.replace(/["\\]/g, '\\$&')}*"`);
  const path = `clan_board?select=*&or=(name.ilike.${pattern},tag.ilike.${pattern})&order=score.desc,created_at&limit=${MAX_SHOWN}`;
  const found = await get<ClanRow[]>(path).catch(() => null);
  // A failed or overtaken request leaves the earlier results in place.
  if (!found || !isLatest()) return;
  searchResults = found;
  clFindUi();
}

export function clanCard(clan: ClanRow) {
  const { id, logo, level, members, open, live_rank } = clan;
  const card = el('article', 'cbox clcard');
  const access = clan.is_bot ? 'AI traders only' : open ? 'open' : 'closed';
  const details = `Lv ${level} · ${members}/${MAX_CLAN_MEMBERS} members · ${access} · #${live_rank} this week`;
  const about = el('div');
  about.append(clanName(clan), el('small', null, details), ...mottoOf(clan));
  const row = el('div', 'crow');
  // The row must be in the card before joinButton runs, as that puts its message after the row,
  // which needs a parent.
  card.append(clLogo(logo, 56, '', level), about, row);
  v3Btn(row, 'View', () => clOpen(id), 'ghost');
  if (id === CL.myId) row.append(el('span', 'up', 'Your clan'));
  if (clMe()) joinButton(row, clan);
  else if (hasRoom(clan)) signInButton(row, 'Sign in with X to join');
  return card;
}
