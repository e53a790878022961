import { whenOpened } from '../../panel/when-opened.ts';
import { topBoard } from './leaderboard.ts';

const showRace = whenOpened(() => import('./race.ts'));

export function install() {
  topBoard.wrap('weekly race', (inner) => (body) => {
    showRace(body);
    inner(body);
  });
}
