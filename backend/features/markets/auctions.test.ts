import { beforeEach, expect, test } from 'vitest';
import { petRules } from '../../../records/leisure/pets.ts';
import type { Ware } from '../../city/markets/wares/ware.ts';
import { wares } from '../../city/markets/wares/wares.ts';
import type { Player } from '../../define.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, enrich, give, wrongBalances } from '../../testing/land.ts';
import { testPayer } from '../../testing/payments.ts';
import { auctioneer } from './auction-ends.ts';

const city = testCity();
const bank = testPayer(city);
const toy = { p_kind: 'toy', p_id: 7 };
let owner: string;
/** Why the toy can't be sold now. */
let bound: string | null = null;
let anna: Caller;
let ben: Caller;
let cem: Caller;

/** A toy that the city sells for 5,000 coins. */
const toys: Ware = {
  async find(call) {
    return {
      owner: (await call.one<Player>`select * from players where id = ${owner}`) as Player,
      item: { name: 'Toy', icon: '🧸' },
      worth: 5_000,
      whyNot: async () => bound,
      async handOver(_, buyer) {
        owner = buyer.id;
      },
    };
  },
  of: async (call, { id }) => (id === owner ? [{ id: 7, thing: () => toys.find(call, 7) }] : []),
};
wares.set('toy', toys);

beforeEach(async () => {
  [anna, ben, cem] = await city.players('@Anna', '@Ben', '@Cem');
  owner = anna.id;
  const wallets = [anna, ben, cem].map(({ id }, index) => ({
    player: id,
    address: `0x${String(index + 1).repeat(40)}`,
    is_korl: false,
    dollars: 0,
    korl: 100_000,
  }));
  await city.atomic(async (call) => {
    await call.insert('wallets', wallets);
    await call.all`update players set earned = 100000, created_at = created_at - interval '30 days'
      where account is not null`;
  });
  for (const player of [anna, ben, cem]) await enrich(city, player, 60_000);
});

const noticesOf = async (player: Caller) => (await player.empire_inbox()).notices.map(({ text }) => text);
const endAuctions = () => city.atomic((call) => auctioneer.run(call));

async function payFor(buyer: Caller, offer = 0) {
  const intent = await buyer.empire_korl_intent({ p_kind: 'offer', p_listing: offer });
  return { intent, claim: await bank.claim({ ref: intent.ref, tx: await bank.pay(intent) }) };
}

/** Eva bids first for the toy, then Ben, and Cem bids most. */
async function outbidEva() {
  const [eva] = await city.players('@Eva');
  await anna.empire_auction_create({ ...toy, p_start: 30_000, p_hours: 6 });
  const p_id = (await ben.empire_auctions()).open[0]?.id ?? 0;
  await city.atomic((call) =>
    call.insert('auction_bids', [{ auction: p_id, bidder: eva.id, price: 30_000 }]),
  );
  await ben.empire_auction_bid({ p_id, p_price: 40_000 });
  await cem.empire_auction_bid({ p_id, p_price: 50_000 });
  return eva;
}

/** Gives Anna a fifth of a bakery that belongs to Dora. */
async function shareOfAnna() {
  const [dora] = await city.players('@Dora');
  await clearLand(city);
  await city.atomic(async (call) => {
    const shop = { item: 'bakery', rent_from: call.now, built_at: call.now };
    await call.insert('plots', [{ x: 40, y: 40, owner: dora.id, land: 9_000, paid: 2_000, ...shop }]);
    await call.all`insert into partners (building, player, pct, price, since)
      select building, ${anna.id}, 20, 1000, ${call.now} from plots where x = 40 and y = 40`;
  });
  const [share] = await dora.empire_partners_at({ p_x: 40, p_y: 40 });
  return { dora, p_kind: 'share', p_id: share?.id ?? 0 };
}

