import type { MeRecord } from '../../../records/city.ts';
import { confetti } from '../../core/confetti.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { COINS, MOVES } from '../../panel/best-move.ts';
import { coins } from '../../panel/coins.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { showAchievementsSoon } from './tell-soon.ts';

/** For screens that contain other things, too. */
const NAMES: Record<string, string> = { earn: 'Starter route', 'map awards': 'Weekly prizes' };

/** Adds a move that collects all finished rewards at once. */
export function install() {
  MOVES.finished = {
    place: 98,
    waiting: sumOf,
    find(me) {
      const { finished } = me;
      if (!finished.length) return;
      const names = finished.map(
        ({ screen, count }) => `${NAMES[screen] ?? CG_IT[screen]?.title ?? screen}: ${count}`,
      );
      return {
        icon: '🎁',
        title: `Collect ${coins(sumOf(me))} that you have earned`,
        text: `Done and waiting for you. ${names.join(', ')}.`,
        button: 'Collect all',
        act: collect,
      };
    },
  };
  COINS.finished = MOVES.finished;
}

function sumOf({ finished }: MeRecord) {
  return finished.reduce((sum, each) => sum + each.coins, 0);
}

async function collect(button: HTMLButtonElement) {
  const said = (answer: { coins: number }) => `🎁 +${coins(answer.coins)}`;
  if (!(await zezoAct('empire_finished_claim', {}, said, button))) return;
  confetti();
  showAchievementsSoon();
}
