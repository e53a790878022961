import { el } from '../../shared/elements.ts';
import { part } from '../parts.ts';
import { curTab, tab } from './tabs.ts';

/** Loads the page of a tab when it is first opened. Calls its `showPage` then, and on each further visit. */
export function tabPage(id: string, load: () => Promise<{ showPage(): unknown }>) {
  const file = part(load);
  tab.after(`page of ${id}`, async () => {
    if (curTab !== id) return;
    const section = document.getElementById(id);
    const wait = el('p', 'cnone', 'Loading…');
    if (!file.loaded) section?.setAttribute('inert', '');
    if (!section?.childElementCount) section?.append(wait);
    await file.use(({ showPage }) => {
      wait.remove();
      section?.removeAttribute('inert');
      if (curTab === id) return showPage();
    });
    wait.remove();
    // Otherwise, the tab would seem to be loading forever.
    if (!file.loaded) window.addEventListener('online', () => curTab === id && tab(id), { once: true });
  });
}
