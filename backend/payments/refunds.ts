import { formatEther } from 'viem';
import { BURN } from '../../records/wallet/payments.ts';
import { everyWithContext } from '../define.ts';

interface Refund {
  tx: string;
  log: number;
  payer: string;
  payee: string;
  coin: string;
  amount: string;
  reason: string;
  /** The player who ordered, and their linked wallet. */
  buyer: string | null;
  wallet: string | null;
}

/** Relay pays in AVAX from its own account, so refunds to that account wouldn't reach the player. */
function refundRecipient({ coin, payer, buyer, wallet }: Refund) {
  if (coin !== 'AVAX') return payer;
  if (!buyer) return `whoever paid through ${payer}`;
  return `${buyer} (${wallet ?? `no linked wallet, paid through ${payer}`})`;
}

/** Logs each payment that has to be paid back. May log one again if the server is killed meanwhile. */
export const newRefunds = everyWithContext(60, async ({ atomic }) => {
  const refunds = await atomic(
    (call) => call.all<Refund>`select tx, log, payer, refunds.payee, coin, amount::text, reason,
        handle as buyer, address as wallet
      from refunds left join payments using (ref) left join players on players.id = payments.player
      left join wallets on wallets.player = players.id
      where told_at is null and paid_back_at is null order by at`,
  );
  for (const refund of refunds) {
    const { tx, log, payee, coin, amount, reason } = refund;
    const from = payee === BURN ? 'the city' : `the player with the wallet ${payee}`;
    console.warn(
      `To pay back: ${from} owes ${refundRecipient(refund)} ${formatEther(BigInt(amount))} ${coin} of ${tx} (${reason}).`,
    );
    await atomic(
      (call) => call.all`update refunds set told_at = ${call.now} where tx = ${tx} and log = ${log}`,
    );
  }
});
