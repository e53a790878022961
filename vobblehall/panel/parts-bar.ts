import { el } from '../shared/elements.ts';

type TabEntry<Key> = readonly [key: Key, icon: string, label: string];

export function partsBar<Key extends string>(
  body: HTMLElement,
  name: string,
  parts: readonly TabEntry<Key>[],
  open: Key,
  choose: (key: Key) => void,
) {
  const bar = el('nav', 'cparts');
  bar.ariaLabel = name;
  for (const [key, icon, label] of parts) {
    const button = el('button', key === open ? 'on' : null);
    button.type = 'button';
    button.ariaCurrent = key === open ? 'page' : null;
    button.append(el('span', 'ti', icon), el('span', 'tl', label));
    button.onclick = () => choose(key);
    bar.append(button);
  }
  body.append(bar);
}
