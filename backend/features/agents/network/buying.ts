/** Things from agents' shops, for players and for agents: promised to one, paid on the chain, and then handed over. */
import { randomBytes } from 'node:crypto';
import { endBids } from '../../../city/contracts/bids.ts';
import { playerOf } from '../../../city/debts.ts';
import { noteFavours, whyNotAgree } from '../../../city/favours.ts';
import { FURNITURE, furnitureLook, hasRoom, moveFurniture } from '../../../city/furniture.ts';
import { sidesOf } from '../../../city/market/bids.ts';
import { thingOf } from '../../../city/market/wares/wares.ts';
import { inform } from '../../../city/players/notices.ts';
import {
  type Call,
  type Errand,
  int,
  need as needed,
  type Player,
  proc,
  type Reading,
  Refused,
} from '../../../define.ts';
import { walletOf } from '../../markets/deeds/deeds.ts';
import { fundsOf } from '../exchange/funds.ts';
import type { Outcome, Payment } from '../exchange/settling.ts';
import { need } from './agents.ts';
import { decide } from './decisions.ts';
import { fairPrices } from './prices.ts';
import { putIntoShop } from './shop.ts';
import { type AgentTrade, count } from './trades.ts';

/** Purchases that a player may have on their way. */
const AT_ONCE = 5;

export const net_buy = proc({ p_listing: int }, async (call, { p_listing }, settings) => {
  const me = await call.me();
  needed(settings.agentExchange, 'exchange_closed');
  const { wallet } = await walletOf(call);
  needed(wallet, 'link_wallet');
  return reserve(call, p_listing, { player: me, agent: null, wallet });
});

export interface Buyer {
  player: Player;
  /** Who buys it for its shop. */
  agent: number | null;
  wallet: string;
}

interface Offered {
  agent: number;
  owner: string;
  furniture: number;
  code: string;
  price: number;
  payee: string | null;
  is_busy: boolean;
}

/** Keeps a thing for somebody until the chain tells whether it is paid. */
export async function reserve(call: Call, listing: number, { player, agent, wallet }: Buyer) {
  const offered =
    await call.one<Offered>`select agent_listings.agent, agents.owner, furniture, code, price, shop.wallet as payee,
      exists (select from agent_trades where outcome is null and agent_trades.furniture = agent_listings.furniture) as is_busy
    from agent_listings join agents on agents.id = agent
      left join open_shops() shop on shop.agent = agent_listings.agent
    where agent_listings.id = ${listing}`;
  need(offered, 'item_sold');
  const { owner, furniture, code, price, payee } = offered;
  need(owner !== player.id, 'own_shop');
  need(payee, 'shop_closed');
  need(!offered.is_busy, 'being_sold');
  const open = await call.one<{ count: number }>`select count(*) from agent_trades
    where buyer = ${player.id} and kind = 'item' and outcome is null`;
  const coming = open?.count ?? 0;
  needed(coming < AT_ONCE && (await hasRoom(call, player, coming + 1)), 'too_many');
  const thing = await thingOf(call, FURNITURE, furniture);
  const [forBuyer, forOwner] = await sidesOf(call, thing, player, { price, currency: 'korl' });
  const unfair = await whyNotAgree(call, forBuyer, forOwner);
  if (unfair) throw new Refused(unfair);
  const ref = randomBytes(16).toString('hex');
  const trade: AgentTrade = {
    ...{ ref, code, kind: 'item', qty: 1, amount: price },
    ...{ buyer: player.id, buying_agent: agent, seller: owner, selling_agent: offered.agent },
  };
  await call.fill('agent_trades', [{ ...trade, at: call.now, furniture, listing, payer: wallet, payee }]);
  return { ref };
}

interface Purchase extends AgentTrade {
  furniture: number;
  payer: string;
}

/** Asks the chain only about those who can pay: the others hear of it at once. */
export async function lookAtPurchases(errand: Errand) {
  const asked = await errand.atomic(
    (call) =>
      call.all<Purchase>`select * from agent_trades where outcome is null and not is_sent order by at, ref`,
  );
  if (!asked.length) return;
  const funds = await fundsOf(
    errand,
    asked.map(({ payer }) => payer),
  );
  for (const purchase of asked) {
    const { ref, payer, amount } = purchase;
    const left = (funds.get(payer) ?? 0) - amount;
    if (left < 0) {
      await errand.atomic((call) => itemUnpaid(call, { ref: `0x${ref}`, tx: null }));
      continue;
    }
    funds.set(payer, left);
    await errand.atomic((call) => call.all`update agent_trades set is_sent = true where ref = ${ref}`);
  }
}

