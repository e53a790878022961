import { OVERLAYS } from '../shared/dialog.ts';
import { el } from '../shared/elements.ts';
import { phone } from './bridge.ts';

/** The phone game only shows the city and its tabs. Everything else on the page opens outside of it. */
export function stayInZezo() {
  const head = el('div', 'caleave');
  const back = el('button', 'btn ghost', '‹ Back to the city');
  back.type = 'button';
  back.onclick = () => void leaveTab();
  head.append(back);
  const follow = () => document.querySelector('.tabsec:not(#zezo, [hidden])')?.prepend(head);
  follow();
  new MutationObserver(() => {
    const { tab = 'zezo' } = document.body.dataset;
    if (tab === 'zezo' || CITY_TABS.has(tab)) follow();
    else openOutside(tab);
  }).observe(document.body, { attributeFilter: ['data-tab'] });
  window.addEventListener('hashchange', () => {
    const name = location.hash.replace(/^#|\?.*/g, '');
    if (OUTSIDE_PARTS.has(name)) openOutside(name);
  });
}

/** Returns from a tab to the city, unless a window above it has to close first. Returns whether it has. */
export function leaveTab() {
  const isOver = CITY_TABS.has(document.body.dataset.tab ?? '') && !document.querySelector(OVERLAYS);
  if (isOver) korlGo('zezo');
  return isOver;
}

const CITY_TABS = new Set(['clans', 'boards']);
/** Parts of the page without a tab in the phone game. */
const OUTSIDE_PARTS = new Set('home blitz play desk memes create brainstorm profile terminal how'.split(' '));

/** Includes what follows the name in the address, such as a company. */
export function openOutside(part: string) {
  const place = location.hash.startsWith(`#${part}?`) ? location.hash : `#${part}`;
  korlGo('zezo');
  phone((app) => app.openUrl(`${SETTINGS.siteAddress || location.origin}/vobblehall/${place}`));
}
