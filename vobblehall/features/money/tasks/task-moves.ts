import { type Advice, COINS, MOVES } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { goToStep } from '../../guide/go-to-step.ts';
import { cgHud } from '../../guide/map-hud.ts';
import { EARN, earningLoaded } from '../earning/earn-state.ts';
import { finishTask, isOver, rewardOf, taskBegun } from './tasks.ts';

/** Urgent, as no other task can start before this one is paid. */
const doneTask: Advice = {
  place: 25,
  find() {
    const task = activeTask();
    if (!task || !isOver(task)) return;
    const reward = coins(rewardOf(task));
    return {
      icon: '🎁',
      title: `Task done: take your ${reward}`,
      text: `${task.title} is done. The city pays for it, and has more to do.`,
      button: `Take ${reward}`,
      act: (button) => finishTask(task, button),
    };
  },
};

/** The slowest way to earn coins. Only suggested if today's tasks pay enough. */
const jobs: Advice = {
  place: 300,
  find(_, missing = 0) {
    if (!EARN.d) return;
    const { list, done_today, cap } = EARN.d.tasks;
    const left = list.some(({ state }) => state !== 'done') ? cap - done_today : 0;
    const most = Math.max(0, ...list.map(rewardOf));
    if (left <= 0 || missing > most * left) return;
    return {
      icon: '📦',
      title: 'Do a job around town',
      text: `Jobs around town pay up to ${coins(most)} each.`,
      button: 'Earn coins',
      act: () => goToStep('earn', 'finishTask'),
    };
  },
};

export function install() {
  MOVES['done task'] = doneTask;
  COINS.jobs = jobs;
  earningLoaded.after('the end of a task', refreshWhenDone);
  taskBegun.after('the end of a task', refreshWhenDone);
}

function activeTask() {
  return EARN.d?.tasks.list.find(({ state }) => state === 'active');
}

let waiting: ReturnType<typeof setTimeout> | undefined;

/** Updates Home and the map when the current task is done. */
function refreshWhenDone() {
  clearTimeout(waiting);
  const task = activeTask();
  if (!task) return;
  if (!isOver(task)) {
    waiting = setTimeout(refreshWhenDone, 500);
    return;
  }
  refreshScreen('emp');
  cgHud();
}
