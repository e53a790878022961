import type { MeRecord } from '../../../records/city.ts';
import { dayOf } from '../../../records/day.ts';
import { invalidateAnswers } from '../../core/answer-cache.ts';
import { confetti } from '../../core/confetti.ts';
import { toast } from '../../core/message.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { COINS, MOVES } from '../../panel/best-move.ts';
import { coins } from '../../panel/coins.ts';
import { cityNow } from '../../shared/city-clock.ts';
import { nameOf, showCollected } from './collected.ts';
import { showAchievementsSoon } from './tell-soon.ts';

/** Adds moves that collect everything that only waits to be taken. */
export function install() {
  MOVES.finished = {
    place: 98,
    waiting: sumOf,
    find(me) {
      const { finished } = me;
      if (!finished.length) return;
      const names = finished.map(({ screen, count }) => `${nameOf(screen)}: ${count}`);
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
  MOVES['everything that waits'] = {
    // Comes before the move that only collects the rent, as it includes that.
    place: 29,
    find(me) {
      const waiting = isFirstDay(me) ? [] : pendingRewards(me);
      if (waiting.length < 2) return;
      return {
        icon: '🎁',
        title: 'Collect everything that waits for you',
        text: `${waiting.map(nameOf).join(', ')}.`,
        button: 'Collect all',
        act: collect,
      };
    },
  };
}

/** On their first day, newcomers get to know the places where coins wait. */
function isFirstDay({ perks, earned }: MeRecord) {
  return !earned || dayOf(new Date(perks?.joined_at ?? cityNow())) === dayOf(new Date(cityNow()));
}

function pendingRewards(me: MeRecord) {
  // A record that the device has stored may come from an older version.
  const { balance, pending, free_coins, free, park_till, story, finished, waiting = [] } = me;
  const others = {
    // Players in debt can't collect rent.
    rent: pending >= 1 && balance >= 0,
    'daily reward': free_coins > 0,
    nyse: free.includes('nyse'),
    'park till': park_till >= 1,
    story: story?.chapter.done,
  };
  return [
    ...Object.entries(others).flatMap(([source, isWaiting]) => (isWaiting ? source : [])),
    ...waiting,
    ...finished.map(({ screen }) => screen),
  ];
}

function sumOf({ finished }: MeRecord) {
  return finished.reduce((sum, each) => sum + each.coins, 0);
}

async function collect(button: HTMLButtonElement) {
  const answer = await zezoAct('empire_finished_claim', {}, undefined, button);
  if (!answer) return;
  // Crops and products have moved to the pantry.
  invalidateAnswers();
  // The player may have collected it on another device.
  if (!answer.got.length && !answer.food.length) return toast('You have collected everything already.');
  confetti();
  showCollected(answer);
  showAchievementsSoon();
}
