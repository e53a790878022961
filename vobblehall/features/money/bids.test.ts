import { expect, test, vi } from 'vitest';
import { openCity } from '../../map/sync/city-for-tests.ts';

test.each([
  ['players who can pay both ways choose', {}, true, 'chosen'],
  ['an owner without a wallet takes coins', { korl: 'seller_no_wallet' }, true, 'coins'],
  ['players without a wallet bid in coins', {}, false, 'coins'],
  ['players without coins bid in $KORL', { coins: 'no_coins' }, true, 'korl'],
  ['a lost answer still allows both', { coins: 'lost' }, true, 'chosen'],
])('%s', async (_, refusals: Record<string, string>, hasWallet, currency) => {
  vi.doMock('../../shared/ask.ts', () => ({ askChoice: async () => 'chosen' }));
  const prices = ({ p_currency }: { p_currency: string }) => {
    const error = refusals[p_currency];
    if (error === 'lost') throw new TypeError('Failed to fetch');
    return error ? new Error(JSON.stringify({ error })) : { least: 1, most: 9 };
  };
  await openCity({ player: '@anna', answers: { empire_offer_prices: prices } });
  vi.stubGlobal('ethereum', hasWallet ? {} : undefined);
  const { askCurrency } = await import('./bids.ts');
  expect(await askCurrency('furn', 1, { title: 'Buy it?' })).toBe(currency);
});
