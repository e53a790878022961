/** Tasks given on this device. Only this device can read their answers. */
import type { HireStart } from '../../../../records/agents/hire.ts';
import { handle, verified } from '../../../core/player.ts';
import { storeOwn } from '../../../map/sync/device-copy.ts';
import { ls, lss } from '../../../shared/device.ts';

export interface AgentTask {
  ref: string;
  /** The key to the answer. The server only knows its hash. */
  vk: string;
  slug: string;
  name: string;
  at: number;
  paid: boolean;
  contract: string;
  pay: HireStart;
  /** The coin and the form's input as JSON. Until it is paid, the task is reused for the same request. */
  wanted: string;
  seen?: true;
  /** Indexes of the proposed moves that were made. */
  made?: number[];
  /** The account's handle in lower case. Undefined for guests. */
  who?: string | undefined;
}

const STORAGE_KEY = 'korl-agents-tasks';
const MAX_TASKS = 100;

function all() {
  const tasks = ls<AgentTask[]>(STORAGE_KEY, []);
  return Array.isArray(tasks) ? tasks.filter((task) => task?.ref && task.pay) : [];
}

function account() {
  return verified() ? handle()?.toLowerCase() : undefined;
}

/** Returns the tasks of the current account, and those that guests gave on this device. */
export function saved() {
  const own = account();
  return all().filter(({ who }) => !who || who === own);
}

/** Whether there is a paid task whose answer the player hasn't seen. */
export function isAnswerWaiting() {
  return saved().some(({ paid, seen }) => paid && !seen);
}

/** Saves a task at the front of the list. */
export function saveT(task: AgentTask) {
  const others = all().filter(({ ref }) => ref !== task.ref);
  storeOwn(STORAGE_KEY, [{ ...task, who: account() }, ...others].slice(0, MAX_TASKS));
}

export function changeTask(ref: string, changes: Partial<AgentTask>) {
  storeOwn(
    STORAGE_KEY,
    all().map((task) => (task.ref === ref ? { ...task, ...changes } : task)),
  );
}

export function forgetTask(ref: string) {
  lss(
    STORAGE_KEY,
    all().filter((task) => task.ref !== ref),
  );
}
