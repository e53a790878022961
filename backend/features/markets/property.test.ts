import { beforeEach, expect, test } from 'vitest';
import { playerOf } from '../../city/coins/debts.ts';
import { itemByCode } from '../../city/economy/catalogue.ts';
import { newBuilding, placeBuilding } from '../../city/plots/buildings.ts';
import { squareFrom } from '../../city/plots/ground.ts';
import type { Call } from '../../define.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, enrich, give, wrongBalances } from '../../testing/land.ts';
import { testPayer } from '../../testing/payments.ts';
import { damage, type Site } from '../building/mishaps.ts';
import { visitDebtors } from '../land/bailiff.ts';

const city = testCity();
const bank = testPayer(city);
const MALL = squareFrom({ x: 40, y: 40 }, 2);
const corner = { p_x: 40, p_y: 40 };
let anna: Caller;
let ben: Caller;
let carl: Caller;

/** Gives a player land that has cost 1,000 coins a plot, with a building if one is named. */
function settle({ id: owner }: Caller, points: typeof MALL, code?: string) {
  return city.atomic(async (call) => {
    await call.insert(
      'plots',
      points.map((point) => ({ ...point, owner, land: 9_000, paid: 1_000 })),
    );
    const item = itemByCode.get(code ?? '');
    if (item) await placeBuilding(call, points, newBuilding(item, call.now));
  });
}

beforeEach(async () => {
  [anna, ben, carl] = await city.players('@Anna', '@Ben', '@Carl');
  await clearLand(city);
  await settle(anna, MALL, 'mall');
  const address = `0x${'1'.repeat(40)}`;
  await city.atomic((call) =>
    call.insert('wallets', [{ player: anna.id, address, is_korl: false, dollars: 0 }]),
  );
  await city.atomic((call) => call.all`update players set earned = 100000 where account is not null`);
  for (const player of [ben, carl]) {
    await enrich(city, player, 2_000_000);
    await give(city, player, 2_000_000);
  }
});

function linkWallets() {
  const wallets = [ben, carl].map(({ id }, index) => ({
    player: id,
    address: `0x${String(index + 2).repeat(40)}`,
    is_korl: false,
    dollars: 0,
  }));
  return city.atomic((call) => call.insert('wallets', wallets));
}

function ownersOf(points: typeof MALL) {
  return city.atomic(
    (call) => call.all<{ owner: string; paid: number }>`select owner, paid, listing from plots
      where (x, y) in (select x, y from json_to_recordset(${JSON.stringify(points)}) as asked (x int, y int))`,
  );
}

async function offer(
  prices: { p_price?: number; p_korl?: number } = { p_price: 950_000, p_korl: 9_000_000 },
) {
  await anna.empire_list_sale2({ ...corner, ...prices });
  const [listing] = (await anna.empire_me()).perks?.listings ?? [];
  if (!listing) throw new Error('It is not for sale.');
  return listing.id;
}

test.each(['coins', '$KORL'])(
  'one of two concurrent buyers gets a whole mall, for coins or for $KORL: %s first',
  async (first) => {
    const p_id = await offer();
    city.wait(24);
    const before = await Promise.all([anna, ben, carl].map((player) => player.empire_me()));
    const paidInCoins = () => ben.empire_buy_listing({ p_id });
    const paidInKorl = async () => {
      const intent = await carl.empire_korl_intent({ p_kind: 'plot', p_listing: p_id });
      expect(intent).toMatchObject({ amount: '9000000', to: `0x${'1'.repeat(40)}` });
      return bank.claim({ ref: intent.ref, tx: await bank.pay(intent) });
    };
    const purchases = first === 'coins' ? [paidInCoins, paidInKorl] : [paidInKorl, paidInCoins];
    const [won, lost] = await Promise.allSettled(purchases.map((buy) => buy()));
    expect(won).toMatchObject({ value: first === 'coins' ? true : { ok: true, kind: 'plot' } });
    expect(lost).toMatchObject({ reason: { code: first === 'coins' ? 'listing_gone' : 'listing_busy' } });

    const owner = first === 'coins' ? ben.id : carl.id;
    expect(await ownersOf(MALL)).toEqual(MALL.map(() => ({ owner, paid: 1_000, listing: null })));
    const after = await Promise.all([anna, ben, carl].map((player) => player.empire_me()));
    const earned = after.map(({ balance }, index) => balance - (before[index]?.balance ?? 0));
    // Uncollected rent goes to the seller.
    const rent = before[0]?.pending ?? 0;
    expect(rent).toBeGreaterThan(10_000);
    expect(earned).toEqual(first === 'coins' ? [rent + 902_500, -950_000, 0] : [rent, 0, 0]);
    expect(after.map(({ pending }) => pending)).toEqual([0, 0, 0]);
    // The notice opens the card of the plot, which shows the new owner.
    const notices = (call: Call) => call.all`select screen from notices where player = ${anna.id}`;
    expect(await city.atomic(notices)).toEqual([{ screen: 'plot:41,41' }]);
    expect(await city.atomic((call) => call.all`select * from refunds`)).toEqual([]);
    expect(await wrongBalances(city)).toEqual([]);
  },
);

