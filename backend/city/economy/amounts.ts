/** In this folder, amounts are in city coins, shares are fractions (0.05 is 5 %), and times are in minutes. */
export const MINUTES_PER_DAY = 24 * 60;

export function roundTo(step: number, amount: number) {
  return Math.round(amount / step) * step;
}

export function inCoins(amount: number) {
  return `${amount.toLocaleString('en-US')} ¢`;
}

export function inKorl(amount: number) {
  return `${amount.toLocaleString('en-US')} $KORL`;
}
