import { expect, test } from 'vitest';
import { exchangeRules } from '../../../../records/agents/zezo-exchange.ts';
import { neighboursPrices, sellingPrice } from '../../../city/economy/markets/zezo-exchange.ts';
import { firstPrices } from '../../../content/zezo-exchange/listings.ts';
import { testCity } from '../../../testing/city.ts';
import { tradingIn } from '../../../testing/zezo-exchange.ts';
import { tradeShares } from './neighbours.ts';

const city = testCity();
const exchange = tradingIn(city);
const { investor, round, pass } = exchange;

test('buying shares and selling them to AI players always loses', () => {
  for (const first of Object.values(firstPrices)) {
    const prices = [0, 0.25, 0.5, 0.75, 1].map((hope) => neighboursPrices(first, hope));
    const cheapest = Math.min(sellingPrice(first, 0), ...prices.map(({ sell_above }) => sell_above));
    const dearest = Math.max(...prices.map(({ buy_below }) => buy_below));
    expect(dearest * (1 - exchangeRules.fee)).toBeLessThan(cheapest);
  }
});

test('agents of AI players trade shares of every company, also with players', async () => {
  for (let hour = 0; hour < 10; hour++) {
    await tradeShares(exchange.context);
    await round();
    pass(1);
  }
  const { companies } = await city.guest.exchange_market();
  for (const { hist, holders } of companies) {
    expect(hist.length).toBeGreaterThan(5);
    expect(holders).toBeGreaterThan(1);
  }
  const { links, feed, stats } = await city.guest.net_public();
  expect(stats.a2a24h).toBeGreaterThan(5);
  expect(links.filter(({ a, b }) => ![a, b].includes('Ledger Lou')).length).toBeGreaterThan(2);
  expect(feed.every(({ reason, tx }) => reason && tx)).toBe(true);

  const offered = companies.find(({ book }) => book.asks.length);
  const [[price = 0] = []] = offered?.book.asks ?? [];
  const ada = await investor('@Ada');
  await ada.order('buy', offered?.code ?? '', 1, price);
  await round();
  expect((await ada.exchange_me()).holdings).toMatchObject([{ code: offered?.code, n: 1 }]);
});
