import { tab, tabOf } from './tabs.ts';

/** Opens the page for the player, once everything has been installed. */
export function start() {
  tab(tabOf(location.hash) ?? 'zezo');
  window.scrollTo(0, 0);
}
