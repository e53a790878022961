/** Amounts as contracts want them. */
import { plainNumber } from './read-number.ts';

const ETHER = 18;
const digits = new Intl.NumberFormat('en-US', { useGrouping: false, maximumFractionDigits: ETHER });

/** A typed amount of $KORL or AVAX in wei; 0 for what is no plain number. */
export function toWei(text: string) {
  const [, whole, part = ''] = /^(\d+)(?:\.(\d+))?$/.exec(text.trim()) ?? [];
  return whole ? BigInt(whole + part.slice(0, ETHER).padEnd(ETHER, '0')) : 0n;
}

/** An amount that the server names in wei; large and small ones come as 1.5e+21. */
export function korlWei(amount: number | string) {
  return toWei(/e/i.test(String(amount)) ? digits.format(amount as number) : String(amount));
}

/** The same for what a player has typed, who may write 1,500 or 12,5. */
export function typedWei(text: string) {
  return toWei(plainNumber(text));
}

/** A number or an address as one word of a call to a contract. */
export function hex64(value: number | bigint | string) {
  return BigInt(value).toString(16).padStart(64, '0');
}
