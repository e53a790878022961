import { OVERLAYS } from '../shared/dialog.ts';
import { el } from '../shared/elements.ts';
import { phone } from './bridge.ts';

/** The phone game is the city, with the tabs over it that belong to the city: what else the page has opens outside of it. */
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
    if (tab === 'zezo' || within.has(tab)) follow();
    else leadOut(tab);
  }).observe(document.body, { attributeFilter: ['data-tab'] });
  window.addEventListener('hashchange', () => {
    const name = location.hash.replace(/^#|\?.*/g, '');
    if (elsewhere.has(name)) leadOut(name);
  });
}

/** Goes back to the city from one of these tabs, if one is open and no window over it is to be closed first. */
export function leaveTab() {
  const isOver = within.has(document.body.dataset.tab ?? '') && !document.querySelector(OVERLAYS);
  if (isOver) korlGo('zezo');
  return isOver;
}

const within = new Set(['clans', 'boards']);
/** Parts of the page that are no tabs of their own here. */
const elsewhere = new Set('home blitz play desk memes create brainstorm profile terminal how'.split(' '));

/** With what follows the part's name, such as the company that a link is about. */
export function leadOut(part: string) {
  const place = location.hash.startsWith(`#${part}?`) ? location.hash : `#${part}`;
  korlGo('zezo');
  phone((app) => app.openUrl(`${SETTINGS.siteAddress || location.origin}/vobblehall/${place}`));
}
