import { avaxChain } from '../../../core/wallet/chain.ts';
import { callOf, readOf } from '../../../core/wallet/contracts.ts';
import { pzWallet } from '../../../core/wallet/provider.ts';
import { korlAddr } from '../../../core/wallet/reads.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { shortAddress } from '../../../shared/format.ts';
import { korlWei } from '../../../shared/wei.ts';
import { sendUntil } from '../../wallet/transactions.ts';
import { type ReportProgress, sent } from '../confirmed-by-wallet.ts';

const SECONDS_PER_DAY = 86_400;
export const LIMIT_DAYS = 30;

/** The amounts of $KORL that a wallet allows the exchange contract to take. */
export interface Limits {
  perTrade: number;
  perDay: number;
  /** Unix time in seconds. */
  until: number;
  /** The most that a trade may cost right now. */
  now: number;
}

export type Spending = Pick<Limits, 'perTrade' | 'perDay'>;

export function fieldsOf({ perTrade, perDay }: Spending) {
  return { perTrade: wholeKorl(perTrade), perDay: wholeKorl(perDay) };
}

function wholeKorl(korl: number) {
  return korl >= 1 ? String(Math.floor(korl)) : '';
}

/** Rounds down to four decimals, for display. */
export function inKorl(wei: bigint) {
  return Number(wei / 10n ** 14n) / 10_000;
}

export async function limitsOf(contract: string, owner: string): Promise<Limits> {
  const [[perTrade, perDay, until], now] = await Promise.all([
    readOf(contract, 'exchange', 'mandates', owner),
    readOf(contract, 'exchange', 'canSpend', owner),
  ]);
  return { perTrade: inKorl(perTrade), perDay: inKorl(perDay), until: Number(until), now: inKorl(now) };
}

export function areInactive({ until, perDay }: Limits) {
  return !perDay || until <= cityNow() / 1000;
}

/** Throws if the wallet uses another account, as trades are paid from the linked one. */
async function linkedWallet(linked: string) {
  const from = await pzWallet();
  if (from === linked) return from;
  throw new Error(
    `Your linked wallet is ${shortAddress(linked)}. Change to that account in your wallet and try again.`,
  );
}

/** Sets the limits. Zero stops all spending at once. */
export async function setLimits(
  contract: string,
  linked: string,
  { perTrade, perDay }: Spending,
  say: ReportProgress,
) {
  const from = await linkedWallet(linked);
  await avaxChain();
  const mandate = mandateOf({ perTrade, perDay });
  if (perDay) await approveSpending(from, contract, korlWei(perDay), say);
  say('Confirm your limits…');
  const data = await callOf('exchange', 'setMandate', ...mandate);
  await sendUntil({ from, to: contract, data }, () => hasMandate(contract, from, mandate), sent(say));
}

/** Returns the limits for `setMandate`. Without a daily limit, they expire at once. */
export function mandateOf({ perTrade, perDay }: Spending) {
  const until = perDay ? Math.floor(cityNow() / 1000) + LIMIT_DAYS * SECONDS_PER_DAY : 0;
  return [korlWei(perTrade), korlWei(perDay), BigInt(until)] as const;
}

export async function hasMandate(contract: string, wallet: string, mandate: ReturnType<typeof mandateOf>) {
  const now = await readOf(contract, 'exchange', 'mandates', wallet);
  return now.every((value, index) => value === mandate[index]);
}

/** Approves enough $KORL for `LIMIT_DAYS` days. The wallet doesn't have to hold that much. */
async function approveSpending(from: string, contract: string, perDay: bigint, say: ReportProgress) {
  const korl = korlAddr();
  const allowed = () => readOf(korl, 'korl', 'allowance', from, contract);
  if ((await allowed()) >= perDay) return;
  say('Step 1 of 2: allow the exchange to take $KORL when you trade…');
  const data = await callOf('korl', 'approve', contract, BigInt(LIMIT_DAYS) * perDay);
  await sendUntil({ from, to: korl, data }, async () => (await allowed()) >= perDay, sent(say));
}
