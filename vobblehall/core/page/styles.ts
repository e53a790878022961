import { el } from '../../shared/elements.ts';

const coming = new Map<string, Promise<unknown>>();

/** Fetches styles that the first visit doesn't need, once; resolves when they are there, or can't be had. */
export function addStyles(name: string) {
  const known = coming.get(name);
  if (known) return known;
  const link = el('link');
  Object.assign(link, { rel: 'stylesheet', href: `/vobblehall/look/${name}.css` });
  const arrival = new Promise((settled) => {
    link.onload = settled;
    link.onerror = () => {
      coming.delete(name);
      link.remove();
      settled(null);
    };
  });
  coming.set(name, arrival);
  document.head.append(link);
  return arrival;
}
