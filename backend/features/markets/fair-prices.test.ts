import { expect, test } from 'vitest';
import { coinsFor } from '../../city/coin-prices.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, enrich } from '../../testing/land.ts';
import { testPayer } from '../../testing/payments.ts';

const city = testCity({ isPlayMoney: true });
const bank = testPayer(city);
const p_id = 9000;
/** In the Village. */
const p_home = 5;

/** Offers one thing of each kind, and returns the id of the listing. */
const offers = {
  async rent(anna: Caller, p_price: number) {
    await anna.empire_ed_list({ p_id, p_kind: 'rent', p_price, p_days: 1 });
    return (await anna.empire_me()).editions?.[0]?.listings[0]?.id;
  },
  async nft(anna: Caller, p_price: number) {
    await anna.empire_nft_list({ p_nft: p_id, p_price });
    return (await anna.empire_nft_mine()).owned[0]?.listing?.id;
  },
  async home(anna: Caller, p_ask: number) {
    await anna.empire_vhome_set({ p_home, p_ask });
    return p_home;
  },
};

test.each([
  ['rent', 'rent', 'other_gets_too_much_at_once'],
  ['nft', 'nftbuy', 'other_gets_too_much_at_once'],
  ['home', 'vbuy', 'price_high'],
] as const)(
  'the highest suggested price for “%s” can be paid, but no higher one',
  async (kind, p_kind, refusal) => {
    await clearLand(city);
    const [anna, ben] = await city.players('@Anna', '@Ben');
    const place = { p_x: 40, p_y: 40 };
    await anna.empire_buy_land(place);
    await city.atomic(async (call) => {
      await call.all`update players set earned = 1000000`;
      const owned = { id: p_id, serial: 1, owner: anna.id };
      await call.insert('editions', [{ ...owned, code: 'lt_rocket' }]);
      const ducks = { name: 'Ducks', kind: 'pixel', use: 'art', supply: 1, data: '', thumb: '' };
      await call.insert('nft_works', [
        { ...ducks, id: p_id, creator: anna.id, made_at: call.now, minted_at: call.now },
      ]);
      await call.insert('nft_editions', [{ ...owned, work: p_id }]);
      await call.insert('village_homes', [{ id: p_home, owner: anna.id, value: 200_000 }]);
      for (const { id } of [anna, ben])
        await call.insert('wallets', [{ player: id, address: `0x${id}`, is_korl: false, dollars: 0 }]);
    });
    await enrich(city, ben, 1_000_000);
    await anna.empire_ed_place({ p_id, ...place });
    const { most } = await anna.empire_fair_prices({ p_kind: kind, p_id: kind === 'home' ? p_home : p_id });
    const payFor = async (price: number) =>
      ben.empire_korl_intent({ p_kind, p_listing: (await offers[kind](anna, price)) ?? null });
    await expect(payFor(Math.ceil(1.1 * most))).rejects.toThrow(refusal);
    expect(await payFor(most)).toMatchObject({ amount: String(most) });
  },
);

test("a newcomer may pay a picture's original cost, even a fraction of $KORL", async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await city.atomic(async (call) => {
    const ducks = { name: 'Ducks', kind: 'pixel', use: 'art', supply: 3, data: '', thumb: '' };
    await call.insert('nft_works', [{ ...ducks, id: p_id, creator: anna.id, made_at: call.now }]);
    await call.insert('nft_editions', [{ id: p_id, serial: 1, owner: anna.id, work: p_id }]);
    await call.insert('wallets', [{ player: anna.id, address: `0x${anna.id}`, is_korl: false, dollars: 0 }]);
  });
  expect(await anna.empire_fair_prices({ p_kind: 'nft', p_id })).toMatchObject({ value: 4334 });
  const p_listing = (await offers.nft(anna, 4334)) ?? null;
  expect(await ben.empire_korl_intent({ p_kind: 'nftbuy', p_listing })).toMatchObject({ amount: '4334' });
});

test('a rental counts as a favour at the price that was paid, even if the owner has changed it', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await city.atomic(async (call) => {
    await call.all`update players set earned = 1000000`;
    await call.insert('vehicles', [{ id: p_id, owner: anna.id, model: 'kayak', paid: 0 }]);
    const address = `0x${'1'.repeat(40)}`;
    await call.insert('wallets', [{ player: anna.id, address, is_korl: false, dollars: 0 }]);
  });
  await anna.empire_water_offer2({ p_car: p_id, p_price: 0, p_korl: 400 });
  const intent = await ben.empire_korl_intent({ p_kind: 'water', p_listing: p_id, p_code: '1' });
  // Starting over has to lead to the same order, or the rider could pay twice.
  await anna.empire_water_offer2({ p_car: p_id, p_price: 0, p_korl: 410 });
  const again = await ben.empire_korl_intent({ p_kind: 'water', p_listing: p_id, p_code: '1' });
  expect(again).toMatchObject({ ref: intent.ref });
  await anna.empire_water_offer2({ p_car: p_id, p_price: 0, p_korl: 100 });
  expect(await bank.claim({ ref: intent.ref, tx: await bank.pay(intent) })).toMatchObject({ ok: true });
  await city.atomic(async (call) => {
    const favour = await call.one`select amount from favours where player = ${anna.id}`;
    expect(favour).toEqual({ amount: await coinsFor(call, 400) });
  });
});
