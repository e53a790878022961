import type { EarnState } from '../../../../records/money/earning.ts';
import { rpc } from '../../../core/backend.ts';
import { marksOf } from '../../../core/news/news.ts';
import { onWho, verified } from '../../../core/player.ts';
import type { Answer, Given, Name } from '../../../core/procedures.ts';
import { slot } from '../../../core/slot.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { questions } from '../../../shared/questions.ts';

export interface Earning {
  d?: EarnState | undefined;
  at: number;
  /** What the player had then: coins that came since may be those that were offered. */
  purse?: string | undefined;
}

/** What the server last told about earning, and when; 0 has it asked again. */
export const EARN: Earning = { at: 0 };

/** The server has told how somebody can earn something. */
export const earningTold = slot(() => {});

const FRESH = 15_000;

const newQuestion = questions();
let reading: Promise<EarnState | undefined> | undefined;

/**
 * Resolves with the ways to earn; with nothing for guests, and when the server can't tell. It's asked once for all who
 * want to know at the same time; by force, it's asked anew, as after something that changed them.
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
  const { isLatest } = newQuestion();
  const purse = marksOf('purse');
  const answer = await rpc('empire_earn').catch(() => undefined);
  // An older answer may come last.
  if (!answer || !isLatest()) return answer;
  Object.assign(EARN, { d: answer, at: Date.now(), purse });
  earningTold();
  return answer;
}

export function isFresh() {
  return EARN.d !== undefined && Date.now() - EARN.at < FRESH && EARN.purse === marksOf('purse');
}

/** Does something that pays, and shows the Earn panel anew where it is open. */
export async function earnAct<N extends Name>(
  action: N,
  args: Given<N>,
  success: (answer: Answer<N>) => string,
  button?: HTMLButtonElement | null,
) {
  let read: Promise<unknown> | undefined;
  const said = (answer: Answer<N>) => {
    // The panel is built again as soon as the city has been read: by then it should know.
    read = earnLoad(true);
    return success(answer);
  };
  const answer = await zezoAct(action, args, said, button);
  if (answer) read?.then(() => refreshScreen('earn'));
  return answer;
}

export function install() {
  onWho.after('earning', () => {
    newQuestion();
    reading = undefined;
    Object.assign(EARN, { d: undefined, at: 0 });
  });
}
