import { expect, test } from 'vitest';
import { goods, recipes } from '../../../content/agents/work.ts';
import { cityPays, maxCostOf, nextPrices, type Prices } from './goods.ts';

const usual = Object.fromEntries(Object.entries(goods).map(([code, good]) => [code, good.usual])) as Prices;

test.each(['baker', 'chef'] as const)('a %s with many hands keeps making a profit', (job) => {
  const [recipe] = recipes[job] ?? [];
  if (!recipe) throw new Error('It makes nothing');
  let prices = usual;
  for (let hour = 0; hour < 7 * 24; hour++) {
    prices = nextPrices(prices, { farmer: 2, fisher: 2, [job]: 40 });
    expect(cityPays(job, prices[recipe.makes], 0.9)).toBeGreaterThan(maxCostOf(recipe, prices));
  }
});
