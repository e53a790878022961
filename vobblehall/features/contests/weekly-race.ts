import { whenOpened } from '../../panel/when-opened.ts';
import { topBoard } from './leaderboard.ts';

const showRace = whenOpened(() => import('./race.ts'));

/** Adds the weekly race at the top of "Top". */
export function install() {
  topBoard.wrap('weekly race', (inner) => (body) => {
    showRace(body);
    inner(body);
  });
}