test("a partner's share goes to the higher of two bidders, who pays the partner", async () => {
  const { dora, ...share } = await shareOfAnna();
  await anna.empire_auction_create({ ...share, p_start: 1_000, p_hours: 6 });
  const [auction] = (await ben.empire_auctions()).open;
  expect(auction).toMatchObject({ seller: '@Anna', start: 1_000, top: null, bids: 0, leader: false });
  const p_id = auction?.id ?? 0;
  await ben.empire_auction_bid({ p_id, p_price: 1_001 });
  await expect(cem.empire_auction_bid({ p_id, p_price: 1_051 })).rejects.toThrow('bid_low');
  await cem.empire_auction_bid({ p_id, p_price: 1_052 });
  expect((await cem.empire_auctions()).open).toMatchObject([{ top: 1_052, bids: 2, leader: true }]);
  await expect(dora.empire_auction_bid({ p_id, p_price: 5_000 })).rejects.toThrow('own_business');
  await expect(anna.empire_auction_cancel({ p_id })).rejects.toThrow('has_bids');

  city.wait(6);
  await endAuctions();
  expect((await ben.empire_auctions()).won).toEqual([]);
  const [notice] = (await anna.empire_inbox()).notices;
  expect(notice?.text).toBe('🔨 Somebody won 20% of a Bakery for 1,052 $KORL. They have 24 hours to pay.');
  const [won] = (await cem.empire_auctions()).won;
  expect(won).toMatchObject({ price: 1_052, item: { name: '20% of a Bakery', spr: 'bakery' } });
  expect((await cem.empire_me()).to_pay).toMatchObject({ price: 1_052, won: true });
  const { intent, claim } = await payFor(cem, won?.offer);
  expect(intent).toMatchObject({ amount: '1052', to: `0x${'1'.repeat(40)}` });
  expect(claim).toEqual({ ok: true, kind: 'offer' });
  expect((await anna.empire_inbox()).settled).toContain(notice?.id);
  expect(await cem.empire_partners_at({ p_x: 40, p_y: 40 })).toMatchObject([{ partner: '@Cem', mine: true }]);
  expect((await cem.empire_auctions()).won).toEqual([]);
  expect((await cem.empire_auctions()).my_items).toMatchObject([{ kind: 'share' }]);
  expect(await wrongBalances(city)).toEqual([]);
});

test("players can't pay for two shares of one business", async () => {
  const { dora: _, ...share } = await shareOfAnna();
  await city.atomic(
    (call) => call.all`insert into partners (building, player, pct, price, since)
      select building, ${cem.id}, 10, 1000, ${call.now} from plots where x = 40 and y = 40`,
  );
  const parts = await ben.empire_partners_at({ p_x: 40, p_y: 40 });
  for (const { id: p_id } of parts)
    await ben.empire_offer_make({ ...share, p_id, p_currency: 'korl', p_price: 1_000 });
  for (const seller of [anna, cem])
    for (const { id: p_id } of (await seller.empire_offers_mine()).in)
      await seller.empire_offer_answer({ p_id, p_accept: true });
  const [first, second] = (await ben.empire_offers_mine()).out;
  const order = (p_listing = 0) => ben.empire_korl_intent({ p_kind: 'offer', p_listing });
  const { ref } = await order(first?.id);
  expect(await order(first?.id)).toMatchObject({ ref });
  await expect(order(second?.id)).rejects.toThrow('is_partner');
});

test('an unpaid win goes to the next bidder, at a lower price, and then back to its owner', async () => {
  await anna.empire_auction_create({ ...toy, p_start: 30_000, p_hours: 24 });
  const p_id = (await ben.empire_auctions()).open[0]?.id ?? 0;
  await cem.empire_auction_bid({ p_id, p_price: 30_000 });
  await ben.empire_auction_bid({ p_id, p_price: 90_000 });
  await cem.empire_auction_bid({ p_id, p_price: 99_000 });
  city.wait(24);
  await endAuctions();
  const [first] = (await cem.empire_auctions()).won;
  expect(first?.price).toBe(99_000);
  await expect(anna.empire_auction_create({ ...toy, p_start: 30_000, p_hours: 6 })).rejects.toThrow(
    'in_auction',
  );

  city.wait(24);
  await endAuctions();
  const late = cem.empire_korl_intent({ p_kind: 'offer', p_listing: first?.offer ?? 0 });
  await expect(late).rejects.toThrow('listing_gone');
  expect((await ben.empire_auctions()).won).toMatchObject([{ price: 30_000 }]);
  const [promised] = (await ben.empire_offers_mine()).out;
  await ben.empire_offer_cancel({ p_id: promised?.id ?? 0 });
  await endAuctions();
  expect(owner).toBe(anna.id);
  expect((await anna.empire_auctions()).my_items).toEqual([{ kind: 'toy', id: 7, item: expect.anything() }]);
  expect((await anna.empire_offers_mine()).in.map(({ status }) => status)).toEqual(['cancelled', 'not paid']);
});

