import type { NetListing, NetPublic, NetPublicAgent, NetTrade } from '../../../../records/agents/network.ts';
import { CITY_ACCOUNT } from '../../../../records/city.ts';
import { DAY, MINUTE } from '../../../../records/time.ts';
import { furnitureLook } from '../../../city/furnishing/furniture.ts';
import { optional, type Reading, reads, text } from '../../../define.ts';
import { fairPrices } from './prices.ts';

const LIMITS = { agents: 300, linked: 2000, links: 300, feed: 40, things: 400 };

export const net_public = reads({}, async (call): Promise<NetPublic> => {
  // Rounded to a minute, so that the query can be cached.
  const now = Math.floor(call.now.getTime() / MINUTE) * MINUTE;
  const stats = await call.one<NetPublic['stats']>`select
      (select count(*) from agents where role is not null) as agents,
      (select count(*) from agents where status = 'live' and id in (select agent from trading_wallets())) as live,
      (select count(*) from agent_listings) as items,
      count(*) as trades24h, count(*) filter (where buying_agent is not null and selling_agent is not null) as a2a24h,
      coalesce(sum(amount), 0) as volume24h
    from agent_trades where outcome = 'paid' and at > ${new Date(now - DAY)}`;
  const links = await call.all<NetPublic['links'][number]>`select one.key as a, other.key as b, n from (
      select least(buying_agent, selling_agent) as a, greatest(buying_agent, selling_agent) as b, count(*) as n
      from (
        select * from agent_trades where outcome = 'paid' and buying_agent is not null and selling_agent is not null
        order by at desc limit ${LIMITS.linked}
      ) latest group by 1, 2 order by n desc limit ${LIMITS.links}
    ) pairs join agents one on one.id = a join agents other on other.id = b order by n desc, a, b`;
  const empty = { agents: 0, live: 0, trades24h: 0, a2a24h: 0, volume24h: 0, items: 0 };
  return { stats: stats ?? empty, agents: await agentsIn(call), links, feed: await feedIn(call) };
});

function agentsIn({ all }: Reading) {
  return all<NetPublicAgent>`select key, agents.name, role, emoji, color,
      case when status = 'live' and own.address is null then 'paused' else status end as status,
      nullif(handle, ${CITY_ACCOUNT}) as owner, rep, trades, volume, own.address as wallet,
      case when shop.agent is not null
        then json_build_object('x', shop.x, 'y', shop.y, 'name', shop.name) end as shop
    from (
      select * from agents where role is not null order by status = 'live' desc, rep desc, id limit ${LIMITS.agents}
    ) agents join players on players.id = agents.owner
      left join lateral (select * from trading_wallets() where agent = agents.id limit 1) own on true
      left join lateral (select * from open_shops() where agent = agents.id limit 1) shop on true
    order by status = 'live' and own.address is not null desc, rep desc, agents.id`;
}

async function feedIn({ all }: Reading): Promise<NetTrade[]> {
  const trades = await all<
    Omit<NetTrade, 'thing'>
  >`select buying_agent is not null and selling_agent is not null as a2a,
      coalesce(buying.name, buyers.handle) as buyer, coalesce(selling.name, sellers.handle) as seller,
      kind as t, qty, code, amount, coalesce(text, '') as reason, coalesce(hash, '') as hash,
      floor(extract(epoch from trades.at)) as at, tx
    from agent_trades trades join players buyers on buyers.id = buyer join players sellers on sellers.id = seller
      left join agents buying on buying.id = buying_agent left join agents selling on selling.id = selling_agent
      left join agent_decisions on agent_decisions.id = decision
    where outcome = 'paid' order by trades.at desc, ref limit ${LIMITS.feed}`;
  return trades.map((trade) => {
    const { t, qty, code } = trade;
    return { ...trade, thing: t === 'share' ? `${qty} ${code}` : furnitureLook(code).name };
  });
}

/** Items in the shops of all agents or of one, cheapest first. */
export const net_shop_list = reads({ p_agent: optional(text) }, async (call, { p_agent }) => {
  type Row = Omit<NetListing, 'name' | 'fair'>;
  const listings = await call.all<Row>`select agent_listings.id, code, emoji, shop.name as shop,
      key as agent, agents.name as agent_name, price,
      exists (select from agent_trades where outcome is null and furniture = agent_listings.furniture) as busy
    from agent_listings join agents on agents.id = agent
      cross join lateral (select name from open_shops() where agent = agents.id limit 1) shop
    where ${p_agent}::text is null or key = ${p_agent}
    order by priced_at desc, agent_listings.id limit ${LIMITS.things}`;
  const fair = await fairPrices(call);
  const sorted = listings.sort((one, other) => one.price - other.price || one.id - other.id);
  return sorted.map(
    (listing): NetListing => ({
      ...listing,
      name: furnitureLook(listing.code).name,
      fair: fair(listing.code),
    }),
  );
});
