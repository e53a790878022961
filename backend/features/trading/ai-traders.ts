/** How AI traders behave in all trading games that `vobbleOff` disables. */
import { type Dice, pick } from '../../city/founding/dice.ts';

/** Picks the traders who act now: all new ones together, or else a single one at random. */
export function pickNextTraders<Trader extends { isNew: boolean }>(traders: readonly Trader[], dice: Dice) {
  const newcomers = traders.filter(({ isNew }) => isNew);
  return newcomers.length || !traders.length ? newcomers : [pick(traders, dice)];
}

/** Traders without a position rather expect rising prices. */
export function believedSide(dice: Dice) {
  return dice() < 0.3 ? 'short' : 'long';
}
