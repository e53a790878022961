import { beforeEach, expect, test } from 'vitest';
import { KNOWN_RENTALS } from '../../../records/markets/beach-rentals.ts';
import { neighboursAfloat } from '../../city/neighbours/out-and-about/on-the-water.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { enrich, give, wrongBalances } from '../../testing/land.ts';
import { newNoticesOf } from '../../testing/notices.ts';
import { testPayer } from '../../testing/payments.ts';

const city = testCity();
const bank = testPayer(city);
let anna: Caller;
let ben: Caller;
let carl: Caller;

async function giveVehicle({ id: owner }: Caller, model: string) {
  const row = await city.atomic(
    (call) => call.one<{
      id: number;
    }>`insert into vehicles (owner, model, paid) values (${owner}, ${model}, 0)
      returning id`,
  );
  return row?.id ?? 0;
}

beforeEach(async () => {
  [anna, ben, carl] = await city.players('@Anna', '@Ben', '@Carl');
  const address = `0x${'1'.repeat(40)}`;
  await city.atomic((call) =>
    call.insert('wallets', [{ player: anna.id, address, is_korl: false, dollars: 0 }]),
  );
  await city.atomic((call) => call.all`update players set earned = 100000 where account is not null`);
  for (const player of [anna, ben, carl]) {
    await enrich(city, player, 300_000);
    await give(city, player, 90_000);
  }
});

function balances() {
  return Promise.all([anna, ben, carl].map(async (player) => (await player.empire_me()).balance));
}

/** The players who are out on the water, with their craft. */
async function afloat() {
  const rows = await city.atomic(
    (call) => call.all<{ handle: string; model: string }>`select handle, model from page.empire_traffic
      where kind = 'water' and handle in ('@Anna', '@Ben', '@Carl') order by handle, model`,
  );
  return rows.map(({ handle, model }) => `${handle} ${model}`);
}

async function payFor(rider: Caller, car: number, days: number) {
  const intent = await rider.empire_korl_intent({ p_kind: 'water', p_listing: car, p_code: String(days) });
  return { intent, claim: async () => bank.claim({ ref: intent.ref, tx: await bank.pay(intent) }) };
}

test.each(['coins', '$KORL'])(
  'one of two players rents a jet ski, for coins or for $KORL: %s first',
  async (first) => {
    const car = await giveVehicle(anna, 'jetski');
    await anna.empire_water_offer2({ p_car: car, p_price: 2_500, p_korl: 4_000 });
    const before = await balances();
    const rentals = [
      () => ben.empire_water_rent({ p_car: car, p_days: 2 }),
      async () => {
        const { intent, claim } = await payFor(carl, car, 3);
        expect(intent).toMatchObject({ amount: '12000', to: `0x${'1'.repeat(40)}` });
        return claim();
      },
    ];
    if (first !== 'coins') rentals.reverse();
    const [won, lost] = await Promise.allSettled(rentals.map((rent) => rent()));
    expect(won).toMatchObject({ value: first === 'coins' ? true : { ok: true, kind: 'water' } });
    expect(lost).toMatchObject({ reason: { code: first === 'coins' ? 'listing_gone' : 'listing_busy' } });

    const rider = first === 'coins' ? '@Ben' : '@Carl';
    const days = first === 'coins' ? 2 : 3;
    expect(await newNoticesOf(city, anna)).toEqual([`🏄 ${rider} rents your Jet Ski for ${days} days`]);
    expect(await afloat()).toEqual([`${rider} jetski`]);
    const earned = (await balances()).map((now, index) => now - (before[index] ?? 0));
    expect(earned).toEqual(first === 'coins' ? [4_750, -5_000, 0] : [0, 0, 0]);
    const { mine, offers } = await (first === 'coins' ? ben : carl).empire_water_info();
    expect(mine).toMatchObject([{ model: 'jetski', owner: '@Anna' }]);
    expect(offers.find((offer) => offer.car === car)).toMatchObject({ busy: mine[0]?.until, mine: false });
    expect(await city.atomic((call) => call.all`select * from refunds`)).toEqual([]);
    expect(await wrongBalances(city)).toEqual([]);
  },
);

