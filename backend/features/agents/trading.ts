/** What the Zezo Exchange does by itself: agents look at their rules and shops, orders meet, and the chain pays. */

import { tryOrLog } from '../../database/batches.ts';
import { withoutVisitor } from '../../database/request-context.ts';
import { type Chain, type Errand, edge, everyRound, oneOf, type Reading } from '../../define.ts';
import { openCityShops } from './network/city-agents.ts';
import { closeLostShops } from './network/closing.ts';
import { lookAfterNetwork } from './network/looking-after.ts';
import { itemsDue, lookAtPurchases } from './network/paying.ts';
import { ROUND } from './zezo-exchange/following-rules.ts';
import { lookAtBuyers } from './zezo-exchange/funds.ts';
import { matchAsks, matchBids } from './zezo-exchange/matching.ts';
import { payTreasury } from './zezo-exchange/purse.ts';
import { settle, sharesDue } from './zezo-exchange/settling.ts';
import { countersOf } from './zezo-exchange/shares.ts';
import { lookAfterAgents } from './zezo-exchange/trading-agent.ts';

/** What is being done on each chain. */
const underWay = new WeakMap<Chain, Promise<unknown>>();

export const shareTrading = everyRound(ROUND, trade);

/**
 * Pages have all servers trade, but only one of them does this, as two would hand in the same. It waits for the trading, which
 * begins at the same moment.
 */
export const treasurysPart = everyRound(600, async (errand) => {
  await underWay.get(errand.chain)?.catch(() => {});
  await alone(errand, () => payTreasury(errand));
});

/** Pages wake the exchange when there is something to do. Whoever calls while it is at work is heard in the next round. */
export const wakeExchange = edge({ action: oneOf('kick', 'config') }, async (errand, { action }) => {
  const { agentExchange: contract, agentWallets: agent_wallets } = errand.settings;
  if (action === 'config') return { contract, agent_wallets };
  await trade(errand);
  return { ok: true };
});

/** What the exchange's owner sends at the same moment would replace each other. */
async function alone({ chain, settings }: Errand, work: () => Promise<unknown>) {
  if (!settings.agentExchange || !chain.exchange || underWay.has(chain)) return;
  const done = withoutVisitor(work).finally(() => underWay.delete(chain));
  underWay.set(chain, done);
  await done;
}

function trade(errand: Errand) {
  const { chain, atomic } = errand;
  return alone(errand, async () => {
    // Of what a killed server has sent, the chain may know more than the city.
    if (await atomic(hasOpenTrades)) await chain.catchUp();
    await settle(errand, sharesDue);
    await settle(errand, itemsDue);
    await atomic(closeLostShops);
    await openCityShops(errand);
    const counters = await atomic(countersOf);
    await lookAfterAgents(errand, counters);
    await lookAfterNetwork(errand, counters);
    await lookAtPurchases(errand);
    await settle(errand, itemsDue);
    await lookAtBuyers(errand);
    for (const counter of await atomic(countersOf)) {
      await tryOrLog('match bids', matchBids(errand, counter));
      await tryOrLog('match asks', matchAsks(errand, counter));
    }
    await settle(errand, sharesDue);
  });
}

async function hasOpenTrades({ one }: Reading) {
  return Boolean(
    await one`select from share_trades where outcome is null
      union all select from agent_trades where outcome is null limit 1`,
  );
}
