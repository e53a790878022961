import { beforeEach, expect, test } from 'vitest';
import type { PayIntent } from '../../records/wallet/payments.ts';
import { itemByCode } from '../city/economy/catalogue.ts';
import type { Ware } from '../city/markets/wares/ware.ts';
import { wares } from '../city/markets/wares/wares.ts';
import { newBuilding, placeBuilding } from '../city/plots/buildings.ts';
import type { Player } from '../define.ts';
import { auctioneer } from '../features/markets/auction-ends.ts';
import { type Caller, testCity } from '../testing/city.ts';
import { clearLand, enrich, give, giveShops } from '../testing/land.ts';
import { testPayer } from '../testing/payments.ts';

const city = testCity();
const bank = testPayer(city);
let anna: Caller;
let ben: Caller;
let cem: Caller;
const owners = new Map<number, string>();

/** Each is worth as much as a home in the Village. */
const toys: Ware = {
  find: async (call, id) => ({
    owner: (await call.one<Player>`select * from players where id = ${owners.get(id)}`) as Player,
    item: { name: 'Toy', icon: '🧸' },
    worth: 200_000,
    whyNot: async () => null,
    handOver: async (_, buyer) => owners.set(id, buyer.id),
  }),
  of: async () => [],
};
wares.set('toy', toys);

/** Ben and Cem may each receive one of the favours below, but not two. Anna may give several. */
beforeEach(async () => {
  [anna, ben, cem] = await city.players('@Anna', '@Ben', '@Cem');
  for (const id of [1, 2, 3]) owners.set(id, anna.id);
  await clearLand(city);
  const wallets = [anna, ben, cem].map(({ id: player }, index) => {
    return { player, address: `0x${String(index + 1).repeat(40)}`, is_korl: false, dollars: 0, korl: 5_000 };
  });
  await city.atomic(async (call) => {
    await call.insert('wallets', wallets);
    await call.all`update players set earned = 1000000 where account is not null`;
  });
  for (const player of [ben, cem]) await enrich(city, player, 2_100_000);
  await enrich(city, anna, 20_000_000);
});

function askPrice(p_kind: string, p_listing = 0, p_code: string | null = null) {
  return ben.empire_korl_intent({ p_kind, p_listing, p_code });
}

async function acceptedBid(p_id: number, bidder = ben) {
  await bidder.empire_offer_make({ p_kind: 'toy', p_id, p_currency: 'korl', p_price: 1_000 });
  const bids = (await bidder.empire_offers_mine()).out;
  const bid = bids.find(({ status }) => status === 'open')?.id ?? 0;
  await anna.empire_offer_answer({ p_id: bid, p_accept: true });
  return bid;
}

async function askForCakes(pieces: number) {
  const cakes = { seller: anna.id, code: 'nutcake', qty: pieces, price: 1, currency: 'korl' };
  await city.atomic((call) => call.insert('food_offers', [{ ...cakes, listed_at: call.now }]));
  const ids = (await anna.empire_shops()).filter(({ mine }) => mine).map(({ id }) => id);
  return askPrice('shop', Math.max(...ids), String(pieces));
}

/** Ways in which Ben gets the right to buy something from Anna for next to nothing. */
const purchases: Record<string, (index: number) => Promise<unknown>> = {
  'an accepted bid': (index) => acceptedBid(index),
  async 'a plot'(index) {
    const [point, item] = [{ x: 40, y: 39 + index }, itemByCode.get('office')];
    await city.atomic(async (call) => {
      await call.insert('plots', [{ ...point, owner: anna.id, land: 9_000, paid: 1_000 }]);
      if (item) await placeBuilding(call, [point], newBuilding(item, call.now));
    });
    await anna.empire_list_sale2({ p_x: point.x, p_y: point.y, p_korl: 1_000 });
    await askPrice('plot', (await anna.empire_me()).perks?.listings?.[0]?.id);
  },
  async 'a home in the Village'(index) {
    const home = { id: 2 + index, owner: anna.id, value: 200_000, ask: 1_000 };
    await city.atomic((call) => call.insert('village_homes', [home]));
    await askPrice('vbuy', home.id);
  },
  food: () => askForCakes(400),
};

