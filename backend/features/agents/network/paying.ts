/** Completes or cancels purchases in agents' shops when the chain reports the payment. */
import { endBids } from '../../../city/coins/agreements/bids.ts';
import { playerOf } from '../../../city/coins/debts.ts';
import { endPromise, recordFavours } from '../../../city/coins/favours.ts';
import { inKorl } from '../../../city/economy/amounts.ts';
import { FURNITURE, furnitureLook, moveFurniture } from '../../../city/furnishing/furniture.ts';
import { sidesOf } from '../../../city/markets/bids.ts';
import { thingOf } from '../../../city/markets/wares/wares.ts';
import { inform } from '../../../city/players/notices.ts';
import { tryOrLog } from '../../../database/batches.ts';
import type { Call, Reading, ServerContext } from '../../../define.ts';
import { fundsOf } from '../zezo-exchange/funds.ts';
import type { Outcome, Payment } from '../zezo-exchange/settling.ts';
import { logDecision } from './decisions.ts';
import { fairPrices } from './prices.ts';
import { putIntoShop } from './shop.ts';
import { type AgentTrade, addToStats } from './trades.ts';

interface Purchase extends AgentTrade {
  furniture: number;
  payer: string;
}

/** Sends purchases to the chain for payment. Those that the wallet can't pay are cancelled at once. */
export async function processPurchases(context: ServerContext) {
  const purchases = await context.atomic(
    (call) =>
      call.all<Purchase>`select * from agent_trades where outcome is null and not is_sent order by at, ref`,
  );
  if (!purchases.length) return;
  const funds = await fundsOf(
    context,
    purchases.map(({ payer }) => payer),
  );
  for (const { ref, payer, amount } of purchases) {
    const canPay = amount <= (funds.get(payer) ?? 0);
    const sent = context.atomic(async (call) => {
      if (canPay) await call.all`update agent_trades set is_sent = true where ref = ${ref}`;
      else await itemUnpaid(call, { ref: `0x${ref}`, tx: null });
    });
    await tryOrLog(`ask for the payment of ${ref}`, sent);
  }
}

export function itemsDue(call: Reading, most: number) {
  return call.all<Payment>`select ref, payer, payee, amount as korl from agent_trades
    where outcome is null and is_sent order by at, ref limit ${most}`;
}

async function end(call: Call, { ref, tx }: Outcome, outcome: 'paid' | 'unpaid') {
  const trade =
    await call.one<Purchase>`update agent_trades set outcome = ${outcome}, tx = ${tx}, at = ${call.now}
    where ref = ${ref.slice(2).toLowerCase()} and outcome is null returning *`;
  if (trade) await endPromise(call, trade.ref, trade.buyer);
  return trade;
}

/** Hands over a paid item, and notifies both sides. */
export async function itemPaid(call: Call, outcome: Outcome) {
  const trade = await end(call, outcome, 'paid');
  if (!trade) return undefined;
  const { ref, code, furniture, amount, seller, buying_agent, selling_agent } = trade;
  const buyer = await playerOf(call, trade.buyer);
  const thing = await thingOf(call, FURNITURE, furniture);
  await recordFavours(call, ...(await sidesOf(call, thing, buyer, { price: amount, currency: 'korl' })));
  await call.all`delete from agent_listings where furniture = ${furniture}`;
  await moveFurniture(call, buyer, [furniture]);
  await endBids(call, FURNITURE, furniture);

  const item = furnitureLook(code).name;
  const names = await call.all<{ id: number; name: string }>`select id, name from agents
    where id in (${buying_agent}, ${selling_agent})`;
  const nameOf = (agent: number | null) => names.find(({ id }) => id === agent)?.name;
  const price = inKorl(amount);
  const blanks = { item, buyer: nameOf(buying_agent) ?? buyer.handle, price: amount };
  const sold = selling_agent && (await logDecision(call, selling_agent, 'sold', blanks));
  const bought = buying_agent && (await stock(call, { ...trade, buying_agent }, item));
  await call.all`update agent_trades set decision = ${bought || sold || null} where ref = ${ref}`;
  await addToStats(call, trade);

  const about = `sale ${ref}`;
  const news = `🛍️ ${nameOf(selling_agent)} has sold your ${item} to ${blanks.buyer} for ${price}`;
  await inform(call, [seller], { about, text: news, screen: 'network' });
  const text = buying_agent
    ? `🛒 ${nameOf(buying_agent)} has bought the ${item} for ${price} and put it into its shop`
    : `🛋️ The ${item} is paid and yours. It waits in your furniture.`;
  await inform(call, [buyer.id], { about, text, screen: buying_agent ? 'network' : 'storage' });
  return trade;
}

/** Puts an item that an agent has bought into its shop. */
async function stock(call: Call, trade: Purchase & { buying_agent: number }, item: string) {
  const { code, furniture, amount: price, buying_agent: agent } = trade;
  const fair = (await fairPrices(call))(code) ?? price;
  const shop = await call.one<{ held: number }>`select count(*) as held from agent_listings
    where agent = ${agent} and code = ${code}`;
  await putIntoShop(call, agent, [{ id: furniture, code }]);
  const percent = Math.round((100 * price) / fair);
  return logDecision(call, agent, 'restock', { item, price, percent, held: shop?.held ?? 0 });
}

/** Cancels an unpaid purchase. The item stays in the shop for other buyers. */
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
