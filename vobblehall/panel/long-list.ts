import { v3Btn } from './kit.ts';
import { openScreen, refreshScreen } from './screens.ts';

/** Which lists the player has opened to their end. */
const whole = new Set<string>();

/** Shows the first ones of a list that may have a hundred, with the way to all of them. */
export function longList<Item>(
  box: HTMLElement,
  key: string,
  items: readonly Item[],
  most: number,
  show: (item: Item) => void,
) {
  const isWhole = whole.has(key) || items.length <= most + 1;
  for (const item of isWhole ? items : items.slice(0, most)) show(item);
  if (isWhole) return;
  const open = () => {
    whole.add(key);
    refreshScreen(openScreen());
  };
  v3Btn(box, `Show all ${items.length}`, open, 'ghost');
}