test("listed plots can't be changed, or taken off the market during a payment", async () => {
  await settle(anna, squareFrom({ x: 42, y: 40 }, 2));
  await give(city, anna, 1_000_000);
  await anna.empire_list_sale2({ p_x: 43, p_y: 41, p_price: 9_000 });
  const p_id = await offer();
  const back = { p_x: 41, p_y: 41 };
  for (const change of [
    anna.empire_sell_building(corner),
    anna.empire_rotate({ ...back, p_rot: 1 }),
    anna.empire_move({ ...back, p_tx: 42, p_ty: 40 }),
    anna.empire_sell_land({ p_x: 43, p_y: 41 }),
    anna.empire_build({ p_x: 43, p_y: 41, p_item: 'tree' }),
    anna.empire_build_big({ p_x: 42, p_y: 40, p_item: 'taxico' }),
    anna.empire_list_sale2({ ...back, p_price: 900_000 }),
  ])
    await expect(change).rejects.toThrow('listed');
  await expect(ben.empire_unlist({ p_id })).rejects.toThrow('listing_gone');
  await linkWallets();
  // Asking for the price and cancelling doesn't block other buyers.
  const { ref: p_ref } = await carl.empire_korl_intent({ p_kind: 'plot', p_listing: p_id });
  await carl.empire_korl_drop({ p_ref });
  const intent = await ben.empire_korl_intent({ p_kind: 'plot', p_listing: p_id });
  await expect(anna.empire_unlist({ p_id })).rejects.toThrow('listing_busy');
  city.wait(0.3);
  await anna.empire_unlist({ p_id });
  await expect(carl.empire_buy_listing({ p_id })).rejects.toThrow('listing_gone');
  // Ben's payment may still arrive. After the swap, it would buy nothing.
  const swap = { p_give_plots: [], p_get_plots: [[40, 40]], p_give_coins: 950_000, p_get_coins: 0 };
  await ben.empire_trade_offer({ p_to: '@Anna', ...swap });
  const [trade] = await anna.empire_trade_list();
  const accepted = anna.empire_trade_answer({ p_id: trade?.id ?? 0, p_accept: true });
  await expect(accepted).rejects.toThrow('listing_busy');
  // The payment does arrive, so the sale counts.
  expect(await bank.claim({ ref: intent.ref, tx: await bank.pay(intent) })).toMatchObject({ ok: true });
  expect(new Set((await ownersOf(MALL)).map(({ owner }) => owner))).toEqual(new Set([ben.id]));
});

test.each([
  ['price_cap', { p_price: 1_000_000_001 }],
  ['price_cap', { p_korl: 1_000_000_001 }],
  ['bad_price', { p_price: 99 }],
  ['bad_price', { p_price: 900_000, p_korl: 999 }],
  ['bad_price', {}],
  ['price_low', { p_price: 100 }],
  ['price_low', { p_price: 920_000, p_korl: 1_000 }],
  ['price_high', { p_price: 2_000_000 }],
])('%s: a mall is not offered for %o', async (code, prices) => {
  await expect(offer(prices)).rejects.toThrow(code);
});

test('sellers see the range of allowed prices', async () => {
  const { coins, korl } = await anna.empire_sale_prices({ p_x: corner.p_x, p_y: corner.p_y });
  await expect(offer({ p_price: coins.most + 1 })).rejects.toThrow('price_high');
  await expect(offer({ p_price: coins.least - 1 })).rejects.toThrow('price_low');
  for (const p_price of [coins.least, coins.most]) {
    const p_id = await offer({ p_price, p_korl: korl.most });
    await anna.empire_unlist({ p_id });
  }
});

