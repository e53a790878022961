import { expect, test } from 'vitest';
import type { LocalChain } from '../chain/local/local-chain.ts';
import type { Store } from '../store.ts';
import { testCity } from '../testing/city.ts';
import { openRelay } from './relay.ts';

const city = testCity();

test('unpaid orders are deleted after an hour, and limited per address', async () => {
  const store = { atomic: city.atomic, reading: city.atomic } as unknown as Store;
  const relay = openRelay(store, { city: '0x01' } as unknown as LocalChain, { againstAvax: async () => '' });
  const order = (from: string) => relay.order(from, '0x02', 1n, { to: '0x03', data: '0x', value: '1' });
  const orders = () => city.atomic((call) => call.all`select payer from relay_orders`);
  for (let count = 0; count < 300; count++) await order('one');
  await expect(order('one')).rejects.toThrow('rate limit');
  await order('another');
  expect(await orders()).toHaveLength(301);
  city.wait(2);
  await order('another');
  expect(await orders()).toHaveLength(1);
});
