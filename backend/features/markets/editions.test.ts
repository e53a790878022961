import { beforeEach, expect, test } from 'vitest';
import { empire_korl_intent } from '../../payments/intents.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { openCrowd } from '../../testing/crowd.ts';
import { clearLand, give, wrongBalances } from '../../testing/land.ts';
import { testPayer } from '../../testing/payments.ts';

const city = testCity();
const { pay, claim } = testPayer(city);
const rocket = { p_kind: 'mint', p_code: 'lt_rocket' };
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
  const linked = [anna, ben].map(({ id }, index) => {
    const address = `0x${String(index + 1).repeat(40)}`;
    return { player: id, address, is_korl: false, dollars: 0 };
  });
  await city.atomic((call) => call.insert('wallets', linked));
});

type IntentArguments = Parameters<Caller['empire_korl_intent']>[0];

async function buy(buyer: Caller, wish: IntentArguments) {
  const intent = await buyer.empire_korl_intent(wish);
  return claim({ ref: intent.ref, tx: await pay(intent) });
}

async function editionOf(player: Caller) {
  const [edition] = (await player.empire_me()).editions ?? [];
  if (!edition) throw new Error('There is none.');
  return edition;
}

test('a limited building is bought, placed, moved, stored, rented out and sold', async () => {
  await clearLand(city);
  await give(city, anna, 100_000);
  expect(await buy(anna, rocket)).toMatchObject({ ok: true });
  const { id: p_id } = await editionOf(anna);
  await anna.empire_buy_land({ p_x: 40, p_y: 40 });
  await anna.empire_buy_land({ p_x: 41, p_y: 40 });
  const place = { p_id, p_x: 40, p_y: 40 };
  await expect(ben.empire_ed_place(place)).rejects.toThrow('not_yours');
  await anna.empire_ed_place(place);
  await expect(anna.empire_ed_place({ ...place, p_x: 41 })).rejects.toThrow('need_empty_plot');
  await anna.empire_move({ p_x: 40, p_y: 40, p_tx: 41, p_ty: 40 });
  expect(await editionOf(anna)).toMatchObject({ x: 41, y: 40, serial: 1, rented: false });
  expect(await anna.empire_sell_building({ p_x: 41, p_y: 40 })).toEqual({ back: 0 });
  expect(await editionOf(anna)).toMatchObject({ x: null, y: null });

  const forRent = { p_id, p_kind: 'rent', p_price: 100, p_days: 3 } as const;
  await expect(anna.empire_ed_list(forRent)).rejects.toThrow('place_first');
  await anna.empire_ed_place(place);
  await expect(anna.empire_ed_list({ ...forRent, p_days: 31 })).rejects.toThrow('bad_days');
  await anna.empire_ed_list(forRent);
  await expect(anna.empire_ed_list({ p_id, p_kind: 'sale', p_price: 5000 })).rejects.toThrow('price_low');
  const { least, most } = await anna.empire_fair_prices({ p_kind: 'edition', p_id });
  for (const p_price of [least, most]) await anna.empire_ed_list({ p_id, p_kind: 'sale', p_price });
  await anna.empire_ed_list({ p_id, p_kind: 'sale', p_price: 100_000 });
  const [rent, sale] = (await editionOf(anna)).listings.map(({ id }) => id) as [number, number];
  await expect(anna.empire_korl_intent({ p_kind: 'rent', p_listing: rent })).rejects.toThrow('own_listing');
  const intent = await ben.empire_korl_intent({ p_kind: 'rent', p_listing: rent });
  expect(intent).toMatchObject({ amount: '300', to: `0x${'1'.repeat(40)}` });
  await expect(city.guest.empire_pay_quote({ p_ref: intent.ref })).rejects.toThrow('korl_only');
  // If he bought it, too, he would be his own tenant.
  await expect(ben.empire_korl_intent({ p_kind: 'buy', p_listing: sale })).rejects.toThrow('unpaid_orders');
  // Sellers can't withdraw a listing that is being paid.
  await expect(anna.empire_ed_unlist({ p_listing: rent })).rejects.toThrow('listing_busy');
  await claim({ tx: await pay(intent) });
  expect(await editionOf(anna)).toMatchObject({ rented: true, listings: [{ id: sale, kind: 'sale' }] });

  city.wait(24);
  const { balance } = await anna.empire_me();
  expect(await buy(ben, { p_kind: 'buy', p_listing: sale })).toMatchObject({ ok: true });
  expect(await editionOf(ben)).toMatchObject({ id: p_id, x: null, listings: [] });
  const after = await anna.empire_me();
  // She gets the rent from before the sale.
  expect(after.balance).toBeGreaterThan(balance);
  expect(after.editions).toEqual([]);
  expect((await anna.empire_inbox()).notices.map(({ text }) => text)).toEqual([
    expect.stringMatching(/@Ben bought your .* for 100,000 \$KORL/),
    expect.stringMatching(/@Ben rents your .* for 300 \$KORL/),
  ]);
  expect(await wrongBalances(city)).toEqual([]);
});

