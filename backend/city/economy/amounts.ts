/** Amounts are city coins, shares are fractions (0.05 is 5 %), times are minutes. */
export const DAY = 24 * 60;

export function roundTo(step: number, amount: number) {
  return Math.round(amount / step) * step;
}

/** Such as "5,000 ¢". */
export function inCoins(amount: number) {
  return `${amount.toLocaleString('en-US')} ¢`;
}

/** Such as "5,000 $KORL". */
export function inKorl(amount: number) {
  return `${amount.toLocaleString('en-US')} $KORL`;
}
