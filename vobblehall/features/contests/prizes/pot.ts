import { P } from '../../../core/page/prices.ts';
import { pzWords, SELECTORS, v3Call } from '../../../core/wallet/reads.ts';
import { memoize } from '../../../shared/memoize.ts';
import { isPlayMoney } from '../../../shared/real.ts';
import { hex64 } from '../../../shared/wei.ts';

/** The vault's balance. `opened` means that it is this week's pot, which no longer grows. */
export interface Pot {
  wei: bigint;
  opened: boolean;
}

function pzCall(data: string) {
  return v3Call(SETTINGS.prizeVault, data);
}

/** Reads the pot once for all places that show it. Null if the city has no vault or it is empty. */
export const pzPot = memoize(readPot, 85_000);

async function readPot(): Promise<Pot | null> {
  if (!SETTINGS.avaxPrizes) return null;
  const [week = 0n] = pzWords(await pzCall(SELECTORS.currentWeek));
  const [record, pending] = await Promise.all([
    pzCall(SELECTORS.weeks_ + hex64(week)).then(pzWords),
    pzCall(SELECTORS.gathered).then(pzWords),
  ]);
  const opened = (record[3] ?? 0n) > 0n;
  const wei = opened ? record[0] : pending[0];
  return wei ? { wei, opened } : null;
}

function avaxOf(wei: bigint) {
  return Number(wei / 10n ** 12n) / 1e6;
}

export function pzAvax(wei: bigint) {
  const avax = avaxOf(wei);
  return avax.toFixed(avax >= 100 ? 1 : avax >= 1 ? 2 : 4);
}

/** In dollars. Empty for play money, and until the price is known. */
export function pzUsd(wei: bigint) {
  if (isPlayMoney()) return '';
  const price = Number(P.get('AVAX')?.price);
  if (!(price > 0)) return '';
  const dollars = avaxOf(wei) * price;
  return `$${dollars >= 100 ? Math.round(dollars).toLocaleString('en-US') : dollars.toFixed(2)}`;
}

export function pzBoth(wei: bigint) {
  return [pzUsd(wei), `${pzAvax(wei)} AVAX`].filter(Boolean).join(' · ');
}

export function pzShort(address: string) {
  return `${address.slice(0, 6)}…${address.slice(-4)}`;
}
