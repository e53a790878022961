/** Converts amounts to the units of contracts. */
import { plainNumber } from './read-number.ts';

const DECIMALS = 18;
const digits = new Intl.NumberFormat('en-US', { useGrouping: false, maximumFractionDigits: DECIMALS });

/** Converts an amount of $KORL or AVAX to wei. Returns 0 if it isn't a plain number. */
export function toWei(text: string) {
  const [, whole, part = ''] = /^(\d+)(?:\.(\d+))?$/.exec(text.trim()) ?? [];
  return whole ? BigInt(whole + part.slice(0, DECIMALS).padEnd(DECIMALS, '0')) : 0n;
}

/** Converts an amount from the server to wei. Very large and small ones arrive as 1.5e+21. */
export function korlWei(amount: number | string) {
  return toWei(/e/i.test(String(amount)) ? digits.format(amount as number) : String(amount));
}

/** Converts a typed amount to wei, such as 1,500 or 12,5. */
export function typedWei(text: string) {
  return toWei(plainNumber(text));
}

/** Encodes a number or an address as one word of a contract call. */
export function hex64(value: number | bigint | string) {
  return BigInt(value).toString(16).padStart(64, '0');
}
