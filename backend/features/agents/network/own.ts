import type { NetAgent, NetMe, NetPurchase } from '../../../../records/agents/network.ts';
import { furnitureOf } from '../../../city/furnishing/furniture.ts';
import { type Reading, reads } from '../../../define.ts';
import { walletOf } from '../../markets/deeds/deeds.ts';
import { type Fair, fairPrices } from './prices.ts';
import { placesOf } from './running.ts';
import { saltOf } from './wallets.ts';

const MAX_ENTRIES = 20;

export const net_me = reads({}, async (call): Promise<NetMe> => {
  const { id } = await call.me();
  const fair = await fairPrices(call);
  const plots = await placesOf(call, id);
  const stored = await furnitureOf(call, { id });
  return {
    wallet: (await walletOf(call)).wallet,
    agents: await agentsOf(call, id, fair),
    plots: plots.map(({ x, y, item }) => [x, y, item]),
    items: stored.flatMap(({ id, code, name, free }) => (free ? { id, code, name, fair: fair(code) } : [])),
    buys: await purchasesOf(call, id),
  };
});

type Row = Omit<NetAgent, 'salt' | 'wallet_note'>;

async function agentsOf({ all }: Reading, player: string, fair: Fair): Promise<NetAgent[]> {
  const rows = await all<Row>`select agents.id, key, name, role, emoji, color, status, rep,
      coalesce(own.address, expected_wallet) as wallet, own.address is not null as wallet_ok,
      (select coalesce(json_agg(json_build_object('wallet', made.address, 'owner', made.owner) order by made.address), '[]')
        from agent_wallets made where made.agent = agents.id and made.address is distinct from own.address
          and (made.address = expected_wallet or made.address = any(older_wallets))) as older,
      exists (select from agent_jobs where agent = agents.id) as works,
      case when own.address is not null then json_build_object(
        'per_trade', per_trade, 'per_day', per_day, 'until', floor(extract(epoch from until))) end as limits,
      json_build_object('rules', rules, 'budget', budget, 'spent', spent) as trading, shop as cfg,
      (select coalesce(json_object_agg(company, count), '{}') from agent_shares where agent = agents.id and count > 0) as holdings,
      shop_x, shop_y, shop_name,
      (select coalesce(json_agg(json_build_object('id', agent_listings.id, 'code', code, 'price', price, 'floor', floor,
          'busy', exists (select from agent_trades where outcome is null and furniture = agent_listings.furniture)) order by code, price), '[]')
        from agent_listings where agent = agents.id) as listings,
      (select coalesce(json_agg(json_build_object('at', floor(extract(epoch from at)), 'text', text, 'hash', hash) order by id desc), '[]')
        from (select * from agent_decisions where agent = agents.id order by id desc limit ${MAX_ENTRIES}) latest) as log
    from agents left join trading_wallets() own on own.agent = agents.id
    where agents.owner = ${player} and role is not null order by agents.id`;
  return rows.map((agent) => ({
    ...agent,
    salt: saltOf(agent),
    wallet_note: noteFor(agent),
    listings: agent.listings.map((listing) => ({ ...listing, fair: fair(listing.code) })),
  }));
}

function noteFor({ wallet, wallet_ok, older }: Pick<Row, 'wallet' | 'wallet_ok' | 'older'>) {
  if (!wallet || wallet_ok) return null;
  return older.some((one) => one.wallet === wallet)
    ? 'belongs to the wallet that you had linked before'
    : 'not onchain yet';
}

function purchasesOf({ all }: Reading, player: string) {
  return all<NetPurchase>`select listing, code, amount,
      case outcome when 'paid' then 'yours' when 'unpaid' then 'not paid' else 'on its way' end as status, error
    from agent_trades where buyer = ${player} and buying_agent is null and kind = 'item'
    order by at desc, ref limit ${MAX_ENTRIES}`;
}
