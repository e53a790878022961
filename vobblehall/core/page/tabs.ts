import { lateRun } from '../deferral.ts';
import { slot } from '../slot.ts';

/** The live tabs. The city's address reads "#city". */
export const TABS = ['zezo', 'boards', 'clans'];

/** The tab on screen. */
export let curTab = '';

/** Shows a tab, or the city for a name that is none. What a tab does when it opens is a layer around this. */
export const tab = slot((id: string, scroll = false) => {
  curTab = TABS.includes(id) ? id : 'zezo';
  if (curTab === 'zezo' && location.hash && !/^#city\b/.test(location.hash)) writeHash('#city');
  if (curTab !== 'zezo') lateRun();
  show(curTab);
  if (scroll) window.scrollTo({ top: 0, behavior: 'smooth' });
});

/** Shows a tab and names it in the address, without an entry of its own in the history. */
export function go(id: string) {
  writeHash(id === 'zezo' ? '#city' : `#${id}`);
  tab(id, true);
}

/** The tab that an address asks for; nothing when it names another part of the page. */
export function tabOf(hash: string) {
  const name = hash.replace(/^#|\?.*/g, '');
  if (!name) return new URLSearchParams(location.search).has('clan') ? 'clans' : 'zezo';
  if (name === 'city') return 'zezo';
  return TABS.find((id) => id === name);
}

export function install() {
  window.korlGo = go;
  for (const list of document.querySelectorAll<HTMLElement>('.sections')) list.onclick = followLink;
  window.addEventListener('hashchange', () => {
    const id = tabOf(location.hash);
    if (id) tab(id, true);
  });
  show(tabOf(location.hash) ?? 'zezo');
  beginAtTop();
}

function followLink(event: MouseEvent) {
  const link = event.target instanceof Element && event.target.closest<HTMLAnchorElement>('a[href^="#"]');
  if (!link || event.ctrlKey || event.metaKey || event.shiftKey) return;
  event.preventDefault();
  go(tabOf(link.hash) ?? 'zezo');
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

function writeHash(hash: string) {
  try {
    history.replaceState(null, '', location.pathname + location.search + hash);
  } catch {
    // The tab opens all the same where the history is blocked.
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
