import { el } from '../../shared/elements.ts';
import { part } from '../parts.ts';
import { curTab, tab } from './tabs.ts';

/**
 * The page of a tab that comes when it is first opened: a file whose `showPage` runs then, and each time the player comes
 * to it or goes on within it. Until it is here, nothing on the page can be pressed in vain.
 */
export function tabPage(id: string, load: () => Promise<{ showPage(): unknown }>) {
  const file = part(load);
  tab.after(`page of ${id}`, async () => {
    if (curTab !== id) return;
    const section = document.getElementById(id);
    const wait = el('p', 'cnone', 'Loading…');
    if (!file.here) section?.setAttribute('inert', '');
    if (!section?.childElementCount) section?.append(wait);
    await file.use(({ showPage }) => {
      wait.remove();
      section?.removeAttribute('inert');
      if (curTab === id) return showPage();
    });
    wait.remove();
    // It would go on looking as if it loaded.
    if (!file.here) window.addEventListener('online', () => curTab === id && tab(id), { once: true });
  });
}