test.each([
  ['doesn’t pay', async () => city.wait(24)],
  [
    'calls it off',
    async () => {
      const [won] = (await cem.empire_auctions()).won;
      await cem.empire_offer_cancel({ p_id: won?.offer ?? 0 });
    },
  ],
])('if the winner %s, the next bidder pays the lowest fair price', async (_, end) => {
  await anna.empire_auction_create({ ...toy, p_start: 100, p_hours: 6 });
  // Players can give away more when their shops have earned more.
  await city.atomic((call) => call.all`update players set earned = 10000 where id = ${anna.id}`);
  const p_id = (await ben.empire_auctions()).open[0]?.id ?? 0;
  const least = await ben.empire_auction_least({ p_id });
  await ben.empire_auction_bid({ p_id, p_price: least + 100 });
  await cem.empire_auction_bid({ p_id, p_price: least + 200 });
  city.wait(6);
  await endAuctions();
  await end();
  await endAuctions();
  expect((await ben.empire_auctions()).won).toMatchObject([{ price: least }]);
});

test('bids must be covered, and all bidders get a notice of the result', async () => {
  const [eva] = await city.players('@Eva');
  await anna.empire_auction_create({ ...toy, p_start: 30_000, p_hours: 6 });
  const p_id = (await ben.empire_auctions()).open[0]?.id ?? 0;
  await expect(cem.empire_auction_bid({ p_id, p_price: 100_001 })).rejects.toThrow('bid_uncovered');
  await city.atomic((call) =>
    call.insert('auction_bids', [{ auction: p_id, bidder: eva.id, price: 30_000 }]),
  );
  await ben.empire_auction_bid({ p_id, p_price: 40_000 });
  await cem.empire_auction_bid({ p_id, p_price: 90_000 });
  await city.atomic((call) => call.all`update wallets set korl = 5 where player = ${cem.id}`);
  city.wait(6);
  await endAuctions();
  expect((await ben.empire_auctions()).won).toHaveLength(1);
  for (const [bidder, text] of [
    [
      cem,
      '🔨 You bid most for Toy, but your wallet no longer held 90,000 $KORL. You can bid again a week later.',
    ],
    [eva, '🔨 Toy went to somebody else for 31,500 $KORL'],
  ] as const)
    expect(await noticesOf(bidder)).toContain(text);
  async function another(thing: number) {
    await anna.empire_auction_create({ ...toy, p_id: thing, p_start: 100, p_hours: 6 });
    return (await cem.empire_auctions()).open[0]?.id ?? 0;
  }
  await city.atomic((call) => call.all`update wallets set korl = 99999 where player = ${cem.id}`);
  await expect(cem.empire_auction_bid({ p_id: await another(8), p_price: 100 })).rejects.toThrow(
    'bid_unpaid',
  );
  city.wait(7 * 24);
  await cem.empire_auction_bid({ p_id: await another(9), p_price: 100 });
});

test("outbid players get a notice, and can keep bidding after a win that they can't pay", async () => {
  const eva = await outbidEva();
  city.wait(6);
  await endAuctions();
  expect((await cem.empire_offers_mine()).out).toMatchObject([{ status: 'accepted', led: true }]);
  await city.atomic((call) => call.all`update wallets set korl = 5 where player = ${ben.id}`);
  city.wait(24);
  await endAuctions();
  const lostNotice = '🔨 Toy went to somebody else for 50,000 $KORL';
  expect(await noticesOf(eva)).toContain(lostNotice);
  expect(await noticesOf(ben)).toEqual([
    '🔨 Whoever bid more for Toy didn’t pay, but your wallet no longer held 31,500 $KORL.',
    lostNotice,
  ]);
  await city.atomic((call) => call.all`update wallets set korl = 99999 where player = ${ben.id}`);
  await anna.empire_auction_create({ ...toy, p_id: 8, p_start: 100, p_hours: 6 });
  const next = { p_id: (await ben.empire_auctions()).open[0]?.id ?? 0, p_price: 100 };
  await expect(cem.empire_auction_bid(next)).rejects.toThrow('bid_unpaid');
  await ben.empire_auction_bid(next);
});

