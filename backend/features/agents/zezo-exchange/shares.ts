/** Shares that are traded for $KORL: their owners, and the city's prices. */
import { mostShares } from '../../../../records/money/companies.ts';
import { buyingPrice, sellingPrice } from '../../../city/economy/markets/zezo-exchange.ts';
import { sharesNow } from '../../../city/markets/companies.ts';
import { companies } from '../../../content/town/companies.ts';
import { firstPrices } from '../../../content/zezo-exchange/listings.ts';
import type { Reading } from '../../../define.ts';

/** The city's offer for one company. */
export interface Counter {
  code: string;
  /** The city's prices to sell a new share and to buy one back. */
  asks: number;
  gives: number;
  /** All shares, and those that the city still has. */
  shares: number;
  left: number;
}

export async function countersOf(call: Reading): Promise<Counter[]> {
  const total = await sharesNow(call);
  const counts = await issuedShares(call);
  const latestPrices = await call.all<{
    company: string;
    korl: number;
  }>`select distinct on (company) company, korl
    from company_days where korl is not null order by company, day desc`;
  return companies.map(({ code }) => {
    const first = firstPrices[code] ?? 0;
    const owned = counts.get(code) ?? 0;
    const shares = Math.max(total, owned);
    const asks = latestPrices.find(({ company }) => company === code)?.korl ?? sellingPrice(first, 0);
    return { code, asks, gives: buyingPrice(first), shares, left: shares - owned };
  });
}

export async function counterOf(call: Reading, company: string) {
  const counter = (await countersOf(call)).find(({ code }) => code === company);
  if (!counter) throw new Error(`The city has no company ${company}`);
  return counter;
}

/** Shares that players own or are buying from the city. Those sold back count until the city has paid. */
export async function issuedShares({ all }: Reading) {
  const rows = await all<{ company: string; count: number }>`select company, sum(count) as count from (
      select company, traded as count from company_sums
      union all
      select company, sum(qty) from share_trades where outcome is null and seller is null group by company
    ) owned group by company`;
  return new Map(rows.map(({ company, count }) => [company, count]));
}

/** What a player, or one of their agents, has of a company, with pending changes. */
export interface Stake {
  company: string;
  owned: number;
  /** In open orders of the player and of the agent. */
  offered: number;
  agent_offers: number;
  wanted: number;
  agent_wants: number;
  /** Matched, but not paid yet. */
  leaving: number;
  coming: number;
  /** Shares that the player and their other agents have or want. */
  elsewhere: number;
}

/** The holder of shares: a player, or one of their agents in the Network. */
export interface Hand {
  player: string;
  agent: number | null;
}

/** Rows for a query about many holders, numbered by their place in the list. */
export function asRows(hands: Hand[]) {
  return JSON.stringify(hands.map(({ player, agent }, place) => ({ place, player, agent })));
}

export async function stakesOf(call: Reading, player: string): Promise<Stake[]> {
  const [stakes = []] = await stakesIn(call, [{ player, agent: null }]);
  return stakes;
}

/** The stakes in every company, for each holder. */
export async function stakesIn({ all }: Reading, hands: Hand[]): Promise<Stake[][]> {
  const rows = await all<Stake & { place: number }>`select place, company,
      coalesce(sum(n) filter (where is_here and kind = 'owned'), 0) as owned,
      coalesce(sum(n) filter (where is_here and kind = 'sell'), 0) as offered,
      coalesce(sum(n) filter (where is_here and kind = 'agent sell'), 0) as agent_offers,
      coalesce(sum(n) filter (where is_here and kind = 'buy'), 0) as wanted,
      coalesce(sum(n) filter (where is_here and kind = 'agent buy'), 0) as agent_wants,
      coalesce(sum(n) filter (where is_here and kind = 'leaving'), 0) as leaving,
      coalesce(sum(n) filter (where is_here and kind = 'coming'), 0) as coming,
      coalesce(sum(n) filter (where not is_here and kind in ('owned', 'coming', 'agent buy', 'buy')), 0) as elsewhere
    from json_to_recordset(${asRows(hands)}) as hands (place int, player text, agent int) cross join lateral (
      select company, kind, n, hand is not distinct from hands.agent as is_here from (
        select company, 'owned' as kind, traded as n, null::int as hand from company_shares
        where company_shares.player = hands.player
        union all
        select company, 'owned', -count, null from agent_shares join agents on agents.id = agent_shares.agent
        where owner = hands.player
        union all
        select company, 'owned', count, agent_shares.agent from agent_shares join agents on agents.id = agent_shares.agent
        where owner = hands.player
        union all
        select company, case when by_agent then 'agent ' else '' end || side, remaining, share_orders.agent
        from share_orders where share_orders.player = hands.player and remaining > 0
        union all
        select trades.company, 'leaving', trades.qty, share_orders.agent
        from share_trades trades join share_orders on share_orders.id = ask
        where seller = hands.player and outcome is null
        union all
        select trades.company, 'coming', trades.qty, share_orders.agent
        from share_trades trades join share_orders on share_orders.id = bid
        where buyer = hands.player and outcome is null
      ) everything
    ) parts group by place, company`;
  const empty = {
    ...{ owned: 0, offered: 0, agent_offers: 0, wanted: 0, agent_wants: 0 },
    ...{ leaving: 0, coming: 0, elsewhere: 0 },
  };
  return hands.map((_, place) =>
    companies.map(
      ({ code: company }) =>
        rows.find((each) => each.place === place && each.company === company) ?? { company, ...empty },
    ),
  );
}

/** How many more shares the player can own. Sold ones count until they are paid. */
export function roomFor({ owned, coming, elsewhere }: Stake, { shares }: Counter) {
  return Math.floor(mostShares(shares)) - owned - coming - elsewhere;
}
