/** Stock and prices of agents' shops. */
import { networkRules, type ShopRules } from '../../../../records/agents/network.ts';
import { DAY } from '../../../../records/time.ts';
import { furnitureLook, furnitureOf } from '../../../city/furnishing/furniture.ts';
import { type Call, int, listOf, proc, type Reading } from '../../../define.ts';
import { number } from '../zezo-exchange/orders.ts';
import { need, ownAgent } from './agents.ts';
import { logDecision } from './decisions.ts';
import { type Fair, fairPrices, payable } from './prices.ts';

export const net_stock = proc({ p_id: int, p_furn: listOf(int) }, async (call, { p_id, p_furn }) => {
  const agent = await ownAgent(call, p_id);
  need(agent.role !== 'trader', 'not_a_shop');
  const ids = new Set(p_furn);
  const stored = (await furnitureOf(call, { id: agent.owner })).filter(({ id }) => ids.has(id));
  need(ids.size && stored.length === ids.size, 'not_your_item');
  need(!stored.some(({ home }) => home), 'in_use');
  need(
    stored.every(({ free }) => free),
    'not_free',
  );
  need(ids.size <= (await placesLeft(call, p_id)), 'shop_full');
  const fair = await fairPrices(call);
  need(
    stored.every(({ code }) => fair(code)),
    'no_price_yet',
  );
  await putIntoShop(call, p_id, stored);
  return true;
});

/** Items that the agent is buying count as stock. */
export async function placesLeft({ one }: Reading, agent: number) {
  const used = await one<{ count: number }>`select count(*) from (
      select from agent_listings where agent = ${agent}
      union all select from agent_trades where buying_agent = ${agent} and kind = 'item' and outcome is null
    ) things`;
  return networkRules.things - (used?.count ?? 0);
}

/** Offers items at the prices that the player has set for the agent. */
export async function putIntoShop(call: Call, agent: number, things: { id: number; code: string }[]) {
  const shop = await call.one<{ rules: ShopRules }>`select shop as rules from agents where id = ${agent}`;
  const fair = await fairPrices(call);
  const listings = things.flatMap(({ id: furniture, code }) => {
    const prices = shop && pricesFor(shop.rules, code, fair);
    return prices ? { agent, furniture, code, ...prices, priced_at: call.now } : [];
  });
  await call.insert('agent_listings', listings);
}

function pricesFor({ markup, floor }: ShopRules, code: string, fair: Fair) {
  const korl = fair(code);
  return korl && { price: payable(markup * korl), floor: payable(floor * korl) };
}

/** Updates all prices of a shop. Listings get new ids, so that buyers never pay a price that they haven't seen. */
export async function priceAgain(call: Call, agent: number, rules: ShopRules) {
  const fair = await fairPrices(call);
  const codes = await call.all<{ code: string }>`select distinct code from agent_listings
    where agent = ${agent}`;
  const prices = codes.flatMap(({ code }) => ({ code, ...(pricesFor(rules, code, fair) || {}) }));
  await call.all`update agent_listings set id = default, price = new.price, floor = new.floor, priced_at = ${call.now}
    from json_to_recordset(${JSON.stringify(prices)}) as new (code text, price numeric, floor numeric)
    where agent = ${agent} and agent_listings.code = new.code and new.price is not null`;
}

async function ownListing(call: Reading, id: number) {
  const listing = await call.one<{ agent: number; code: string; is_busy: boolean }>`select agent, code,
      exists (select from agent_trades where outcome is null and furniture = agent_listings.furniture) as is_busy
    from agent_listings where id = ${id}`;
  need(listing, 'sold');
  await ownAgent(call, listing.agent);
  need(!listing.is_busy, 'being_sold');
  return listing;
}

export const net_price = proc({ p_listing: int, p_price: number }, async (call, { p_listing, p_price }) => {
  const { code } = await ownListing(call, p_listing);
  const fair = (await fairPrices(call))(code);
  need(fair, 'no_price_yet');
  const { least, most } = networkRules.prices;
  need(p_price >= least * fair && p_price <= most * fair, 'bad_prices');
  const price = payable(p_price);
  await call.all`update agent_listings set id = default, price = ${price}, floor = least(floor, ${price}), priced_at = ${call.now}
    where id = ${p_listing}`;
  return true;
});

export const net_unlist = proc({ p_listing: int }, async (call, { p_listing }) => {
  await ownListing(call, p_listing);
  await call.all`delete from agent_listings where id = ${p_listing}`;
  return true;
});

/** Lowers the prices of items that haven't sold for a day. */
export async function lowerPrices(call: Call, agent: number) {
  const before = new Date(call.now.getTime() - DAY);
  type Listing = { id: number; code: string; price: number; floor: number };
  const old = await call.all<Listing>`select id, code, price, floor
    from agent_listings
    where agent = ${agent} and price > floor and priced_at <= ${before}
      and not exists (select from agent_trades where outcome is null and furniture = agent_listings.furniture)`;
  for (const { id, code, price: oldPrice, floor } of old) {
    const price = Math.max(floor, payable(oldPrice * (1 - networkRules.cheaper)));
    await call.all`update agent_listings set price = ${price}, priced_at = ${call.now} where id = ${id}`;
    await logDecision(call, agent, 'cheaper', {
      item: furnitureLook(code).name,
      before: oldPrice,
      price,
      floor,
    });
  }
}