test('losing bidders learn the final price, and paying ends the reminder', async () => {
  const eva = await outbidEva();
  for (const hours of [6, 24]) {
    city.wait(hours);
    await endAuctions();
  }
  expect(await noticesOf(eva)).toEqual(['🔨 Toy went to somebody else for 31,500 $KORL']);
  const [due] = (await ben.empire_inbox()).notices;
  expect(due?.text).toBe('🎉 You won Toy. Pay 31,500 $KORL within 24 hours.');
  await payFor(ben, (await ben.empire_auctions()).won[0]?.offer);
  expect((await ben.empire_inbox()).settled).toContain(due?.id);
});

test("a win that another sale made impossible to pay doesn't block further bids", async () => {
  const auction = async () => {
    await anna.empire_auction_create({ ...toy, p_start: 1_000, p_hours: 6 });
    return { p_id: (await ben.empire_auctions()).open[0]?.id ?? 0, p_price: 1_000 };
  };
  await ben.empire_auction_bid(await auction());
  city.wait(6);
  await endAuctions();
  bound = 'in_shop';
  city.wait(24.1);
  await endAuctions();
  bound = null;
  expect(await ben.empire_auction_bid(await auction())).toBe(true);
});

test('a player with room for one pet can win two', async () => {
  const pet = { code: 'cat', name: 'Mia', active: false, fed_at: new Date() };
  const pets = [...Array(petRules.most - 1).fill(ben.id), anna.id, anna.id].map((owner) => ({
    ...pet,
    owner,
  }));
  await city.atomic((call) => call.insert('pets', pets));
  for (const { kind, id } of (await anna.empire_auctions()).my_items)
    if (kind === 'pet')
      await anna.empire_auction_create({ p_kind: kind, p_id: id, p_start: 1_000, p_hours: 6 });
  const { open } = await ben.empire_auctions();
  for (const { id: p_id } of open) await ben.empire_auction_bid({ p_id, p_price: 1_000 });
  city.wait(6);
  await endAuctions();
  const { won } = await ben.empire_auctions();
  expect(won).toHaveLength(2);
  for (const { offer } of won) expect((await payFor(ben, offer)).claim).toMatchObject({ ok: true });
});

test("players who can't bid are told why before they enter an amount", async () => {
  const [eva] = await city.players('@Eva');
  await anna.empire_auction_create({ ...toy, p_start: 30_000, p_hours: 6 });
  const p_id = (await ben.empire_auctions()).open[0]?.id ?? 0;
  await ben.empire_auction_bid({ p_id, p_price: 90_000 });
  expect(await cem.empire_auction_least({ p_id })).toBe(94_500);
  await city.atomic((call) => call.all`update wallets set korl = 94499 where player = ${cem.id}`);
  for (const [player, refusal] of [
    [eva, 'no_wallet'],
    [cem, 'bid_uncovered'],
    [anna, 'own_listing'],
  ] as const)
    await expect(player.empire_auction_least({ p_id })).rejects.toThrow(refusal);
});

test('auctions start at an allowed price, and each bidder sees their lowest bid', async () => {
  const earned = (player: Caller, coins: number) =>
    city.atomic((call) => call.all`update players set earned = ${coins} where id = ${player.id}`);
  const start = (p_start: number) => anna.empire_auction_create({ ...toy, p_start, p_hours: 6 });
  await earned(anna, 0);
  const { least } = await anna.empire_fair_prices(toy);
  await expect(start(100)).rejects.toThrow('price_low');
  await start(least);
  const [dear] = (await ben.empire_auctions()).open;
  expect(await ben.empire_auction_least({ p_id: dear?.id ?? 0 })).toBe(least);
  await anna.empire_auction_cancel({ p_id: dear?.id ?? 0 });

  await earned(anna, 100_000);
  await start(100);
  await earned(anna, 0);
  const p_id = (await ben.empire_auctions()).open[0]?.id ?? 0;
  await expect(ben.empire_auction_bid({ p_id, p_price: 100 })).rejects.toThrow('other_gives_too_much');
  const p_price = await ben.empire_auction_least({ p_id });
  expect(p_price).toBeGreaterThan(0.9 * least);
  await ben.empire_auction_bid({ p_id, p_price });
});

