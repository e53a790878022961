/** The tasks that were given from this device, which alone can read their answers. */
import type { HireStart } from '../../../../records/agents/hire.ts';
import { handle, verified } from '../../../core/player.ts';
import { keepOwn } from '../../../map/sync/device-copy.ts';
import { ls, lss } from '../../../shared/device.ts';

export interface AgentTask {
  ref: string;
  /** Opens the answer. The server knows only its hash. */
  vk: string;
  slug: string;
  name: string;
  at: number;
  paid: boolean;
  contract: string;
  pay: HireStart;
  /** The coin and what was written into the form: whoever wants the same again goes on with this one until it is paid. */
  wanted: string;
  /** The player has seen its answer. */
  seen?: true;
  /** Which of the advised moves were made. */
  made?: number[];
  /** Whose account it was given from, in small letters; none for a guest's. */
  who?: string | undefined;
}

const KEPT = 'korl-agents-tasks';
const MOST = 100;

function all() {
  const tasks = ls<AgentTask[]>(KEPT, []);
  return Array.isArray(tasks) ? tasks.filter((task) => task?.ref && task.pay) : [];
}

function account() {
  return verified() ? handle()?.toLowerCase() : undefined;
}

/** Those of whoever plays now, with what was asked as a guest. */
export function saved() {
  const own = account();
  return all().filter(({ who }) => !who || who === own);
}

/** Whether an answer has come, or will come, that the player hasn't seen. */
export function isAnswerWaiting() {
  return saved().some(({ paid, seen }) => paid && !seen);
}

/** Puts a task first. */
export function saveT(task: AgentTask) {
  const others = all().filter(({ ref }) => ref !== task.ref);
  keepOwn(KEPT, [{ ...task, who: account() }, ...others].slice(0, MOST));
}

/** Changes a task where it stands. */
export function changeTask(ref: string, changes: Partial<AgentTask>) {
  keepOwn(
    KEPT,
    all().map((task) => (task.ref === ref ? { ...task, ...changes } : task)),
  );
}

export function forgetTask(ref: string) {
  lss(
    KEPT,
    all().filter((task) => task.ref !== ref),
  );
}