test("the first player finds AI players' kayaks", async () => {
  const [kayak] = (await ben.empire_water_info()).offers;
  expect(kayak).toMatchObject({ model: 'kayak', price: 500, korl: null, busy: null });
  await ben.empire_water_rent({ p_car: kayak?.car ?? 0, p_days: 1 });
  expect(await afloat()).toEqual(['@Ben kayak']);
});

test("many cheap kayaks don't hide jet skis, and their owner sees all of them", async () => {
  const jetski = await giveVehicle(anna, 'jetski');
  await anna.empire_water_offer2({ p_car: jetski, p_price: 2_500 });
  await city.atomic(async (call) => {
    await call.all`insert into vehicles (owner, model, paid) select ${ben.id}, 'kayak', 0 from generate_series(1, 61)`;
    await call.all`insert into craft_offers (vehicle, price) select id, 100 from vehicles
      where owner = ${ben.id} and model = 'kayak'`;
  });
  const { offers } = await carl.empire_water_info();
  expect(offers.map(({ car }) => car)).toContain(jetski);
  expect(offers.filter(({ model }) => model === 'kayak')).toHaveLength(KNOWN_RENTALS);
  expect((await ben.empire_water_info()).offers.filter(({ mine }) => mine)).toHaveLength(61);
});

test('AI players rent from players at fair prices, otherwise from the hut', async () => {
  const fair = await giveVehicle(anna, 'jetski');
  const dear = await giveVehicle(anna, 'jetski');
  await anna.empire_water_offer2({ p_car: fair, p_price: 2_500 });
  await anna.empire_water_offer2({ p_car: dear, p_price: 2_501 });
  const [before = 0] = await balances();
  for (let hour = 0; hour < 5; hour++) await city.atomic((call) => neighboursAfloat.run(call));
  expect((await balances())[0]).toBe(before + 2_375);
  const rides = await city.atomic((call) => call.all`select vehicle from craft_rides order by vehicle`);
  expect(rides).toEqual([fair, null, null].map((vehicle) => ({ vehicle })));
  expect(await wrongBalances(city)).toEqual([]);
});

test("a rented jet ski returns by itself, and can't be sold until then", async () => {
  const car = await giveVehicle(anna, 'jetski');
  await anna.empire_water_offer2({ p_car: car, p_price: 2_500 });
  await ben.empire_water_rent({ p_car: car, p_days: 1 });
  await expect(anna.empire_sell_car({ p_id: car })).rejects.toThrow('rented_out');
  await expect(carl.empire_water_rent({ p_car: car, p_days: 1 })).rejects.toThrow('listing_gone');
  city.wait(25);
  await carl.empire_water_rent({ p_car: car, p_days: 1 });
  expect((await carl.empire_water_info()).mine).toHaveLength(1);
  expect((await ben.empire_water_info()).mine).toEqual([]);
});

test('the beach hut never runs out, but players can only rent two at a time', async () => {
  const [before = 0] = await balances();
  expect((await city.guest.empire_water_info()).zezo).toContainEqual({ model: 'jetski', price: 3_000 });
  for (const p_model of ['jetski', 'kayak']) await anna.empire_water_rent({ p_model, p_days: 1 });
  expect(await afloat()).toEqual(['@Anna jetski', '@Anna kayak'].sort());
  expect((await balances())[0]).toBe(before - 3_600);
  await expect(anna.empire_water_rent({ p_model: 'kayak', p_days: 1 })).rejects.toThrow('max_rentals');
  const car = await giveVehicle(ben, 'kayak');
  await ben.empire_water_offer2({ p_car: car, p_price: 500 });
  await expect(anna.empire_water_rent({ p_car: car, p_days: 1 })).rejects.toThrow('max_rentals');
  expect(await wrongBalances(city)).toEqual([]);
});

