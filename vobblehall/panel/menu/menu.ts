import { slot } from '../../core/slot.ts';
import { cgGo, zezoPanel } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { el } from '../../shared/elements.ts';
import { pictureOf } from '../item-tile.ts';
import { backButton, screenPicture, titleOf } from '../kit.ts';
import { panelTabs } from '../panel-tabs.ts';
import { isPanelClosed } from '../phone-panel.ts';
import { openScreen, showScreen, V3P } from '../screens.ts';
import { CG_CAT, CG_IT, entriesOf, type MenuGroup } from './menu-entries.ts';
import { isNew, lastVisited, recordVisit } from './visited.ts';

/** Where an entry leads, if that isn't the screen of its key. If this returns false, that screen opens. */
export const entryActions: Record<string, () => boolean> = Object.create(null);

/** Entries that the player can't use yet, with a check for each. The menu lists them, but doesn't suggest them. */
export const notSuggested: Record<string, () => boolean> = Object.create(null);

/** Whether an entry's feature exists. */
export function hasEntry(key: string) {
  return Boolean(entryActions[key] || V3P[key]);
}

/** The menu of the city: all groups, or the entries of one. */
export const cgMenu = slot((body: HTMLElement, key: string) => {
  const group = CG_CAT.find((each) => each.key === key);
  if (group) return showGroup(body, group);
  const tiles = el('div', 'cqs cgnow');
  tiles.append(...suggestedKeys.flatMap((entry) => cgTile(entry) ?? []));
  if (tiles.hasChildNodes()) body.append(el('h4', 'cqh', 'For you now'), tiles);
  titleOf(body, '🧭 Explore the city', 'Everything you can do, sorted by what you want');
  body.append(menuGroups(true));
});

/** The suggestions at the top. They stay while the menu is open, as new ones would move the tiles below. */
let suggestedKeys: string[] = [];
const MAX_SUGGESTIONS = 4;

/** Rewards come first, then new entries, and then free ones that the player has used before. Excludes tabs. */
function chooseSuggestions() {
  const tabs = panelTabs();
  const waiting = ZEZO.me?.finished.map(({ screen }) => screen) ?? [];
  const fresh = entries().filter((key) => isNew(key, entries));
  const revisited = lastVisited(entries).filter((key) => ZEZO.me?.free.includes(key));
  const others = [...fresh, ...revisited].filter((key) => !tabs.some(({ within }) => within?.includes(key)));
  const all = new Set([...waiting, ...others]);
  return [...all]
    .filter((key) => tabs.every((tab) => tab.key !== key) && !notSuggested[key]?.())
    .slice(0, MAX_SUGGESTIONS);
}

function entries() {
  return Object.keys(CG_IT).filter(hasEntry);
}

/** A button for each group that has entries. `counted` adds their number. */
export function menuGroups(counted = false) {
  const grid = el('div', 'cgcats');
  for (const group of CG_CAT) {
    const count = entriesOf(group.key).filter(isListed).length;
    if (count) grid.append(groupButton(group, counted ? count : 0));
  }
  return grid;
}

/** A row of entries with shorter names, for Home. Null if all their features are missing. */
export function tileRow(
  classes: 'cghub' | 'cphub',
  entries: { key: string; title: string; press?: (() => void) | undefined }[],
) {
  const row = el('div', `cqs ${classes}`);
  for (const { key, title, press } of entries) {
    const tile = cgTile(key, press, title);
    if (!tile) continue;
    tile.dataset.hub = key;
    row.append(tile);
  }
  return row.hasChildNodes() ? row : null;
}

/** Whether the menu lists an entry. It doesn't suggest the app to players who use it. */
function isListed(key: string) {
  return hasEntry(key) && !(key === 'app' && isApp());
}

/** The tile of an entry. Undefined if the menu doesn't list it, unless the tile does something else. */
export function cgTile(key: string, press?: () => void, name?: string) {
  const entry = CG_IT[key];
  if (!entry || !(press || isListed(key))) return;
  const { icon, picture, title, subtitle, mark } = entry;
  const tile = el('button', 'cq');
  tile.type = 'button';
  tile.title = subtitle;
  const sight = picture ? pictureOf(picture) : el('span', 'qi', icon);
  const heading = el('b', null, name ?? title);
  if (mark && !name) heading.append(' ', el('i', null, `· ${mark}`));
  tile.append(sight, heading, el('small', null, subtitle));
  const done = ZEZO.me?.finished.find(({ screen }) => screen === key);
  if (done) {
    const badge = el('em', null, `🎁 ${done.count}`);
    badge.title = 'Rewards to collect';
    tile.append(badge);
  } else if (ZEZO.me?.free.includes(key)) tile.append(el('em', null, 'FREE'));
  else if (!mark && isNew(key, entries)) tile.append(el('em', null, 'NEW'));
  tile.onclick = press ?? (() => cgGo(key));
  return tile;
}

export function install() {
  let lastScreen = '';
  V3P.menu = (body) => {
    if (openScreen() !== lastScreen || isPanelClosed()) suggestedKeys = chooseSuggestions();
    cgMenu(body, ZEZO.tabv.slice('menu_'.length));
  };
  CG_IT.app = {
    icon: '📱',
    title: 'Get the app',
    subtitle: 'Android app or iPhone home screen',
    groups: { me: 140 },
  };
  entryActions.app = () => {
    location.assign('/app/');
    return true;
  };
  screenPicture.fill('menu', () => {
    const picture = CG_IT[openScreen()]?.picture;
    return picture ? pictureOf(picture) : undefined;
  });
  zezoPanel.after('visits of the menu', () => {
    const screen = openScreen();
    if (screen !== lastScreen && CG_IT[screen]) recordVisit(screen, entries);
    lastScreen = screen;
  });
  cgGo.fill('menu', (key) => {
    if (!entryActions[key]?.()) showScreen(key);
  });
}

function showGroup(body: HTMLElement, group: MenuGroup) {
  backButton(body, 'All categories', 'menu');
  titleOf(body, `${group.icon} ${group.title}`, group.subtitle);
  const tiles = el('div', 'cqs');
  tiles.append(...tilesOf(group));
  body.append(tiles);
}

function tilesOf({ key: group }: MenuGroup) {
  return entriesOf(group)
    .map((key) => cgTile(key))
    .filter((tile) => tile !== undefined);
}

function groupButton({ key, picture, title, subtitle }: MenuGroup, count: number) {
  const button = el('button');
  button.type = 'button';
  const line = el('small', null, subtitle);
  if (count) line.append(el('i', null, `${count} ${count === 1 ? 'place' : 'places'}`));
  const block = el('img');
  block.src = `/vobblehall/pictures/${picture}.webp`;
  block.alt = '';
  button.append(el('b', null, title), line, block);
  button.onclick = () => showScreen(`menu_${key}`);
  return button;
}

function isApp() {
  return (
    document.documentElement.classList.contains('cityapp') ||
    new URLSearchParams(location.search).get('app') === 'android' ||
    matchMedia('(display-mode: standalone)').matches
  );
}