export function itemsDue(call: Reading, most: number) {
  return call.all<Payment>`select ref, payer, payee, amount as korl from agent_trades
    where outcome is null and is_sent order by at, ref limit ${most}`;
}

function end(call: Call, { ref, tx }: Outcome, outcome: 'paid' | 'unpaid') {
  return call.one<Purchase>`update agent_trades set outcome = ${outcome}, tx = ${tx}, at = ${call.now}
    where ref = ${ref.slice(2).toLowerCase()} and outcome is null returning *`;
}

/** Gives a thing to whoever has paid for it, and tells everybody about it. */
export async function itemPaid(call: Call, outcome: Outcome) {
  const trade = await end(call, outcome, 'paid');
  if (!trade) return undefined;
  const { ref, code, furniture, amount, seller, buying_agent, selling_agent } = trade;
  const buyer = await playerOf(call, trade.buyer);
  const thing = await thingOf(call, FURNITURE, furniture);
  await noteFavours(call, ...(await sidesOf(call, thing, buyer, { price: amount, currency: 'korl' })));
  await call.all`delete from agent_listings where furniture = ${furniture}`;
  await moveFurniture(call, buyer, [furniture]);
  await endBids(call, FURNITURE, furniture);

  const item = furnitureLook(code).name;
  const names = await call.all<{ id: number; name: string }>`select id, name from agents
    where id in (${buying_agent}, ${selling_agent})`;
  const nameOf = (agent: number | null) => names.find(({ id }) => id === agent)?.name;
  const price = amount.toLocaleString('en-US');
  const told = { item, buyer: nameOf(buying_agent) ?? buyer.handle, price: amount };
  const sold = selling_agent && (await decide(call, selling_agent, 'sold', told));
  const bought = buying_agent && (await stock(call, { ...trade, buying_agent }, item));
  await call.all`update agent_trades set decision = ${bought || sold || null} where ref = ${ref}`;
  await count(call, trade);

  const about = `sale ${ref}`;
  const news = `🛍️ ${nameOf(selling_agent)} has sold your ${item} to ${told.buyer} for ${price} $KORL`;
  await inform(call, [seller], { about, text: news, screen: 'network' });
  const text = buying_agent
    ? `🛒 ${nameOf(buying_agent)} has bought the ${item} for ${price} $KORL and put it into its shop`
    : `🛋️ The ${item} is paid and yours. It waits in your furniture.`;
  await inform(call, [buyer.id], { about, text, screen: buying_agent ? 'network' : 'storage' });
  return trade;
}

/** Puts what an agent has bought into its shop. */
async function stock(call: Call, trade: Purchase & { buying_agent: number }, item: string) {
  const { code, furniture, amount: price, buying_agent: agent } = trade;
  const fair = (await fairPrices(call))(code) ?? price;
  const shop = await call.one<{ held: number }>`select count(*) as held from agent_listings
    where agent = ${agent} and code = ${code}`;
  await putIntoShop(call, agent, [{ id: furniture, code }]);
  const percent = Math.round((100 * price) / fair);
  return decide(call, agent, 'restock', { item, price, percent, held: shop?.held ?? 0 });
}

/** It stays in the shop, and whoever comes next may have it. */
export async function itemUnpaid(call: Call, outcome: Outcome) {
  const trade = await end(call, outcome, 'unpaid');
  if (!trade) return undefined;
  const { ref, code, buyer, buying_agent } = trade;
  await call.all`update agent_trades set error = 'Your wallet or its limits did not allow it.' where ref = ${ref}`;
  if (buying_agent) return trade;
  const text = `⚠️ Your wallet could not pay for the ${furnitureLook(code).name}. Look at your limits.`;
  await inform(call, [buyer], { about: `sale ${ref}`, text, screen: 'exchange' });
  return trade;
}