test.each(Object.keys(purchases))('%s counts as a favour until its payment expires', async (purchase) => {
  await purchases[purchase]?.(1);
  await expect(purchases[purchase]?.(2)).rejects.toThrow('unpaid_deals');
  city.wait(25);
  await purchases[purchase]?.(3);
});

test('promised bargains also count for sales to other players', async () => {
  await acceptedBid(1);
  await city.atomic((call) => call.all`update players set earned = 300000 where id = ${anna.id}`);
  await expect(acceptedBid(2, cem)).rejects.toThrow('unpaid_deals');
});

test('a paid bargain counts once', async () => {
  const intent = await askPrice('offer', await acceptedBid(1));
  expect(await bank.claim({ ref: intent.ref, tx: await bank.pay(intent) })).toMatchObject({ ok: true });
  await expect(askForCakes(400)).rejects.toThrow('gets_too_much');
  await askForCakes(100);
});

test('a cancelled order for food is no favour', async () => {
  const { ref: p_ref } = await askForCakes(400);
  await ben.empire_korl_drop({ p_ref });
  await askForCakes(400);
});

test('a plot ordered twice counts until both prices expire', async () => {
  await purchases['a plot']?.(1);
  city.wait(0.6);
  const p_listing = (await anna.empire_me()).perks?.listings?.[0]?.id;
  const { ref: p_ref } = await askPrice('plot', p_listing);
  await ben.empire_korl_drop({ p_ref });
  await expect(purchases['a plot']?.(2)).rejects.toThrow('unpaid_deals');
});

test('a cancelled bid counts until its price expires', async () => {
  const p_id = await acceptedBid(1);
  await askPrice('offer', p_id);
  city.wait(0.5);
  await ben.empire_offer_cancel({ p_id });
  await expect(acceptedBid(2)).rejects.toThrow('unpaid_deals');
  city.wait(1.1);
  await acceptedBid(2);
});

test('a player can only win one of two very cheap auctions', async () => {
  const lots = [1, 2].map((p_id) => ({ p_kind: 'toy', p_id, p_start: 1_000, p_hours: 6 }));
  for (const lot of lots) await anna.empire_auction_create(lot);
  const { open } = await ben.empire_auctions();
  for (const { id: p_id } of open) await ben.empire_auction_bid({ p_id, p_price: 1_000 });
  city.wait(6);
  await city.atomic((call) => auctioneer.run(call));
  const { won } = await ben.empire_auctions();
  expect(won).toHaveLength(1);
  const notices = await city.atomic((call) => call.all`select text from notices where player = ${ben.id}`);
  expect(notices).toContainEqual({ text: expect.stringContaining('for so little') });
  const intent = await askPrice('offer', won[0]?.offer);
  expect(await bank.claim({ ref: intent.ref, tx: await bank.pay(intent) })).toMatchObject({ ok: true });
  expect([...owners.values()].filter((owner) => owner === ben.id)).toHaveLength(1);
});

/** What Ben orders in a row, before the first order is delivered. */
const wishes: Record<string, () => Promise<object[]>> = {
  async 'a third boat, and a fourth'() {
    await giveVehicles(ben, 'sail', 'sail');
    return ['sail', 'speedboat'].map((p_code) => ({ p_kind: 'vehicle', p_code }));
  },
  'four buildings on one map': async () =>
    [1, 3, 4, 5].map((p_listing) => ({ p_kind: 'xitem', p_code: 'chalet', p_listing })),
  'one landmark on two spots': async () =>
    [204, 205].map((p_listing) => ({ p_kind: 'xitem', p_code: 'arena', p_listing })),
  async 'a jet ski for a day, and for three'() {
    await giveVehicles(anna, 'jetski');
    const { garage } = await anna.empire_me();
    const p_car = garage.find(({ model }) => model === 'jetski')?.id ?? 0;
    await anna.empire_water_offer2({ p_car, p_price: 0, p_korl: 1_000 });
    return ['1', '3'].map((p_code) => ({ p_kind: 'water', p_listing: p_car, p_code }));
  },
  async 'ten cakes of ten, and five more'() {
    await askForCakes(10);
    const p_listing = (await anna.empire_shops()).find(({ mine }) => mine)?.id;
    return ['10', '5'].map((p_code) => ({ p_kind: 'shop', p_listing, p_code }));
  },
};

