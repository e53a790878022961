/** Background work of the Zezo Exchange: agents follow their rules, orders are matched, and the chain pays. */

import { tryOrLog } from '../../database/batches.ts';
import { withoutVisitor } from '../../database/request-context.ts';
import { type Chain, edge, everyWithContext, oneOf, type Reading, type ServerContext } from '../../define.ts';
import { openCityShops } from './network/city-agents.ts';
import { closeLostShops } from './network/closing.ts';
import { itemsDue, processPurchases } from './network/paying.ts';
import { runNetworkAgents } from './network/run-agents.ts';
import { payTreasury } from './zezo-exchange/city-wallets.ts';
import { TRADING_INTERVAL_SECONDS } from './zezo-exchange/following-rules.ts';
import { checkBids } from './zezo-exchange/funds.ts';
import { matchAsks, matchBids } from './zezo-exchange/matching.ts';
import { settle, sharesDue } from './zezo-exchange/settling.ts';
import { countersOf } from './zezo-exchange/shares.ts';
import { updateAgents } from './zezo-exchange/trading-agent.ts';

const runningTrades = new WeakMap<Chain, Promise<unknown>>();

export const shareTrading = everyWithContext(TRADING_INTERVAL_SECONDS, trade);

/** Sends surplus $KORL to the treasury. Runs on one server only, as two would send the same amount. */
export const treasurysPart = everyWithContext(600, async (context) => {
  await runningTrades.get(context.chain)?.catch(() => {});
  await runExclusively(context, () => payTreasury(context));
});

/** Lets pages start the trading right away. While it is running, the next round includes the change. */
export const wakeExchange = edge({ action: oneOf('kick', 'config') }, async (context, { action }) => {
  const { agentExchange: contract, agentWallets: agent_wallets } = context.settings;
  if (action === 'config') return { contract, agent_wallets };
  await trade(context);
  return { ok: true };
});

/** Runs one task at a time, as concurrent transactions of the contract's owner would replace each other. */
async function runExclusively({ chain, settings }: ServerContext, work: () => Promise<unknown>) {
  if (!settings.agentExchange || !chain.exchange || runningTrades.has(chain)) return;
  const done = withoutVisitor(work).finally(() => runningTrades.delete(chain));
  runningTrades.set(chain, done);
  await done;
}

function trade(context: ServerContext) {
  const { chain, atomic } = context;
  return runExclusively(context, async () => {
    // A killed server may have sent transactions that the city hasn't read yet.
    if (await atomic(hasOpenTrades)) await chain.catchUp();
    await settle(context, sharesDue);
    await settle(context, itemsDue);
    await atomic(closeLostShops);
    await openCityShops(context);
    const counters = await atomic(countersOf);
    await updateAgents(context, counters);
    await runNetworkAgents(context, counters);
    await processPurchases(context);
    await settle(context, itemsDue);
    await checkBids(context);
    for (const counter of await atomic(countersOf)) {
      await tryOrLog('match bids', matchBids(context, counter));
      await tryOrLog('match asks', matchAsks(context, counter));
    }
    await settle(context, sharesDue);
  });
}

async function hasOpenTrades({ one }: Reading) {
  return Boolean(
    await one`select from share_trades where outcome is null
      union all select from agent_trades where outcome is null limit 1`,
  );
}
