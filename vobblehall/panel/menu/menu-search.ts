import { zezoT } from '../../core/language/language.ts';
import { ZEZO } from '../../map/state.ts';
import { el } from '../../shared/elements.ts';
import { plain } from '../../shared/format.ts';
import { V3P } from '../screens.ts';
import { cgMenu, cgTile } from './menu.ts';
import { CG_IT } from './menu-entries.ts';

declare module '../../map/state.ts' {
  interface City {
    /** What the player has last searched the menu for. */
    menuQ?: string;
  }
}

/** Puts a search over the menu's first page. */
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
    field.oninput = search;
    field.onchange = () => {
      ZEZO.menuQ = field.value;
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
  // Examples must be found.
  const isThere = ['fish', 'bank', 'pets', 'soc'].every((key) => V3P[key]);
  field.placeholder = isThere ? '🔎 Search: fish, bank, pets, chat…' : '🔎 Search…';
  return field;
}

function find(typed: string) {
  const query = plain(typed.trim());
  const keys = Object.keys(CG_IT).filter((key) => wordsOf(key).includes(query));
  const tiles = keys.map((key) => cgTile(key)).filter((tile) => tile !== undefined);
  return tiles.length ? tiles : [nothing(typed)];
}

function nothing(typed: string) {
  const line = el('p', 'cnone');
  const words = el('b', null, `"${typed}"`);
  words.translate = false;
  line.append('Nothing found for ', words, '. Try another word.');
  return line;
}

/** What an entry is found by: as the player reads it, and in English. */
function wordsOf(key: string) {
  const [, title = '', subtitle = ''] = CG_IT[key] ?? [];
  const words = [title, subtitle, KW[key] ?? ''];
  return plain([...words, key, ...words.map(zezoT)].join(' '));
}

/** Words that players may look for beside those they read. */
const KW: Record<string, string> = {
  earn: 'daily reward coins free',
  coinshop: 'buy coins',
  hot: 'vault key flip spot game',
  bank: 'loan mortgage money',
  fish: 'fishing food eat',
  food: 'eat kitchen hungry',
  pets: 'dog cat animal',
  cars: 'car drive',
  water: 'jet ski kayak boat sea beach rent',
  race: 'race car',
  arcade: 'wheel slots spin casino',
  golf: 'golf',
  park: 'theme park rides rollercoaster',
  lakes: 'house home lot',
  hood: 'neighbor neighbour crew friends meet square online',
  hotel: 'rooms lobby bar club disco dance chat meet friends party',
  soc: 'chat friends social online talk',
  social: 'messages dm inbox',
  clan: 'clan team guild',
  season: 'pass month xp track levels',
  events: 'calendar event meetup party meet countdown today',
  clash: 'fight battle war duel attack castle',
  wars: 'battle fight war guild team map attack',
  invite: 'invite friends referral',
  store: 'shop buy korl avax style boost',
  xshop: 'boost rent',
  vip: 'vip pass gold',
  profile: 'me profile',
  look: 'character avatar',
  stocks: 'trade stocks invest shares exchange',
  nasdaq: 'trade stocks invest funds bitcoin crypto exchange portfolio',
  partners: 'share rent business invest friend',
  auction: 'bid sell korl hammer',
  storage: 'vault furniture rare limited swap gift items home',
  offers: 'bid sell buy inbox',
  jobs: 'work job',
  shares: 'invest dividends airport arena harbor metro stock',
  game: 'bet bulls bears nasdaq stadium arena',
  tourney: 'tournament win korl prize pot compete weekly',
  missions: 'tasks daily',
  ach: 'badge medal trophy level',
  goals: 'challenge chain level',
  skills: 'xp level train',
  airport: 'fly travel map',
  village: 'farm',
  nft: 'nft art',
  launch: 'token launch',
  deeds: 'diamond district nft spire villa buy avax',
  palace: 'golden bull nft limited',
};
