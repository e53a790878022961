import { v3Btn } from './kit.ts';
import { openScreen, refreshScreen } from './screens.ts';

const expanded = new Set<string>();

/** Shows the first items of a long list, with a button to show all. */
export function longList<Item>(
  box: HTMLElement,
  key: string,
  items: readonly Item[],
  limit: number,
  show: (item: Item) => void,
) {
  const isWhole = expanded.has(key) || items.length <= limit + 1;
  for (const item of isWhole ? items : items.slice(0, limit)) show(item);
  if (isWhole) return;
  const open = () => {
    expanded.add(key);
    refreshScreen(openScreen());
  };
  v3Btn(box, `Show all ${items.length}`, open, 'ghost');
}
