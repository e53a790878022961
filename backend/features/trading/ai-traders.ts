/** How AI traders play all of these games. */
import { type Dice, pick } from '../../city/founding/dice.ts';

/** All of them begin at once; later one does something now and then. */
export function whoIsNext<Trader extends { isNew: boolean }>(traders: readonly Trader[], dice: Dice) {
  const newcomers = traders.filter(({ isNew }) => isNew);
  return newcomers.length || !traders.length ? newcomers : [pick(traders, dice)];
}

/** Where they hold nothing, they rather believe in rising prices. */
export function believedSide(dice: Dice) {
  return dice() < 0.3 ? 'short' : 'long';
}