test("players who can't own it are refused before paying", async () => {
  const p_listing = await offer();
  const [dora] = await city.players('@Dora');
  const ask = (player: Caller) => player.empire_korl_intent({ p_kind: 'plot', p_listing });
  await expect(ask(anna)).rejects.toThrow('own_listing');
  await expect(ask(dora)).rejects.toThrow('level_low');
  const land = Array.from({ length: 19 }, (_, index) => ({
    x: 40 + (index % 7),
    y: 48 + Math.floor(index / 7),
  }));
  await settle(ben, land);
  await expect(ask(ben)).rejects.toThrow('max_tiles');
  await expect(ben.empire_buy_listing({ p_id: p_listing })).rejects.toThrow('max_tiles');
  await give(city, carl, -1_900_000);
  await expect(carl.empire_buy_listing({ p_id: p_listing })).rejects.toThrow('no_coins');
  await expect(carl.empire_may_buy({ p_id: p_listing })).rejects.toThrow('no_coins');
});

test("a payment doesn't buy a building that replaced the shown one", async () => {
  const p_id = await offer();
  const intent = await ben.empire_korl_intent({ p_kind: 'plot', p_listing: p_id });
  city.wait(0.3);
  await anna.empire_unlist({ p_id });
  await anna.empire_sell_building(corner);
  const mall = itemByCode.get('mall');
  if (mall) await city.atomic((call) => placeBuilding(call, MALL, newBuilding(mall, call.now)));
  expect(await bank.claim({ ref: intent.ref, tx: await bank.pay(intent) })).toEqual({
    late: true,
    reason: 'listing_gone',
  });
});

test('a house that burned during the payment is sold undamaged', async () => {
  const intent = await ben.empire_korl_intent({ p_kind: 'plot', p_listing: await offer() });
  city.wait(0.3);
  await city.atomic(async (call) => {
    const mall = await call.one<Site>`select * from plots where item = 'mall' and owner = ${anna.id}`;
    if (mall) await damage(call, await playerOf(call, anna.id), mall, 'fire');
  });
  const { balance } = await anna.empire_me();
  city.wait(0.3);
  expect(await bank.claim({ ref: intent.ref, tx: await bank.pay(intent) })).toMatchObject({ ok: true });
  // The damaged building earned nothing.
  expect((await anna.empire_me()).balance).toBe(balance);
  const ruins = await city.atomic((call) => call.all`select x from plots where damaged_at is not null`);
  expect(ruins).toEqual([]);
});

test("unpaid orders don't block an offer for long, nor the bailiff", async () => {
  const p_id = await offer();
  const ask = (player: Caller) => player.empire_korl_intent({ p_kind: 'plot', p_listing: p_id });
  // Ben has no wallet, so his request doesn't stop her.
  await ask(ben);
  await anna.empire_unlist({ p_id });
  await anna.empire_list_sale2({ ...corner, p_korl: 9_000_000 });
  const secondListing = (await anna.empire_me()).perks?.listings?.[0]?.id ?? 0;
  const askAgain = (player: Caller) =>
    player.empire_korl_intent({ p_kind: 'plot', p_listing: secondListing });
  await linkWallets();
  city.wait(1.2);
  await askAgain(ben);
  await expect(askAgain(carl)).rejects.toThrow('listing_busy');
  for (const next of [carl, ben]) {
    city.wait(0.2);
    await askAgain(next);
    await expect(anna.empire_unlist({ p_id: secondListing })).rejects.toThrow('listing_busy');
  }
  city.wait(0.2);
  await askAgain(carl);
  await anna.empire_unlist({ p_id: secondListing });

  await anna.empire_list_sale2({ ...corner, p_korl: 9_000_000 });
  await give(city, anna, -1_000_000);
  city.wait(73);
  const last = (await anna.empire_me()).perks?.listings?.[0]?.id ?? 0;
  await ben.empire_korl_intent({ p_kind: 'plot', p_listing: last });
  await visitDebtors(city);
  expect(await ownersOf(MALL)).toEqual([]);
});

test('a sale by the bailiff ends the listing', async () => {
  const p_id = await offer();
  await give(city, anna, -100_000);
  city.wait(73);
  await visitDebtors(city);
  await expect(ben.empire_buy_listing({ p_id })).rejects.toThrow('listing_gone');
  expect((await anna.empire_me()).perks?.listings).toEqual([]);
});

test('players see the rent that a shop for sale would bring them, not its owner', async () => {
  await settle(anna, [{ x: 45, y: 45 }], 'villa');
  const mall = { px: 41, py: 41 };
  const p_id = await offer();
  const rate = await ben.empire_rate(mall);
  expect(rate).toBeLessThan(await anna.empire_rate(mall));
  await ben.empire_buy_listing({ p_id });
  expect(await ben.empire_rate(mall)).toBe(rate);
});
