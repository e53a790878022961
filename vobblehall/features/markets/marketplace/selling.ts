import { showInCity } from '../../../panel/in-the-city.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { MARKETS } from './markets.ts';

/** The ways to sell something. They are beside the offers if there is room, and otherwise below them. */
export function showSelling(host: HTMLElement) {
  const options = MARKETS.flatMap(({ sell }) => sell ?? []);
  if (!options.length) return;
  const part = el('section', 'mkselling');
  const tiles = el('div', 'cqs mksell');
  for (const { icon, title, line, open } of options) {
    const tile = el('button', 'cq');
    tile.type = 'button';
    tile.append(el('span', 'qi', icon), el('b', null, title), el('small', null, line));
    tile.onclick = () => showInCity(open);
    tiles.append(tile);
  }
  part.append(el('h4', 'cqh', 'Sell something'), tiles);
  if (V3P.builder)
    v3Btn(part, '✏️ Make something new', () => showInCity(() => showScreen('builder')), 'ghost');
  host.append(part);
}
