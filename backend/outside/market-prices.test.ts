import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, expect, test } from 'vitest';
import { coinPrices } from '../city/coin-prices.ts';
import { testCity } from '../testing/city.ts';
import { marketPrices } from './market-prices.ts';

/** Stands in for GeckoTerminal: the price of $KORL, with AVAX at $20. */
let korl = 0.0005;
const gecko = createServer((_, answer) => {
  const attributes = {
    base_token_price_usd: String(korl),
    base_token_price_native_currency: String(korl / 20),
    quote_token_price_usd: '20',
  };
  const relationships = { base_token: { data: { id: 'avax_0x2' } } };
  answer.end(JSON.stringify({ data: { attributes, relationships } }));
});
await new Promise<void>((ready) => gecko.listen(0, ready));
afterAll(() => gecko.close());
const geckoTerminal = `http://localhost:${(gecko.address() as AddressInfo).port}`;
const city = testCity();

test("a price that rises for minutes doesn't count, but lasting rises and all drops do", async () => {
  const settings = {
    ...city.settings,
    chainNetwork: 'avalanche',
    geckoTerminal,
    korlPool: '0x1',
    korlToken: '0x2',
  };
  async function after(minutes: number, price: number) {
    korl = price;
    for (let minute = 0; minute < minutes; minute++) {
      city.wait(1 / 60);
      await marketPrices.runWithContext({ settings, atomic: city.atomic } as never);
    }
    return (await city.atomic((call) => coinPrices(call, settings))).korl;
  }
  expect(await after(15, 0.0005)).toBe(0.0005);
  expect(await after(7, 0.02)).toBe(0.0005);
  expect(await after(1, 0.0004)).toBe(0.0004);
  expect(await after(15, 0.001)).toBe(0.001);
});
