import { takeSharesBack } from '../../city/markets/companies.ts';
import { withdrawSavings } from '../../city/savings.ts';
import { holdingsOf, sellOfAgent } from '../../city/stock-exchange/agents-stocks.ts';
import { partFor, sellAt } from '../../city/stock-exchange/orders.ts';
import type { Call, Player } from '../../define.ts';

/** Sells a debtor's savings, stocks and shares until the debt is paid. */
export async function sellSavingsAndStocks(call: Call, debtor: Player) {
  const balance = async () =>
    (await call.one<{ balance: number }>`select balance from players where id = ${debtor.id}`)?.balance ?? 0;
  await withdrawSavings(call, debtor.id, -debtor.balance);
  const stocks = await call.all<{ symbol: string; price: number }>`
    select symbol, price_at(symbol, ${call.now})::float8 as price from stock_positions where player = ${debtor.id}`;
  for (const { symbol, price } of stocks) {
    if ((await balance()) >= 0) break;
    await sellAt(call, debtor, symbol, await partFor(call, debtor, symbol, 1), price);
  }

  for (const holding of await holdingsOf(call, debtor.id)) {
    if ((await balance()) >= 0) break;
    await sellOfAgent(call, debtor, holding, { price: holding.price, isWanted: true });
  }

  const shares = await call.all<{ company: string; count: number }>`select company, count from company_shares
    where player = ${debtor.id} and count > 0`;
  for (const { company, count } of shares) {
    if ((await balance()) >= 0) break;
    await takeSharesBack(call, debtor.id, company, count);
  }
  return balance();
}
