/** Suggests rules for the trading agent, based on the city's prices. */
import { exchangeRules, type TradingRule } from '../../../../records/agents/zezo-exchange.ts';
import { mostShares } from '../../../../records/money/companies.ts';
import type { Note } from '../../../city/agents/letter.ts';
import { buyingPrice } from '../../../city/economy/markets/zezo-exchange.ts';
import { companies } from '../../../content/town/companies.ts';
import { firstPrices } from '../../../content/zezo-exchange/listings.ts';
import type { Reading } from '../../../define.ts';
import { inHundredths } from '../zezo-exchange/orders.ts';
import { countersOf } from '../zezo-exchange/shares.ts';
import { amountIn, type Case } from './case.ts';

/** Buy and sell limits as multiples of a company's first price. Each pair leaves a profit after the selling fee. */
const tempers = new Map([
  ['Careful', { buy: 1, sell: 1.08, companies: 5 }],
  ['Steady', { buy: 1.03, sell: 1.15, companies: 4 }],
  ['Bold', { buy: 1.06, sell: 1.25, companies: 3 }],
]);
/** Above this multiple of the first price, business is good. */
const GOOD_BUSINESS_FACTOR = 1.1;

export async function shareRules({ call, input }: Pick<Case, 'input'> & { call: Reading }) {
  const budget = amountIn(input.budget) ?? 0;
  const temper = tempers.get(input.temper ?? '') ?? { buy: 1, sell: 1.08, companies: 5 };
  const counters = (await countersOf(call)).map((counter) => ({
    ...counter,
    first: firstPrices[counter.code] ?? counter.asks,
  }));
  const cheapest = counters
    .sort((one, other) => one.asks / one.first - other.asks / other.first)
    .slice(0, Math.min(temper.companies, exchangeRules.rules));
  const each = budget / cheapest.length;
  const rules: TradingRule[] = [];
  const notes: Note[] = [];
  for (const { code, first, asks, shares } of cheapest) {
    const [buy_below, sell_above] = [inHundredths(temper.buy * first), inHundredths(temper.sell * first)];
    const most = Math.min(exchangeRules.shares, Math.floor(mostShares(shares)));
    const max_shares = Math.min(most, Math.floor(each / buy_below));
    if (!max_shares) continue;
    rules.push({ code, buy_below, sell_above, max_shares });
    const company = companies.find((each) => each.code === code)?.name ?? code;
    const isLively = asks >= GOOD_BUSINESS_FACTOR * first;
    const reason = isLively ? 'Business is good there.' : 'Business is quiet there.';
    const about = isLively ? 'shareUp' : 'shareDown';
    notes.push({ about, company, ask: asks, reason, buy: buy_below, sell: sell_above });
  }
  if (!rules.length) return { notes: [{ about: 'smallBudget', budget }] };
  const floor = `${Math.floor(100 * buyingPrice(1) * (1 - exchangeRules.fee))} % of their first price`;
  return { rules, notes: [...notes, { about: 'shares', budget, floor }] };
}