test('bids are limited to prices that the owner may accept, or refused with a reason', async () => {
  await give(city, ben, 200_000);
  const bid = { ...toy, p_currency: 'coins' } as const;
  const { least, most } = await ben.empire_offer_prices({ ...bid, p_least: 1 });
  await ben.empire_offer_make({ ...bid, p_price: least });
  await expect(ben.empire_offer_make({ ...bid, p_price: most + 1 })).rejects.toThrow(/too_much/);
  await ben.empire_offer_make({ ...bid, p_price: most });
  expect(await ben.empire_offer_prices({ ...bid, p_least: 5_000 })).toEqual({ least: 5_000, most });
  await city.atomic((call) => call.all`delete from wallets where player = ${anna.id}`);
  const inKorl = ben.empire_offer_prices({ ...toy, p_currency: 'korl', p_least: 1 });
  await expect(inKorl).rejects.toThrow('seller_no_wallet');
});

test("blocked players' bids are hidden and refused", async () => {
  const bid = () => ben.empire_offer_make({ ...toy, p_currency: 'coins', p_price: 5_500 });
  await give(city, ben, 20_000);
  await bid();
  expect((await anna.empire_me()).bid).toMatchObject({ from: '@Ben' });
  await anna.empire_block({ p_handle: '@Ben', p_on: true });
  expect((await anna.empire_me()).bid).toBe(null);
  await expect(bid()).rejects.toThrow('blocked');
});

test('a bid in the last second gives the others five more minutes', async () => {
  await anna.empire_auction_create({ ...toy, p_start: 30_000, p_hours: 6 });
  const p_id = (await ben.empire_auctions()).open[0]?.id ?? 0;
  const second = 1 / 3600;
  await ben.empire_auction_bid({ p_id, p_price: 30_000 });
  city.wait(6 - 2 * second);
  await cem.empire_auction_bid({ p_id, p_price: 40_000 });
  city.wait(4.9 / 60);
  await endAuctions();
  await ben.empire_auction_bid({ p_id, p_price: 50_000 });
  city.wait(5.2 / 60);
  await expect(cem.empire_auction_bid({ p_id, p_price: 60_000 })).rejects.toThrow('auction_over');
  await endAuctions();
  expect((await ben.empire_auctions()).won).toMatchObject([{ price: 50_000 }]);
});

test("a payment begun in time counts, and can't be cancelled meanwhile", async () => {
  await ben.empire_offer_make({ ...toy, p_currency: 'korl', p_price: 50_000 });
  const [offer] = (await anna.empire_offers_mine()).in;
  expect(offer, 'without a picture').toMatchObject({ pic: null, icon: '🧸' });
  const p_id = offer?.id ?? 0;
  expect(await anna.empire_offer_answer({ p_id, p_accept: true })).toEqual({ done: false });
  await expect(anna.empire_auction_create({ ...toy, p_start: 100, p_hours: 6 })).rejects.toThrow('promised');
  city.wait(23.95);
  const intent = await ben.empire_korl_intent({ p_kind: 'offer', p_listing: p_id });
  await expect(ben.empire_offer_cancel({ p_id })).rejects.toThrow('listing_busy');
  city.wait(0.1);
  await endAuctions();
  expect(await bank.claim({ ref: intent.ref, tx: await bank.pay(intent) })).toMatchObject({ ok: true });
  expect(owner).toBe(ben.id);
  expect((await ben.empire_offers_mine()).out).toMatchObject([{ status: 'sold', to: '@Anna' }]);
});

test.each([
  ['isn’t paid', () => city.wait(24)],
  ['is taken back', (p_id: number) => ben.empire_offer_cancel({ p_id })],
])('when an accepted bid %s, its owner gets a notice, and the reminder to pay ends', async (_, end) => {
  await ben.empire_offer_make({ ...toy, p_currency: 'korl', p_price: 5_000 });
  const [bid] = (await anna.empire_offers_mine()).in;
  await anna.empire_offer_answer({ p_id: bid?.id ?? 0, p_accept: true });
  const [due] = (await ben.empire_inbox()).notices;
  await end(bid?.id ?? 0);
  await endAuctions();
  expect(await noticesOf(anna)).toEqual(['📨 Nobody paid for Toy. It stays yours.']);
  expect((await ben.empire_inbox()).settled).toEqual([due?.id]);
});

