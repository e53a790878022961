import { MOST_KORL } from '../../wallet/payments.ts';

/** In $KORL, a dollar builds so many coins' worth of house. */
const COINS_A_DOLLAR = 1_500;
const STEP = 100;

/** What building for so many coins costs in $KORL, at its price in dollars. */
export function korlToBuild(coins: number, dollars: number) {
  const steps = Math.ceil(coins / COINS_A_DOLLAR / dollars / STEP);
  return Math.min(MOST_KORL, Math.max(1, steps) * STEP);
}
