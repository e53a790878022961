import { phone } from './bridge.ts';

/** The phone game shows the city alone: the page's other tabs open outside of it. */
export function stayInZezo() {
  new MutationObserver(() => {
    const { tab = 'zezo' } = document.body.dataset;
    if (tab !== 'zezo') leadOut(tab);
  }).observe(document.body, { attributeFilter: ['data-tab'] });
  window.addEventListener('hashchange', () => {
    const name = location.hash.replace(/^#|\?.*/g, '');
    if (elsewhere.has(name)) leadOut(name);
  });
}

/** Parts of the page that are no tabs of their own here. */
const elsewhere = new Set('home blitz play desk memes create brainstorm profile terminal how'.split(' '));

function leadOut(part: string) {
  korlGo('zezo');
  phone((app) => app.openUrl(`${SETTINGS.siteAddress || location.origin}/vobblehall/#${part}`));
}