test('accepting a bid in coins pays at once, ends other bids, and costs a fee', async () => {
  const [eva] = await city.players('@Eva');
  for (const player of [ben, cem, eva]) await give(city, player, 10_000);
  await eva.empire_offer_make({ ...toy, p_currency: 'coins', p_price: 5_000 });
  city.wait(8 * 24);
  const before = await balances();
  await ben.empire_offer_make({ ...toy, p_currency: 'coins', p_price: 5_500 });
  await cem.empire_offer_make({ ...toy, p_currency: 'coins', p_price: 6_000 });
  await cem.empire_offer_make({ ...toy, p_currency: 'coins', p_price: 6_200 });
  expect((await anna.empire_me()).bid).toEqual({
    from: '@Cem',
    what: 'Toy',
    price: 6_200,
    currency: 'coins',
  });
  const { in: bids } = await anna.empire_offers_mine();
  expect(bids.map(({ from, price, status }) => [from, price, status])).toEqual([
    ['@Cem', 6_200, 'open'],
    ['@Ben', 5_500, 'open'],
    ['@Cem', 6_000, 'cancelled'],
  ]);
  const answer = (p_id = 0, p_accept = true) => anna.empire_offer_answer({ p_id, p_accept });
  expect(await answer(bids[0]?.id)).toEqual({ done: true });
  expect(await noticesOf(ben)).toEqual(['📨 Toy went to somebody else. Your bid has ended.']);
  expect(await noticesOf(cem)).toEqual(['📨 @Anna accepted your bid of 6,200 ¢ for Toy.']);
  expect(await noticesOf(eva), 'whose bid ran out long ago').toEqual([]);
  await expect(answer(bids[1]?.id)).rejects.toThrow('no_offer');
  expect(owner).toBe(cem.id);
  expect((await balances()).map((coins, index) => coins - (before[index] ?? 0))).toEqual([5_890, 0, -6_200]);
  expect(await wrongBalances(city)).toEqual([]);
});

async function balances() {
  return (await Promise.all([anna, ben, cem].map((player) => player.empire_me()))).map(
    ({ balance }) => balance,
  );
}

test.each([
  ['bad_price', 99, 24],
  ['price_cap', 2_000_000_000, 24],
  ['bad_hours', 100, 25],
])('%s: no auction from %d $KORL on for %d hours', async (code, p_start, p_hours) => {
  await expect(anna.empire_auction_create({ ...toy, p_start, p_hours })).rejects.toThrow(code);
});

test('bids and auctions respect the limits for gifts', async () => {
  await give(city, ben, 2_000_000);
  const dear = ben.empire_offer_make({ ...toy, p_currency: 'coins', p_price: 1_500_000 });
  await expect(dear).rejects.toThrow('gives_too_much');
  const othersToy = ben.empire_auction_create({ ...toy, p_start: 100, p_hours: 6 });
  await expect(othersToy).rejects.toThrow('listing_gone');
});

test("shares of a business under construction can't be sold", async () => {
  const { dora: _, ...share } = await shareOfAnna();
  await city.atomic(
    (call) =>
      call.all`update plots set ready_at = ${new Date(call.now.getTime() + 60_000)} where x = 40 and y = 40`,
  );
  const bid = () => ben.empire_offer_make({ ...share, p_currency: 'korl', p_price: 100 });
  await expect(bid()).rejects.toThrow('still_building');
  city.wait(0.1);
  await bid();
});

test("an auction ends when its item is gone, which can't happen during a payment", async () => {
  const { dora, ...share } = await shareOfAnna();
  const buyBack = () => dora.empire_partner_end({ p_id: share.p_id });
  await ben.empire_offer_make({ ...share, p_currency: 'korl', p_price: 5_000 });
  const [offer] = (await ben.empire_offers_mine()).out;
  await anna.empire_offer_answer({ p_id: offer?.id ?? 0, p_accept: true });
  await ben.empire_korl_intent({ p_kind: 'offer', p_listing: offer?.id ?? 0 });
  await expect(buyBack()).rejects.toThrow('listing_busy');
  city.wait(1);
  await ben.empire_offer_cancel({ p_id: offer?.id ?? 0 });
  await cem.empire_offer_make({ ...share, p_currency: 'korl', p_price: 100 });
  await anna.empire_auction_create({ ...share, p_start: 100, p_hours: 6 });
  const p_id = (await ben.empire_auctions()).open[0]?.id ?? 0;
  await ben.empire_auction_bid({ p_id, p_price: 100 });
  await buyBack();
  expect((await ben.empire_auctions()).open).toEqual([]);
  for (const bidder of [ben, cem])
    expect(await noticesOf(bidder)).toEqual([
      '📨 20% of a Bakery can’t be had any more. Your bid has ended.',
    ]);
});
