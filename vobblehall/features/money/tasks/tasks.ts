import { taskRules, type ZezoTask } from '../../../../records/money/tasks.ts';
import { confetti } from '../../../core/confetti.ts';
import { slot } from '../../../core/slot.ts';
import { sfx } from '../../../core/sounds.ts';
import { tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { pts } from '../../../shared/format.ts';
import { EARN, earnAct, earnLoad } from '../earning/earn-state.ts';

declare module '../earning/earn-state.ts' {
  interface Earning {
    /** The `idx` of the task that the player last looked up on the map. */
    hi?: number;
  }
}

export const EICO: Record<ZezoTask['kind'], string> = {
  delivery: '📦',
  taxi: '🚕',
  litter: '🧹',
  lamp: '💡',
  dog: '🐕',
};

const RETRY_INTERVAL_MS = 15_000;

let askedAt = 0;

export function install() {
  Object.assign(CERR, {
    task_cap: `You finished ${taskRules.aDay} tasks today. New ones tomorrow.`,
    task_busy: 'Finish your current task first.',
    task_running: 'Not there yet. Wait for the timer.',
    task_taken: 'You already did that task.',
    bad_task: 'That task is gone. New tasks are ready.',
  });
}

/** Returns the tasks that the map shows. */
export function tasksOnMap() {
  if (!EARN.d || ZEZO.world) return [];
  const { list, next_at, done_today, cap } = EARN.d.tasks;
  const isOver = cityNow() >= Date.parse(next_at);
  if (isOver) renew();
  const isOpen = !isOver && done_today < cap;
  return list.filter(({ state }) => state === 'active' || (state === 'open' && isOpen));
}

/** Loads new tasks. If the device's clock is fast, they may not be there yet, and it retries later. */
async function renew() {
  if (Date.now() - askedAt < RETRY_INTERVAL_MS) return;
  askedAt = Date.now();
  const before = EARN.d?.tasks.next_at;
  await earnLoad(true);
  if (EARN.d?.tasks.next_at === before) return;
  refreshScreen('earn');
  tileCard();
}

/** The reward in coins, including the starter boost. */
export function rewardOf({ reward }: ZezoTask) {
  return Math.round(reward * (EARN.d?.boost.mult || 1));
}

/** Runs after a task was started. */
export const taskBegun = slot(() => {});

export function isOver({ ends_at = '' }: ZezoTask) {
  return cityNow() >= Date.parse(ends_at);
}

/** From 0 to 1. */
export function progressOf({ started_at = '', ends_at = '' }: ZezoTask) {
  const [start, end] = [Date.parse(started_at), Date.parse(ends_at)];
  return Math.max(0, Math.min(1, (cityNow() - start) / (end - start)));
}

/** Calls `tell` with the remaining seconds, until the task is done or its button has left the page. */
export function countDown(button: HTMLElement, task: ZezoTask, tell: (secondsLeft: number) => void) {
  const seconds = Math.ceil((Date.parse(task.ends_at ?? '') - cityNow()) / 1000);
  tell(Math.max(0, seconds));
  if (seconds <= 0) return;
  setTimeout(() => button.isConnected && countDown(button, task, tell), 250);
}

export function startTask({ idx, kind, secs }: ZezoTask, button: HTMLButtonElement) {
  const onSuccess = ({ ends_at }: { ends_at: string }) => {
    const started_at = new Date(Date.parse(ends_at) - 1000 * secs).toISOString();
    mark(idx, { state: 'active', started_at, ends_at });
    taskBegun();
    return `${EICO[kind]} On your way…`;
  };
  return earnAct('empire_task_start', { p_idx: idx }, onSuccess, button);
}

export async function finishTask({ idx, kind }: ZezoTask, button: HTMLButtonElement) {
  sfx('cash');
  const onSuccess = ({ amount }: { amount: number }) => {
    mark(idx, { state: 'done' });
    return `${EICO[kind]} Task done! +${pts(amount)} coins`;
  };
  const paid = await earnAct('empire_task_finish', { p_idx: idx }, onSuccess, button);
  if (paid) confetti();
  return paid;
}

/** Updates a task for pins and cards, before the next answer arrives. */
function mark(idx: number, change: Partial<ZezoTask>) {
  const task = EARN.d?.tasks.list.find((task) => task.idx === idx);
  if (task) Object.assign(task, change);
}
