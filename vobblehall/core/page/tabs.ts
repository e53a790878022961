import { slot } from '../slot.ts';
import { way, writeAddress } from './way-back.ts';

/**
 * The live tabs, by their sections in the page. A feature adds its own in `install()`: `TABS.add('market')`. What
 * follows a "?" in its address is its own. The city's address reads "#city".
 */
export const TABS = new Set(['zezo', 'boards', 'clans']);

/** The tab on screen. */
export let curTab = '';

/** Shows a tab, or the city for a name that is none. What a tab does when it opens is a layer around this. */
export const tab = slot((id: string, scroll = false) => {
  curTab = TABS.has(id) ? id : 'zezo';
  if (curTab === 'zezo' && location.hash && !/^#city\b/.test(location.hash)) writeAddress('#city');
  show(curTab);
  if (scroll) window.scrollTo({ top: 0, behavior: 'smooth' });
});

/** Opens a section that the page keeps switched off, with the links that lead there. */
export function wake(id: string) {
  TABS.add(id);
  document.getElementById(id)?.removeAttribute('data-off');
  for (const link of document.querySelectorAll<HTMLElement>(`.sections a[href="#${id}"]`))
    link.hidden = false;
}

/** Runs whenever a tab opens, and from then on every so many seconds while the player looks at it. */
export function whileOpen(id: string, seconds: number, run: () => unknown) {
  let timer: ReturnType<typeof setInterval> | undefined;
  const begin = () => {
    timer = setInterval(() => document.hidden || run(), seconds * 1000);
  };
  tab.after(`${id}, again and again`, () => {
    clearInterval(timer);
    if (curTab !== id) return;
    begin();
    return run();
  });
  // What a page brings that comes with its tab is shown by the page itself.
  if (curTab === id) begin();
}

/** Shows a tab and names it in the address. */
export function go(id: string) {
  visit(id === 'zezo' ? '#city' : `#${id}`);
}

/** The browser's way back leads from every other tab to the city, and from there out of the game. */
export function visit(address: string) {
  const id = tabOf(address) ?? 'zezo';
  const { overCity } = way();
  if (id === 'zezo' && overCity) return history.go(-overCity);
  writeAddress(address, id !== 'zezo' && curTab === 'zezo' ? { overCity: 1 } : undefined);
  tab(id, true);
}

/** Shows the city for the sake of something there: the browser's way back leads here again. */
export function lookAtCity() {
  writeAddress('#city', {});
  tab('zezo', true);
}

/** Goes on to another place within the open tab. The browser's way back leads here again. */
export function goOn(address: string) {
  const { overCity, overPlace = 0 } = way();
  writeAddress(address, { ...(overCity && { overCity: overCity + 1 }), overPlace: overPlace + 1 });
  tab(curTab, true);
}

/** Leads back from there; whoever came from outside the page is shown the tab at `address`. */
export function goBackTo(address: string) {
  const { overPlace, steps = 0 } = way();
  if (overPlace) history.go(-1 - steps);
  else visit(address);
}

/** The tab that an address asks for; nothing when it names another part of the page. */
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
  // The browser doesn't tell of another hash where the way back changes the address before it, too.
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
  beginAtTop();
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

/** While a page loads, the browser jumps to where the player had been, or to the section that the address names. */
function beginAtTop() {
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
