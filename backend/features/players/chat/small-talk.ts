import { seededDice } from '../../../city/founding/dice.ts';
import { every } from '../../../define.ts';
import { chatter } from './talks.ts';

/** Lets AI players talk, so that the herd chat is never silent. */
export const smallTalk = every(10 * 60, (call) =>
  chatter(call, seededDice(Math.floor(call.now.getTime() / 1000) % 1_000_000)),
);
