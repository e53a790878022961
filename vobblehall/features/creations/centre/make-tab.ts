import { whenResting } from '../../../core/resting.ts';
import { el } from '../../../shared/elements.ts';
import { MAKERS } from '../makers/makers.ts';
import { begin } from './opening.ts';

/** All that can be made. */
export function makeTab(body: HTMLElement) {
  const tiles = el('div', 'wkmakers');
  const shown = MAKERS.filter(({ place }) => place !== undefined);
  for (const maker of shown.sort((one, other) => Number(one.place) - Number(other.place))) {
    const { icon, title, line, file } = maker;
    const tile = el('button', 'cq');
    tile.type = 'button';
    tile.append(el('span', 'qi', icon), el('b', null, title), el('small', null, line));
    tile.onclick = () => void begin(maker);
    tiles.append(tile);
    whenResting(() => file.bring());
  }
  const hint = 'Making and saving is free. What you save waits in My creations, where only you see it.';
  body.append(tiles, el('p', 'wkhint', hint));
}
