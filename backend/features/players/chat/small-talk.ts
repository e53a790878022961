import { rollFrom } from '../../../city/founding/dice.ts';
import { every } from '../../../define.ts';
import { chatter } from './talks.ts';

/** Keeps the herd chat from falling silent. */
export const smallTalk = every(10 * 60, (call) =>
  chatter(call, rollFrom(Math.floor(call.now.getTime() / 1000) % 1_000_000)),
);
