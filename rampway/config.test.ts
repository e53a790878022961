/*
 * Checks how `config.ts` merges the JSON setting `launchSite` into its default contracts: known
 * fields are replaced, and the unknown name inside `v2` is dropped.
 */
import { expect, test, vi } from 'vitest';

test('the launch site’s contracts come from the settings, and each field is there without them', async () => {
  const said = {
    promo: '0xa',
    hidden: ['0xb'],
    v2: { router: '0xc', unknown: 1 },
    chains: { bsc: { block: 5 } },
  };
  vi.stubGlobal('window', {});
  vi.stubGlobal('SETTINGS', { ...SETTINGS, korlToken: '0xd', launchSite: JSON.stringify(said) });
  // Imported only after the stubs, because the module reads `SETTINGS` and writes to `window` as
  // soon as it loads.
  const { launchSite } = await import('./config.ts');
  expect(launchSite).toMatchObject({
    promo: '0xa',
    hidden: ['0xb'],
    korlNew: '0xd',
    swap: '',
    bridgeFeeBps: 50,
  });
  expect(launchSite.v2).toEqual({
    factory: '',
    router: '0xc',
    orders: '',
    orders3: '',
    rewards: '',
    treasury: '',
  });
  expect(launchSite.chains.bsc).toMatchObject({ chainId: 56, block: 5, v7: { hook: '' } });
  expect(window.RAMPWAY_CONFIG).toBe(launchSite);
});
