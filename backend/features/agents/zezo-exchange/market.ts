import type { ExchangeCompany, ExchangeMarket } from '../../../../records/agents/zezo-exchange.ts';
import { DAY, WEEK } from '../../../../records/time.ts';
import { companies } from '../../../content/town/companies.ts';
import { type Reading, reads } from '../../../define.ts';
import { countersOf } from './shares.ts';

/** Prices on each side of the order book, best first. */
const MAX_PRICES = 8;
/** The approximate number of points in the price chart. */
const CHART_POINTS = 80;

type Figures = Pick<ExchangeCompany, 'last' | 'prev' | 'holders' | 'vol24h' | 'trades24h' | 'hist' | 'book'>;

export const exchange_market = reads({}, async (call, _, settings): Promise<ExchangeMarket> => {
  const counters = await countersOf(call);
  const figures = await figuresOf(call);
  const listed = companies.flatMap(({ code, name, icon, about }) => {
    const stats = figures.get(code);
    const counter = counters.find((each) => each.code === code);
    if (!stats || !counter) return [];
    const { asks, gives, shares, left } = counter;
    const { book } = stats;
    const offers = [...book.asks.map(([price]) => price), ...(left > 0 ? [asks] : [])];
    return {
      code,
      name,
      icon,
      about,
      ...stats,
      bid: Math.max(gives, book.bids[0]?.[0] ?? 0),
      ask: offers.length ? Math.min(...offers) : null,
      shares,
      zezo_price: asks,
      float: left,
      zezo_bid: gives,
    };
  });
  return { companies: listed, contract: settings.agentExchange };
});

async function figuresOf(call: Reading) {
  const today = new Date(call.now.getTime() - DAY);
  const week = new Date(call.now.getTime() - WEEK);
  const codes = companies.map(({ code }) => code);
  const rows = await call.all<Figures & { code: string }>`select code,
      (select price from share_trades where company = code and outcome = 'paid' order by over_at desc limit 1) as last,
      (select price from share_trades where company = code and outcome = 'paid' and over_at < ${today}
        order by over_at desc limit 1) as prev,
      coalesce((select traders from company_sums where company = code), 0) as holders,
      (select coalesce(sum(price * qty), 0) from share_trades
        where company = code and outcome = 'paid' and over_at >= ${today}) as vol24h,
      (select count(*) from share_trades where company = code and outcome = 'paid' and over_at >= ${today}) as trades24h,
      (select coalesce(json_agg(json_build_array(at, price) order by at), '[]') from (
        select floor(extract(epoch from over_at)) as at, price,
          row_number() over (order by over_at desc) - 1 as back, count(*) over () / ${CHART_POINTS} as many
        from share_trades where company = code and outcome = 'paid' and over_at >= ${week}
      ) week where back % greatest(many, 1) = 0) as hist,
      json_build_object(
        'bids', (select coalesce(json_agg(json_build_array(price, qty) order by price desc), '[]') from (
          select price, sum(remaining) as qty from share_orders
          where company = code and side = 'buy' and remaining > 0 and can_pay
          group by price order by price desc limit ${MAX_PRICES}
        ) bids),
        'asks', (select coalesce(json_agg(json_build_array(price, qty) order by price), '[]') from (
          select price, sum(remaining) as qty from share_orders
          where company = code and side = 'sell' and remaining > 0
          group by price order by price limit ${MAX_PRICES}
        ) asks)
      ) as book
    from unnest(${codes}::text[]) code`;
  return new Map(rows.map(({ code, ...figures }) => [code, figures]));
}
