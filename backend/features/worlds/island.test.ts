import { beforeEach, expect, test } from 'vitest';
import { type Caller, testCity } from '../../testing/city.ts';
import { enrich, give, wrongBalances } from '../../testing/land.ts';
import { testPayer } from '../../testing/payments.ts';

const city = testCity();
const bank = testPayer(city);
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
  for (const player of [anna, ben]) await enrich(city, player, 400_000);
});

const plot = (x: number, y: number) => ({ p_kind: 'land', p_x: 100 + x, p_y: 100 + y });
const at = (x: number, y: number) => ({ p_x: 100 + x, p_y: 100 + y });

async function buy(player: Caller, x: number, y: number) {
  const intent = await player.empire_korl_intent(plot(x, y));
  return bank.claim({ ref: intent.ref, tx: await bank.pay(intent) });
}

test('only one of two concurrent buyers is asked to pay for a plot', async () => {
  const wishes = await Promise.allSettled([
    anna.empire_korl_intent(plot(16, 16)),
    ben.empire_korl_intent(plot(16, 16)),
  ]);
  expect(wishes.map(({ status }) => status).sort()).toEqual(['fulfilled', 'rejected']);
  const [first, second] = wishes[0].status === 'fulfilled' ? [anna, ben] : [ben, anna];
  expect(await buy(first, 16, 16)).toEqual({ ok: true, kind: 'land' });
  await expect(second.empire_korl_intent(plot(16, 16))).rejects.toThrow('listing_gone');
});

test('each plot costs 5,000 $KORL more, also when several are asked for at once', async () => {
  const first = await anna.empire_korl_intent(plot(17, 16));
  expect(first.amount).toBe('5000');
  expect(await anna.empire_island_price()).toBe(10_000);
  const second = await anna.empire_korl_intent(plot(16, 16));
  expect(second.amount).toBe('10000');
  // Each order keeps its price, no matter which payment arrives first.
  for (const intent of [second, first])
    expect(await bank.claim({ ref: intent.ref, tx: await bank.pay(intent) })).toMatchObject({ ok: true });
});

test("cancelled orders don't raise the price, or keep an old one", async () => {
  const quote = await anna.empire_korl_intent(plot(17, 16));
  await ben.empire_korl_drop({ p_ref: quote.ref });
  expect(await anna.empire_island_price()).toBe(10_000);
  await anna.empire_korl_drop({ p_ref: quote.ref });
  expect(await anna.empire_island_price()).toBe(5_000);
  await buy(anna, 16, 16);
  const late = { late: true, reason: 'price_old' };
  expect(await bank.claim({ ref: quote.ref, tx: await bank.pay(quote) })).toEqual(late);
});

test("unpaid orders don't raise a plot's resale price", async () => {
  await buy(anna, 16, 16);
  const prices = await anna.empire_sale_prices(at(16, 16));
  for (const x of [15, 16, 17]) await anna.empire_korl_intent(plot(x, 17));
  expect(await anna.empire_sale_prices(at(16, 16))).toEqual(prices);
});

test.each([
  [16, 16, 100_000, 'island_locked'],
  [0, 0, 400_000, 'not_buildable'],
  [28, 16, 400_000, 'not_buildable'],
  [21, 19, 400_000, 'listing_gone'],
])('refuses to sell the plot %i,%i', async (x, y, worth, code) => {
  const [carl] = await city.players('@Carl');
  await enrich(city, carl, worth);
  await expect(carl.empire_korl_intent(plot(x, y))).rejects.toThrow(code);
});

test("players can own eight adjacent plots, which don't count in the main city", async () => {
  const before = await anna.empire_me();
  await buy(anna, 16, 16);
  // Plots that are only ordered don't count as neighbouring land.
  await anna.empire_korl_intent(plot(17, 16));
  await expect(anna.empire_korl_intent(plot(18, 16))).rejects.toThrow('island_apart');
  for (let x = 17; x < 23; x++) await buy(anna, x, 16);
  await buy(anna, 22, 17);
  await expect(anna.empire_korl_intent(plot(21, 17))).rejects.toThrow('island_full');
  expect((await anna.empire_me()).tiles).toBe(before.tiles);
  expect(await anna.empire_land_price({ px: 40, py: 48 })).toBe(
    await ben.empire_land_price({ px: 40, py: 48 }),
  );
});

test('a tiki bar earns the bonus of the island, where no shop of the city may stand', async () => {
  await buy(anna, 16, 16);
  await give(city, anna, 500_000);
  await expect(anna.empire_build({ ...at(16, 16), p_item: 'coffee' })).rejects.toThrow('wrong_zone');
  await anna.empire_build({ ...at(16, 16), p_item: 'tikibar' });
  const rate = await ben.empire_rate({ px: 116, py: 116 });
  // Rent is doubled in the first week.
  expect(rate).toBeGreaterThanOrEqual(2 * 1_700 * 1.3);
});

test('the beach pays for everything once in four hours', async () => {
  const { balance } = await anna.empire_me();
  const { amount } = await anna.empire_beach_do({ p_act: 'surf' });
  await expect(anna.empire_beach_do({ p_act: 'surf' })).rejects.toThrow('beach_rest');
  await anna.empire_beach_do({ p_act: 'sun' });
  const { acts } = await anna.empire_beach_me();
  expect(acts.map(({ act, next }) => [act, next !== null])).toEqual([
    ['volley', false],
    ['swim', false],
    ['surf', true],
    ['sun', true],
  ]);
  city.wait(4.01);
  await anna.empire_beach_do({ p_act: 'surf' });
  expect(await anna.empire_me()).toMatchObject({ balance: balance + 3 * amount });
  expect(await wrongBalances(city)).toEqual([]);
});
