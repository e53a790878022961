import type { EarnState } from '../../../../records/money/earning.ts';
import { taskRules, type ZezoTask } from '../../../../records/money/tasks.ts';
import { returnToCity, zezoDraw } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { cv, zezoFocus } from '../../../map/view/camera.ts';
import { GP } from '../../../map/view/projection.ts';
import { coins } from '../../../panel/coins.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { closePanel } from '../../../panel/phone-panel.ts';
import { placeChecker } from '../../../panel/where-pressed.ts';
import { el } from '../../../shared/elements.ts';
import { timeUntil } from '../../../shared/format.ts';
import { nextTime } from '../../../shared/next-time.ts';
import { EARN } from '../earning/earn-state.ts';
import { countDown, EICO, finishTask, progressOf, rewardOf, startTask } from './tasks.ts';

export function screen(part: HTMLElement, { tasks: { list, done_today, cap, next_at } }: EarnState) {
  const box = v3Box(part, '🗺️ Zezo tasks');
  const intro = `Short jobs around town. The pins on the map show where to go. New tasks every ${taskRules.hours} hours.`;
  box.append(el('small', null, `${done_today} / ${cap} today`), el('p', null, intro));
  const isFull = done_today >= cap;
  const isBusy = list.some(({ state }) => state === 'active');
  const rows = el('ul', 'ctasks');
  for (const task of list) rows.append(rowOf(task, isBusy ? 'task_busy' : isFull && 'task_cap'));
  const left = timeUntil(next_at);
  const next = isFull ? `Daily limit reached. New tasks ${nextTime()}.` : `New tasks in ${left}.`;
  box.append(rows, el('small', null, next));
}

function rowOf(task: ZezoTask, whyNot: string | false) {
  const { kind, title, text, secs, state } = task;
  const row = el('li');
  const details = el('div');
  details.append(
    el('b', null, title),
    el('p', null, text),
    el('small', null, `+${coins(rewardOf(task))} · ⏱️ ${secs}s`),
  );
  row.append(el('i', null, EICO[kind]), details);
  const buttons = el('div', 'crow');
  row.append(buttons);
  if (state === 'done') {
    buttons.append(el('small', null, '✅ Done'));
    return row;
  }
  v3Btn(buttons, 'Show', () => look(task), 'ghost');
  if (state === 'active') showProgress(details, buttons, task);
  else {
    const start = async (button: HTMLButtonElement) => {
      const isHere = placeChecker();
      if ((await startTask(task, button)) && isHere()) look(task);
    };
    disableFor(v3Btn(buttons, 'Start', start, 'ghost'), whyNot);
  }
  return row;
}

function showProgress(details: HTMLElement, buttons: HTMLElement, task: ZezoTask) {
  const bar = el('div', 'cbar');
  const done = el('i');
  bar.append(done);
  details.append(bar);
  const button = v3Btn(buttons, 'Finish', (pressed) => finishTask(task, pressed), 'coin');
  countDown(button, task, (seconds) => {
    done.style.width = `${(100 * progressOf(task)).toFixed(1)}%`;
    button.disabled = seconds > 0;
    button.textContent = seconds ? `${seconds}s` : `Finish · +${coins(rewardOf(task))}`;
  });
}

/** Shows a task on the map, zoomed out to fit the whole ride. */
function look({ idx, ax, ay, bx = ax, by = ay }: ZezoTask) {
  EARN.hi = idx;
  returnToCity();
  closePanel();
  const [[left, top], [right, bottom]] = [GP(ax, ay), GP(bx, by)];
  const { clientWidth: width = 0, clientHeight: height = 0 } = cv() ?? {};
  const fits = Math.min((0.7 * width) / Math.abs(left - right), (0.5 * height) / Math.abs(top - bottom));
  ZEZO.zoom = Math.min(1, Math.max(0.25, fits));
  zezoFocus((ax + bx) / 2, (ay + by) / 2);
  zezoDraw();
}