test('renting at an outdated price is refused', async () => {
  const p_car = await giveVehicle(anna, 'jetski');
  await anna.empire_water_offer2({ p_car, p_price: 2_500 });
  const rent = (p_price: number) => ben.empire_water_rent({ p_car, p_days: 1, p_price });
  await expect(rent(500)).rejects.toThrow('price_changed');
  await rent(2_500);
});

test('a paid rental counts even if the offer was taken back', async () => {
  const car = await giveVehicle(anna, 'kayak');
  await anna.empire_water_offer2({ p_car: car, p_price: 0, p_korl: 1_000 });
  const wallet = { player: ben.id, address: `0x${'2'.repeat(40)}`, is_korl: false, dollars: 0 };
  await city.atomic((call) => call.insert('wallets', [wallet]));
  const { claim } = await payFor(ben, car, 1);
  await expect(anna.empire_water_unoffer({ p_car: car })).rejects.toThrow('listing_busy');
  city.wait(0.3);
  await anna.empire_water_unoffer({ p_car: car });
  await expect(payFor(carl, car, 1)).rejects.toThrow('listing_gone');
  expect(await claim()).toMatchObject({ ok: true });
  expect(await afloat()).toEqual(['@Ben kayak']);
});

test('a payment after another player has rented is refunded', async () => {
  const car = await giveVehicle(anna, 'jetski');
  await anna.empire_water_offer2({ p_car: car, p_price: 2_500, p_korl: 1_000 });
  const { claim } = await payFor(ben, car, 1);
  city.wait(0.3);
  await carl.empire_water_rent({ p_car: car, p_days: 1 });
  expect(await claim()).toMatchObject({ late: true });
  const [news] = await newNoticesOf(city, anna);
  expect(news).toBe('⚠️ 1,000 $KORL came to your wallet by mistake. Keep it ready to be paid back.');
  expect(await afloat()).toEqual(['@Carl jetski']);
});

test.each([
  ['listing_gone', () => ben.empire_water_rent({ p_car: 1, p_days: 1 })],
  ['bad_model', () => ben.empire_water_rent({ p_model: 'yacht', p_days: 1 })],
  ['bad_model', () => ben.empire_water_rent({ p_model: 'constructor', p_days: 1 })],
  ['bad_days', () => ben.empire_water_rent({ p_model: 'kayak', p_days: -1 })],
  ['bad_days', () => ben.empire_water_rent({ p_model: 'kayak', p_days: 4 })],
  ['no_coins', () => ben.empire_water_rent({ p_model: 'jetski', p_days: 7 })],
])('%s: refuses to rent', async (code, rent) => {
  await give(city, ben, -85_000);
  await expect(rent()).rejects.toThrow(code);
});

test.each([
  ['bad_price', { p_price: 0 }],
  ['bad_price', { p_price: 99 }],
  ['bad_price', { p_price: 500, p_korl: 99 }],
  ['price_cap', { p_price: 500, p_korl: 1_000_000_001 }],
  ['price_high', { p_price: 900_000 }],
])('%s: a jet ski is not offered for %o', async (code, prices) => {
  const car = await giveVehicle(anna, 'jetski');
  await expect(anna.empire_water_offer2({ p_car: car, ...prices })).rejects.toThrow(code);
});

test('only owners can offer watercraft, at prices within the limits for gifts', async () => {
  const [car, suv] = [await giveVehicle(anna, 'jetski'), await giveVehicle(anna, 'suv')];
  await expect(ben.empire_water_offer2({ p_car: car, p_price: 500 })).rejects.toThrow('listing_gone');
  await expect(anna.empire_water_offer2({ p_car: suv, p_price: 500 })).rejects.toThrow('listing_gone');
  await anna.empire_water_offer2({ p_car: car, p_price: 20_000 });
  await expect(anna.empire_water_rent({ p_car: car, p_days: 1 })).rejects.toThrow('own_listing');
  await city.atomic((call) => call.all`update players set earned = 8500 where id = ${ben.id}`);
  await expect(ben.empire_water_rent({ p_car: car, p_days: 1 })).rejects.toThrow('too_dear');
});
