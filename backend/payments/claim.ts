import type { Hex } from 'viem';
import type { PayClaim } from '../../records/wallet/payments.ts';
import { bool, edge, int, optional, type ServerContext, text } from '../define.ts';

interface PaymentRow {
  kind: string;
  outcome: string | null;
}

function paymentOf({ atomic }: ServerContext, ref: string) {
  return atomic((call) => call.one<PaymentRow>`select kind, outcome from payments where ref = ${ref}`);
}

function answer(outcome: string, kind?: string): PayClaim {
  if (outcome === 'credited') return { ok: true, ...(kind && { kind }) };
  // With any other outcome, the payment can't be delivered.
  return outcome === 'amount_mismatch' || outcome === 'bad_ref'
    ? { error: outcome }
    : { late: true, reason: outcome };
}

/** Returns the outcome of a payment, which only the chain decides. The reference and the transaction are mere hints. */
export const claimPayment = edge(
  { ref: optional(text), tx: optional(text), chain: optional(int), relay: optional(bool) },
  async (context, { ref, tx, chain, relay }): Promise<PayClaim> => {
    const { chain: city, settings } = context;
    const isHere = !relay && (chain ?? settings.chainId) === settings.chainId;
    const outcomes =
      tx && isHere && /^0x[\da-f]{64}$/i.test(tx) ? await city.processTransaction(tx as Hex) : undefined;
    const found =
      outcomes instanceof Map
        ? (outcomes.get('payment') ?? outcomes.get('earlierPayment') ?? 'no_ref_in_tx')
        : outcomes;
    if (!ref) return found === 'pending' || !found ? { error: 'pending' } : outcomeOf(found);

    let payment = await paymentOf(context, ref);
    if (!payment) return { error: 'bad_ref' };
    // Another transaction may have paid for it already, which makes a second attempt fail.
    if (!payment.outcome) {
      await city.catchUp();
      payment = await paymentOf(context, ref);
    }
    if (payment?.outcome) return answer(payment.outcome, payment.kind);
    return { error: found ?? 'pending' };
  },
);

function outcomeOf(found: string): PayClaim {
  return found === 'tx_failed' || found === 'no_ref_in_tx' ? { error: found } : answer(found);
}
