import { slot } from '../slot.ts';
import { historyState, writeAddress } from './browser-history.ts';

/** The ids of sections that are tabs. Features add their own: `TABS.add('market')`. */
export const TABS = new Set(['zezo', 'boards', 'clans']);

export let curTab = '';

/** Shows a tab, or the city if there is no such tab. Features add what happens when a tab opens. */
export const tab = slot((id: string, scroll = false) => {
  curTab = TABS.has(id) ? id : 'zezo';
  if (curTab === 'zezo' && location.hash && !/^#city\b/.test(location.hash)) writeAddress('#city');
  show(curTab);
  if (scroll) window.scrollTo({ top: 0, behavior: 'smooth' });
});

/** Enables a section that is switched off in the markup, and all links to it. */
export function enableTab(id: string) {
  TABS.add(id);
  document.getElementById(id)?.removeAttribute('data-off');
  for (const link of document.querySelectorAll<HTMLElement>(`.sections a[href="#${id}"]`))
    link.hidden = false;
}

/** Runs whenever a tab opens, and at intervals while it is visible. */
export function runWhileOpen(id: string, seconds: number, run: () => unknown) {
  let timer: ReturnType<typeof setInterval> | undefined;
  const begin = () => {
    timer = setInterval(() => document.hidden || run(), seconds * 1000);
  };
  tab.after(`${id}, repeatedly`, () => {
    clearInterval(timer);
    if (curTab !== id) return;
    begin();
    return run();
  });
  // If the tab is open already, its page has just run this itself.
  if (curTab === id) begin();
}

export function go(id: string) {
  visit(id === 'zezo' ? '#city' : `#${id}`);
}

/** The browser's back button leads from each tab to the city, and from there out of the game. */
export function visit(address: string) {
  const id = tabOf(address) ?? 'zezo';
  const { overCity } = historyState();
  if (id === 'zezo' && overCity) return history.go(-overCity);
  writeAddress(address, id !== 'zezo' && curTab === 'zezo' ? { overCity: 1 } : undefined);
  tab(id, true);
}

/** Shows something in the city. The browser's back button returns here. */
export function openCityTab() {
  writeAddress('#city', {});
  tab('zezo', true);
}

/** Opens another place within the tab. The browser's back button returns here. */
export function openWithinTab(address: string) {
  const { overCity, overPlace = 0 } = historyState();
  writeAddress(address, { ...(overCity && { overCity: overCity + 1 }), overPlace: overPlace + 1 });
  tab(curTab, true);
}

/** Returns from there. Players who came from outside of the page see the tab at `address`. */
export function goBackTo(address: string) {
  const { overPlace, steps = 0 } = historyState();
  if (overPlace) history.go(-1 - steps);
  else visit(address);
}

/** The tab that an address asks for. Undefined for other parts of the page. */
export function tabOf(hash: string) {
  const name = hash.replace(/^#|\?.*/g, '');
  if (!name) return new URLSearchParams(location.search).has('clan') ? 'clans' : 'zezo';
  if (name === 'city') return 'zezo';
  return TABS.has(name) ? name : undefined;
}

export function install() {
  window.korlGo = go;
  document.addEventListener('click', followLink);
  const follow = () => {
    const id = tabOf(location.hash);
    if (id) tab(id, true);
  };
  // Browsers omit the `hashchange` event if going back also changes the address before the hash.
  let isFollowed = false;
  window.addEventListener('popstate', () => {
    isFollowed = tabOf(location.hash) !== curTab;
    if (isFollowed) follow();
  });
  window.addEventListener('hashchange', () => {
    if (!isFollowed) follow();
    isFollowed = false;
  });
  show(tabOf(location.hash) ?? 'zezo');
  disableScrollRestoration();
}

function followLink(event: MouseEvent) {
  const link = event.target instanceof Element && event.target.closest<HTMLAnchorElement>('a[href^="#"]');
  if (!link || event.defaultPrevented || event.ctrlKey || event.metaKey || event.shiftKey) return;
  if (!tabOf(link.hash)) return;
  event.preventDefault();
  visit(link.hash);
}

function show(id: string) {
  document.body.dataset.tab = id;
  for (const name of TABS) document.getElementById(name)?.toggleAttribute('hidden', name !== id);
  for (const link of document.querySelectorAll<HTMLAnchorElement>('.sections a[href^="#"]')) {
    const open = tabOf(link.hash) === id;
    link.classList.toggle('on', open);
    link.ariaCurrent = open ? 'page' : null;
  }
}

/** Stops browsers from scrolling to the last position, or to the section in the address, while the page loads. */
function disableScrollRestoration() {
  history.scrollRestoration = 'manual';
  let moved = false;
  for (const sign of ['wheel', 'touchstart', 'keydown']) {
    window.addEventListener(sign, () => (moved = true), { once: true, passive: true });
  }
  const toTop = () => moved || window.scrollTo(0, 0);
  window.addEventListener('load', () => {
    for (const delay of [0, 50, 400]) setTimeout(toTop, delay);
  });
}
