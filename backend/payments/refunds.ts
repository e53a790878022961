import { formatEther } from 'viem';
import { BURN } from '../../records/wallet/payments.ts';
import { everyRound } from '../define.ts';

interface Refund {
  tx: string;
  log: number;
  payer: string;
  payee: string;
  coin: string;
  amount: string;
  reason: string;
}

/** Tells the operator of each payment that has to be paid back: once, or again where the server was killed at it. */
export const newRefunds = everyRound(60, async ({ atomic }) => {
  const refunds = await atomic(
    (call) => call.all<Refund>`select tx, log, payer, payee, coin, amount::text, reason from refunds
      where told_at is null and paid_back_at is null order by at`,
  );
  for (const { tx, log, payer, payee, coin, amount, reason } of refunds) {
    const from = payee === BURN ? 'the city' : `the player with the wallet ${payee}`;
    console.warn(
      `To pay back: ${from} owes ${payer} ${formatEther(BigInt(amount))} ${coin} of ${tx} (${reason}).`,
    );
    await atomic(
      (call) => call.all`update refunds set told_at = ${call.now} where tx = ${tx} and log = ${log}`,
    );
  }
});
