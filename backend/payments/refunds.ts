import { formatEther } from 'viem';
import { BURN } from '../../records/wallet/payments.ts';
import { everyRound } from '../define.ts';

interface Refund {
  tx: string;
  payer: string;
  payee: string;
  coin: string;
  amount: string;
  reason: string;
}

/** Tells the operator, once, of each payment that has to be paid back. */
export const newRefunds = everyRound(60, async ({ atomic }) => {
  const refunds = await atomic(
    (call) => call.all<Refund>`update refunds set told_at = ${call.now}
      where told_at is null and paid_back_at is null returning tx, payer, payee, coin, amount::text, reason`,
  );
  for (const { tx, payer, payee, coin, amount, reason } of refunds) {
    const from = payee === BURN ? 'the city' : `the player with the wallet ${payee}`;
    console.warn(
      `To pay back: ${from} owes ${payer} ${formatEther(BigInt(amount))} ${coin} of ${tx} (${reason}).`,
    );
  }
});
