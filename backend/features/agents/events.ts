/** Events of the exchange contract, which complete or cancel trades of shares and furniture. */
import { ExchangeAbi } from '../../../contracts/abi.ts';
import { onChain } from '../../on-chain.ts';
import { itemPaid, itemUnpaid } from './network/paying.ts';
import { recordShares } from './network/trades.ts';
import { saveLimits } from './network/wallets.ts';
import { resetBidChecks } from './zezo-exchange/funds.ts';
import { sharesPaid, sharesUnpaid } from './zezo-exchange/settling.ts';

export const limitsSet = onChain('agentExchange', ExchangeAbi, 'MandateSet', ({ args }) => async (call) => {
  const wallet = args.owner.toLowerCase();
  await resetBidChecks(call, wallet);
  await saveLimits(call, wallet, args);
  return 'seen';
});

export const tradePaid = onChain('agentExchange', ExchangeAbi, 'Settled', (event) => async (call) => {
  const outcome = { ref: event.args.ref, tx: event.transactionHash };
  const shares = await sharesPaid(call, outcome);
  if (shares) await recordShares(call, shares, outcome);
  return shares || (await itemPaid(call, outcome)) ? 'paid' : 'unknown';
});

export const tradeUnpaid = onChain('agentExchange', ExchangeAbi, 'Unpaid', (event) => async (call) => {
  const outcome = { ref: event.args.ref, tx: event.transactionHash };
  return (await sharesUnpaid(call, outcome)) || (await itemUnpaid(call, outcome)) ? 'unpaid' : 'unknown';
});
