import type { ZezoTask } from '../../../../records/money/tasks.ts';
import { tileCard } from '../../../map/showing.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { buttonRow, emptyCard } from '../../land/card.ts';
import { countDown, EICO, finishTask, rewardOf, startTask, tasksOnMap } from './tasks.ts';

/** Shows the card of a task when its start or end is selected on the map. */
export function install() {
  tileCard.wrap('tasks', (inner) => () => {
    const { sel } = ZEZO;
    const task = sel && tasksOnMap().find((task) => isAt(task, sel));
    if (task) showTask(task, sel);
    else inner();
  });
}

function isAt({ ax, ay, bx, by }: ZezoTask, { x, y }: Plot) {
  return (x === ax && y === ay) || (x === bx && y === by);
}

function showTask(task: ZezoTask, { x, y }: Plot) {
  const card = emptyCard();
  if (!card) return;
  const { kind, title, text, secs, state, ax, ay } = task;
  const header = el('header', 'cth');
  const isStart = x === ax && y === ay;
  const description = isStart
    ? 'This is where the task starts'
    : 'This is where the task ends (the red flag)';
  header.append(el('b', null, `${EICO[kind]} Zezo task: ${title}`), el('small', null, description));
  const facts = el('p', null, `Reward: +${coins(rewardOf(task))} · takes ${secs} seconds`);
  card.append(header, el('p', null, text), facts);
  const row = buttonRow(card);
  if (state === 'active') showProgress(row, task);
  else v3Btn(row, '▶ Start task', (button) => startTask(task, button));
  v3Btn(row, 'All tasks', () => showScreen('earn'), 'ghost');
}

function showProgress(row: HTMLElement, task: ZezoTask) {
  const button = v3Btn(row, '✅ Finish', (pressed) => finishTask(task, pressed), 'coin');
  countDown(button, task, (seconds) => {
    button.disabled = seconds > 0;
    button.textContent = seconds ? `⏳ On the way… ${seconds}s` : '✅ Finish';
  });
}
