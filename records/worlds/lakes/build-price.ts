import { MAX_KORL } from '../../wallet/payments.ts';

/** The building value in coins that a dollar of $KORL pays for. */
const BUILDING_COINS_PER_DOLLAR = 1_500;
const STEP = 100;

/** The price in $KORL for building work of this value in coins. `dollars` is the price of one $KORL. */
export function korlToBuild(coins: number, dollars: number) {
  const steps = Math.ceil(coins / BUILDING_COINS_PER_DOLLAR / dollars / STEP);
  return Math.min(MAX_KORL, Math.max(1, steps) * STEP);
}
