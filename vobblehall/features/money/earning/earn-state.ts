import type { EarnState } from '../../../../records/money/earning.ts';
import { rpc } from '../../../core/backend.ts';
import { versionsOf } from '../../../core/news/news.ts';
import { onWho, verified } from '../../../core/player.ts';
import type { Answer, ArgumentsFor, Name } from '../../../core/procedures.ts';
import { slot } from '../../../core/slot.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { requestOrder } from '../../../shared/request-order.ts';

export interface Earning {
  d?: EarnState | undefined;
  at: number;
  /** Marks the balance at that time. Once it changes, the offered coins may have been taken. */
  purse?: string | undefined;
}

/** The last answer. Set `at` to 0 to reload it. */
export const EARN: Earning = { at: 0 };

/** Runs after every new answer. */
export const earningLoaded = slot(() => {});

const MAX_AGE_MS = 15_000;

const newRequest = requestOrder();
let reading: Promise<EarnState | undefined> | undefined;

/**
 * Returns the ways to earn, or undefined for guests and after a failure. Fresh answers are cached, and concurrent calls
 * share one request. `force` sends a new one.
 */
export async function earnLoad(force = false) {
  if (!verified()) return;
  if (force) return read();
  if (isFresh()) return EARN.d;
  reading ??= read().finally(() => {
    reading = undefined;
  });
  return reading;
}

async function read() {
  const { isLatest } = newRequest();
  const version = versionsOf('purse');
  const answer = await rpc('empire_earn').catch(() => undefined);
  // Ignores answers that arrive out of order.
  if (!answer || !isLatest()) return answer;
  Object.assign(EARN, { d: answer, at: Date.now(), purse: version });
  earningLoaded();
  return answer;
}

export function isFresh() {
  return EARN.d !== undefined && Date.now() - EARN.at < MAX_AGE_MS && EARN.purse === versionsOf('purse');
}

/** Runs an action that pays coins, and updates the Earn screen. */
export async function earnAct<N extends Name>(
  action: N,
  args: ArgumentsFor<N>,
  success: (answer: Answer<N>) => string,
  button?: HTMLButtonElement | null,
) {
  let read: Promise<unknown> | undefined;
  const onSuccess = (answer: Answer<N>) => {
    // Starts the request now, so that the answer is there when the panel is rebuilt.
    read = earnLoad(true);
    return success(answer);
  };
  const answer = await zezoAct(action, args, onSuccess, button);
  if (answer) read?.then(() => refreshScreen('earn'));
  return answer;
}

export function install() {
  onWho.after('earning', () => {
    newRequest();
    reading = undefined;
    Object.assign(EARN, { d: undefined, at: 0 });
  });
}
