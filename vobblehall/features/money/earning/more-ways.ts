import { cgTile } from '../../../panel/menu/menu.ts';
import { V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';

/** Other screens where players can earn, with a short description. */
const SCREENS = {
  nyse: ['Opening bell', 'Free coins every day'],
  missions: ['Daily missions', '3 new every day'],
  jobs: ['Jobs', 'Work a shift for a wage'],
  fish: ['Fishing', 'Catch and sell fish'],
  village: ['Village farm', 'Plant and harvest'],
  arcade: ['Arcade', 'Play for coin prizes'],
  shares: ['Zezo companies', 'Earn dividends'],
  game: ['The Big Game', 'Bet on Bulls vs Bears'],
};

export function showMoreWays(part: HTMLElement) {
  const tiles = Object.entries(SCREENS).flatMap(([key, [title, line = '']]) => {
    const tile = V3P[key] && cgTile(key, undefined, title);
    if (!tile) return [];
    tile.title = line;
    tile.querySelector('small')?.replaceChildren(line);
    return tile;
  });
  if (!tiles.length) return;
  const grid = el('div', 'cqs');
  grid.append(...tiles);
  part.append(el('h4', 'cqh', 'More ways to earn'), grid);
}
