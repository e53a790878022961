/** How much one player may give another, so that spare accounts can't feed one player. */
import { usualDay } from './levels.ts';

/**
 * What one side of a deal gives for nothing. Sales, swaps, wages, shares, gifts and building for others ask this
 * for both sides and check it with `mayGive`.
 */
export function giftIn(worthGiven: number, worthReceived: number) {
  return Math.max(0, worthGiven - worthReceived);
}

export interface Giver {
  /** Rent and trading profit of all time: starting coins and rewards can't be given away. */
  earned: number;
  given: number;
}

/** A player can take gifts of one usual day a day. */
export function mayGive(
  gift: number,
  { earned, given }: Giver,
  receiverLevel: number,
  receivedToday: number,
) {
  return gift <= earned - given && gift + receivedToday <= usualDay(receiverLevel);
}
