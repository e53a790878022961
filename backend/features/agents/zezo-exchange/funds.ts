/** What wallets can pay at the exchange, given their balance and limits. */
import type { Hex } from 'viem';
import { ExchangeAbi } from '../../../../contracts/abi.ts';
import type { Call, ServerContext } from '../../../define.ts';

/** Wallets per request and transaction. Larger batches would make players wait. */
const BATCH_SIZE = 5;
const HUNDREDTH = 10n ** 16n;
/** Bids to check in each round, those with the oldest check first. */
const MAX_CHECKS = 20;
const RECHECK_AFTER_MS = 60_000;

/** What each wallet can pay for a trade now, in $KORL. */
export async function fundsOf({ chain, settings }: ServerContext, wallets: string[]) {
  const contract = { address: settings.agentExchange as Hex, abi: ExchangeAbi } as const;
  const funds = new Map<string, number>();
  const unique = [...new Set(wallets)];
  for (let from = 0; from < unique.length; from += BATCH_SIZE) {
    const some = unique.slice(from, from + BATCH_SIZE);
    const answers = await chain.client.multicall({
      multicallAddress: settings.multicall as Hex,
      allowFailure: false,
      contracts: some.map((owner) => ({
        ...contract,
        functionName: 'canSpend' as const,
        args: [owner as Hex] as const,
      })),
    });
    for (const [index, wallet] of some.entries())
      funds.set(wallet, Number((answers[index] ?? 0n) / HUNDREDTH) / 100);
  }
  return funds;
}

/** Checks which bids can be paid, and hides the others. */
export async function checkBids(context: ServerContext) {
  const bids = await context.atomic(async (call) => {
    const before = new Date(call.now.getTime() - RECHECK_AFTER_MS);
    return call.all<{ wallet: string }>`select wallet from share_orders
      where side = 'buy' and remaining > 0 and (looked_at is null or looked_at < ${before})
      order by looked_at nulls first limit ${MAX_CHECKS}`;
  });
  const wallets = [...new Set(bids.map(({ wallet }) => wallet))];
  for (let from = 0; from < wallets.length; from += BATCH_SIZE) {
    const funds = await fundsOf(context, wallets.slice(from, from + BATCH_SIZE));
    await context.atomic((call) => markPayable(call, funds));
  }
}

/** Marks bids that can't be paid. They are ignored until the next check. */
export function markPayable(call: Call, funds: Map<string, number>) {
  const rows = JSON.stringify([...funds].map(([wallet, korl]) => ({ wallet, korl })));
  return call.all`update share_orders set can_pay = price <= korl, looked_at = ${call.now}
    from json_to_recordset(${rows}) as funds (wallet text, korl numeric)
    where share_orders.wallet = funds.wallet and side = 'buy' and remaining > 0`;
}

/** Call this when the limits of a wallet have changed. */
export function resetBidChecks(call: Call, wallet: string) {
  return call.all`update share_orders set can_pay = null, looked_at = null
    where wallet = ${wallet} and side = 'buy' and remaining > 0`;
}