/** Things that Anna sells for coins and for $KORL. */
const inBoth: Record<string, () => Promise<{ kind: string; id: number; buy(): Promise<unknown> }>> = {
  async 'a plot'() {
    await addPlots(anna, [{ x: 41, y: 42 }]);
    const plot = { p_x: 41, p_y: 42 };
    const { coins, korl } = await anna.empire_sale_prices(plot);
    await anna.empire_list_sale2({ ...plot, p_price: coins.least, p_korl: korl.least });
    const id = (await anna.empire_me()).perks?.listings?.[0]?.id ?? 0;
    return { kind: 'plot', id, buy: () => ben.empire_buy_listing({ p_id: id }) };
  },
  async 'a day on a jet ski'() {
    await giveVehicles(anna, 'jetski');
    const { garage } = await anna.empire_me();
    const id = garage.find(({ model }) => model === 'jetski')?.id ?? 0;
    await anna.empire_water_offer2({ p_car: id, p_price: 100, p_korl: 1_000 });
    return { kind: 'water', id, buy: () => ben.empire_water_rent({ p_car: id, p_days: 1, p_price: 100 }) };
  },
};

test.each(Object.keys(inBoth))('a pending payment in $KORL prevents one in coins: %s', async (name) => {
  const { kind, id, buy } = (await inBoth[name]?.()) ?? {};
  await giveShops(city, [anna, ben]);
  await give(city, ben, 100_000);
  const intent = await askPrice(kind ?? '', id, kind === 'water' ? '1' : null);
  await expect(buy?.()).rejects.toThrow('unpaid_orders');
  expect(await bank.claim({ ref: intent.ref, tx: await bank.pay(intent) })).toMatchObject({ ok: true });
});

test('plots bought side by side respect the land limits', async () => {
  const { max_tiles, tiles } = await ben.empire_me();
  const land = Array.from({ length: max_tiles - tiles - 1 }, (_, index) => ({
    x: 40 + (index % 7),
    y: 48 + Math.floor(index / 7),
  }));
  await addPlots(ben, land);
  const offered = [40, 42].map((x) => ({ x, y: 42 }));
  await addPlots(anna, offered);
  for (const { x: p_x, y: p_y } of offered)
    await anna.empire_list_sale2({
      p_x,
      p_y,
      p_korl: (await anna.empire_sale_prices({ p_x, p_y })).korl.least,
    });
  const [first, second] = (await anna.empire_me()).perks?.listings ?? [];
  const { ref: p_ref } = await askPrice('plot', first?.id);
  await expect(askPrice('plot', second?.id)).rejects.toThrow('max_tiles');
  // Ben may still pay for the first order.
  city.wait(0.25);
  await anna.empire_unlist({ p_id: first?.id ?? 0 });
  await expect(askPrice('plot', second?.id)).rejects.toThrow('max_tiles');
  await ben.empire_korl_drop({ p_ref });
  await askPrice('plot', second?.id);
});

function addPlots({ id: owner }: Caller, points: { x: number; y: number }[]) {
  const plots = points.map((point) => ({ ...point, owner, land: 9_000, paid: 2_000 }));
  return city.atomic((call) => call.insert('plots', plots));
}

function giveVehicles({ id: owner }: Caller, ...models: string[]) {
  const vehicles = models.map((model) => ({ owner, model, paid: 0 }));
  return city.atomic((call) => call.insert('vehicles', vehicles));
}

test.each(Object.keys(wishes))('a quoted price can always be paid: %s', async (name) => {
  const intents: PayIntent[] = [];
  for (const wish of (await wishes[name]?.()) ?? []) {
    const intent = await ben.empire_korl_intent(wish as never).catch(() => null);
    if (intent) intents.push(intent);
  }
  expect(intents.length).toBeGreaterThan(0);
  for (const intent of intents)
    expect(await bank.claim({ ref: intent.ref, tx: await bank.pay(intent) })).toMatchObject({ ok: true });
});

test('bids expire after a week', async () => {
  await ben.empire_offer_make({ p_kind: 'toy', p_id: 1, p_currency: 'coins', p_price: 1_000 });
  const [bid] = (await anna.empire_offers_mine()).in;
  city.wait(7 * 24 + 1);
  const answer = anna.empire_offer_answer({ p_id: bid?.id ?? 0, p_accept: true });
  await expect(answer).rejects.toThrow('no_offer');
});
