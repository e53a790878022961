import { el } from '../../shared/elements.ts';

/** Fetches styles from the folder `trading`, which the page doesn't need while the older games are switched off. */
export function addStyles(name: string) {
  const link = el('link');
  Object.assign(link, { rel: 'stylesheet', href: `/vobblehall/look/trading/${name}.css` });
  document.head.append(link);
}
