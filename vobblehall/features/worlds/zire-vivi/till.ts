import { confetti } from '../../../core/confetti.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import type { Advice } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import { pkLoad } from './loading.ts';
import { PARK } from './state.ts';

export async function emptyTill(button: HTMLButtonElement) {
  const success = ({ amount }: { amount: number }) => `🎢 +${coins(amount)} from your park`;
  if (!(await zezoAct('empire_park_collect', {}, success, button))) return;
  confetti();
  if (PARK.view) await pkLoad(true);
}

const WORTH_A_TAP = 100;

/** Suggests emptying the till, such as when the player lacks coins. */
export const inTheTill: Advice = {
  place: 91,
  waiting: ({ park_till = 0 }) => park_till,
  find: ({ park_till = 0 }, missing = WORTH_A_TAP) =>
    park_till >= Math.min(WORTH_A_TAP, missing) && {
      icon: '🎢',
      title: `Collect ${coins(park_till)} from your park`,
      text: `Guests of your Zire Vivi have paid ${coins(park_till)}.`,
      button: 'Empty the till',
      act: emptyTill,
    },
};
