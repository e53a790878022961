import { expect, test } from 'vitest';
import { landPrice } from './land-price.ts';

test.each([0.85, 0.5, 0.25, 0.15])(
  'no plot costs much more than the one before, with %f of the land free',
  (free) => {
    const prices = Array.from({ length: 30 }, (_, plotsOwned) => landPrice(7_500, { plotsOwned, free }));
    for (const [index, price] of prices.entries()) {
      const before = prices[index - 1] ?? price;
      expect(price).toBeGreaterThanOrEqual(before);
      expect(price / before).toBeLessThan(1.6);
    }
  },
);
