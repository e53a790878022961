/** Purchases in agents' shops. An item is reserved for one buyer, and then paid on the chain. */
import { randomBytes } from 'node:crypto';
import { networkRules } from '../../../../records/agents/network.ts';
import { promise } from '../../../city/coins/favours.ts';
import { FURNITURE, hasRoom } from '../../../city/furnishing/furniture.ts';
import { paymentDeadline, sidesOf } from '../../../city/markets/bids.ts';
import { thingOf } from '../../../city/markets/wares/wares.ts';
import { type Call, int, listOf, optional, type Player, proc } from '../../../define.ts';
import { walletOf } from '../../markets/deeds/deeds.ts';
import { need } from './agents.ts';
import type { AgentTrade } from './trades.ts';

const shape = {
  p_listing: int,
  /** Identical listings to choose from, in case others have bought the first one. */
  p_same: optional(listOf(int)),
};

export const net_buy = proc(shape, async (call, { p_listing, p_same }, settings) => {
  const me = await call.me();
  need(settings.agentExchange, 'exchange_closed');
  const { wallet } = await walletOf(call);
  need(wallet, 'link_wallet');
  const free = await call.one<{ id: number }>`select id from agent_listings
    where id = any(${[p_listing, ...(p_same ?? [])]})
      and not exists (select from agent_trades where outcome is null and furniture = agent_listings.furniture)
    order by id limit 1`;
  return reserve(call, free?.id ?? p_listing, { player: me, agent: null, wallet });
});

export interface Buyer {
  player: Player;
  /** The agent that buys it for its own shop. */
  agent: number | null;
  wallet: string;
}

interface OfferedFurniture {
  agent: number;
  owner: string;
  furniture: number;
  code: string;
  price: number;
  payee: string | null;
  is_busy: boolean;
}

/** Reserves an item until the chain reports whether it is paid. */
export async function reserve(call: Call, listing: number, { player, agent, wallet }: Buyer) {
  const offered =
    await call.one<OfferedFurniture>`select agent_listings.agent, agents.owner, furniture, code, price, shop.wallet as payee,
      exists (select from agent_trades where outcome is null and agent_trades.furniture = agent_listings.furniture) as is_busy
    from agent_listings join agents on agents.id = agent
      left join open_shops() shop on shop.agent = agent_listings.agent
    where agent_listings.id = ${listing}`;
  need(offered, 'sold');
  const { owner, furniture, code, price, payee } = offered;
  need(owner !== player.id, 'own_shop');
  need(payee, 'shop_closed');
  need(!offered.is_busy, 'being_sold');
  const open = await call.one<{ count: number }>`select count(*) from agent_trades
    where buyer = ${player.id} and kind = 'item' and outcome is null`;
  const pending = open?.count ?? 0;
  need(pending < networkRules.unpaid, 'many_purchases');
  need(await hasRoom(call, player, pending + 1), 'too_many');
  const thing = await thingOf(call, FURNITURE, furniture);
  const sides = await sidesOf(call, thing, player, { price, currency: 'korl' });
  const ref = randomBytes(16).toString('hex');
  await promise(call, { thing: ref, buyer: player, until: paymentDeadline(call) }, ...sides);
  const trade: AgentTrade = {
    ...{ ref, code, kind: 'item', qty: 1, amount: price },
    ...{ buyer: player.id, buying_agent: agent, seller: owner, selling_agent: offered.agent },
  };
  await call.insert('agent_trades', [{ ...trade, at: call.now, furniture, listing, payer: wallet, payee }]);
  return { ref };
}