test('the last one is reserved for the first buyer, and late payments are refunded', async () => {
  const [cleo] = await city.players('@Cleo');
  const sold = Array.from({ length: 24 }, (_, index) => ({
    code: 'lt_rocket',
    serial: index + 1,
    owner: cleo.id,
  }));
  await city.atomic((call) => call.insert('editions', sold));
  const first = await anna.empire_korl_intent(rocket);
  await expect(ben.empire_korl_intent(rocket)).rejects.toThrow('listing_busy');
  // Her reservation runs out, so he gets one.
  city.wait(0.2);
  const second = await ben.empire_korl_intent(rocket);
  await expect(anna.empire_korl_intent(rocket)).rejects.toThrow('listing_busy');
  expect(await claim({ ref: second.ref, tx: await pay(second) })).toMatchObject({ ok: true });
  expect(await editionOf(ben)).toMatchObject({ serial: 25 });
  await expect(cleo.empire_korl_intent(rocket)).rejects.toThrow('listing_gone');
  expect(await claim({ ref: first.ref, tx: await pay(first) })).toEqual({
    late: true,
    reason: 'listing_gone',
  });
  const refunds = await city.atomic(
    (call) => call.all`select coin, amount / 1e18 as korl, reason from refunds`,
  );
  expect(refunds).toEqual([{ coin: 'KORL', korl: 100_000, reason: 'listing_gone' }]);
});

test('only one of many concurrent buyers is asked to pay for the last one', async () => {
  const { store, refusals, close } = await openCrowd(8);
  try {
    await store.atomic(async (call) => {
      const owner = await call.one<{ id: string }>`select id from players where is_bot limit 1`;
      const sold = Array.from({ length: 24 }, (_, index) => ({ serial: index + 1, owner: owner?.id }));
      await call.insert(
        'editions',
        sold.map((edition) => ({ code: 'lt_rocket', ...edition })),
      );
    });
    const wish = { ...rocket, p_listing: null, p_x: null, p_y: null, p_ref: null };
    const refused = await refusals((call) => empire_korl_intent.run(call, wish, city.settings));
    expect(refused).toEqual(Array(7).fill('listing_busy'));
  } finally {
    await close();
  }
});

test('a late payment still buys at the agreed price', async () => {
  expect(await buy(anna, rocket)).toMatchObject({ ok: true });
  const { id: p_id } = await editionOf(anna);
  await anna.empire_ed_list({ p_id, p_kind: 'sale', p_price: 100_000 });
  const [sale = { id: 0 }] = (await editionOf(anna)).listings;
  const intent = await ben.empire_korl_intent({ p_kind: 'buy', p_listing: sale.id });
  city.wait(0.25);
  await anna.empire_ed_unlist({ p_listing: sale.id });
  expect(await claim({ tx: await pay(intent) })).toEqual({ ok: true });
  expect(await editionOf(ben)).toMatchObject({ id: p_id });
});

test("buildings can't be placed on a listed plot", async () => {
  await clearLand(city);
  await give(city, anna, 100_000);
  await buy(anna, rocket);
  const { id: p_id } = await editionOf(anna);
  const plot = { p_x: 40, p_y: 40 };
  await anna.empire_buy_land(plot);
  const { coins } = await anna.empire_sale_prices(plot);
  await anna.empire_list_sale2({ ...plot, p_price: coins.least });
  await expect(anna.empire_ed_place({ p_id, ...plot })).rejects.toThrow('listed');
});
