import { cgTile } from '../../../panel/menu/menu.ts';
import { V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';

const WAYS = ['nyse', 'missions', 'jobs', 'fish', 'village', 'arcade', 'shares', 'game'];

export function showMoreWays(part: HTMLElement) {
  const tiles = WAYS.flatMap((key) => (V3P[key] && cgTile(key)) || []);
  if (!tiles.length) return;
  const grid = el('div', 'cqs');
  grid.append(...tiles);
  part.append(el('h4', 'cqh', 'More ways to earn'), grid);
}
