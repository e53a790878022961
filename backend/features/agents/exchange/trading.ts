/** What the Zezo Exchange does by itself: agents look at their rules, orders meet, and the chain pays. */
import { type Chain, type Errand, edge, everyRound, oneOf } from '../../../define.ts';
import { lookAtBuyers } from './funds.ts';
import { matchAsks, matchBids } from './matching.ts';
import { payTreasury } from './purse.ts';
import { settle } from './settling.ts';
import { countersOf } from './shares.ts';
import { lookAfterAgents } from './trading-agent.ts';

const busy = new WeakSet<Chain>();

export const shareTrading = everyRound(10, trade);

/** Pages wake the exchange when there is something to do. Whoever calls while it is at work is heard in the next round. */
export const wakeExchange = edge({ action: oneOf('kick') }, async (errand) => {
  await trade(errand);
  return { ok: true };
});

async function trade(errand: Errand) {
  const { chain, settings, atomic } = errand;
  if (!settings.agentExchange || !chain.exchange || busy.has(chain)) return;
  busy.add(chain);
  try {
    // Of what a killed server has sent, the chain may know more than the city.
    if (await atomic(hasOpenTrades)) await chain.catchUp();
    await settle(errand);
    await lookAfterAgents(errand);
    await lookAtBuyers(errand);
    for (const counter of await atomic(countersOf)) {
      await matchBids(errand, counter);
      await matchAsks(errand, counter);
    }
    if (!(await atomic(hasOpenTrades))) return;
    await settle(errand);
    await payTreasury(errand);
  } finally {
    busy.delete(chain);
  }
}

async function hasOpenTrades({ one }: Parameters<typeof countersOf>[0]) {
  return Boolean(await one`select from share_trades where outcome is null limit 1`);
}
