import type { ToSell } from '../../../records/land/to-sell.ts';
import { ISLAND } from '../../../records/plots.ts';
import { landRefund } from '../../city/economy/land.ts';
import { coinsFor } from '../../city/economy/markets/stocks.ts';
import { refundNow } from '../../city/markets/companies.ts';
import { savingsOf } from '../../city/savings.ts';
import { holdingsOf } from '../../city/stock-exchange/agents-stocks.ts';
import { reads } from '../../define.ts';

/** What a player in debt can sell, except for buildings, which the page knows. */
export const empire_to_sell = reads({}, async (call): Promise<ToSell> => {
  const me = await call.me();
  const stocks = await call.all<{ qty: number; price: number }>`
    select qty, price_at(symbol, ${call.now})::float8 as price from stock_positions where player = ${me.id}`;
  const owned = await call.all<{ company: string; count: number }>`select company, count from company_shares
    where player = ${me.id} and count > 0`;
  const land = await call.all<{ x: number; y: number; paid: number }>`select x, y, paid from plots
    where owner = ${me.id} and item is null and x < ${ISLAND} and deed is null`;
  const agents = await holdingsOf(call, me.id);
  let shares = 0;
  for (const { company, count } of owned) shares += await refundNow(call, company, count);
  return {
    savings: (await savingsOf(call, me.id)).amount,
    stocks: stocks.reduce((sum, { qty, price }) => sum + coinsFor(qty, price), 0),
    agents: agents.reduce((sum, { qty, price }) => sum + coinsFor(qty, price), 0),
    shares,
    land: land.map((plot) => ({ ...plot, back: landRefund(plot.paid) })),
  };
});
