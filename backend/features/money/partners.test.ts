import { beforeEach, expect, test } from 'vitest';
import { DAYS_TO_REPAIR } from '../../../records/damage.ts';
import { usualDay } from '../../city/economy/levels.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, enrich, give, wrongBalances } from '../../testing/land.ts';
import { newNoticesOf } from '../../testing/notices.ts';
import { testPayer } from '../../testing/payments.ts';
import { ruins } from '../building/ruins.ts';

const city = testCity();
const bank = testPayer(city);
const shop = { p_x: 40, p_y: 40 };
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  await clearLand(city);
  [anna, ben] = await city.players('@Anna', '@Ben');
  await settle(anna, 40, 40, 'lemonade');
  await settle(anna, 42, 40);
  for (const player of [anna, ben]) await enrich(city, player, 60_000);
  await city.atomic(
    (call) => call.all`update players set earned = 100000, created_at = created_at - interval '30 days'
      where account is not null`,
  );
});

function settle({ id: owner }: Caller, x: number, y: number, item?: string) {
  const building = item && { item, rent_from: new Date() };
  return city.atomic((call) =>
    call.insert('plots', [{ x, y, owner, land: 9_000, paid: 2_000, ...building }]),
  );
}

function invite(p_handle: string, p_pct: number, p_price = 1_000) {
  return anna.empire_partner_invite({ ...shop, p_handle, p_pct, p_price });
}

async function join(partner: Caller, p_pct: number, p_price = 1_000) {
  await invite((await partner.empire_me()).handle, p_pct, p_price);
  const [offer] = await partner.empire_partners_me();
  await partner.empire_partner_answer({ p_id: offer?.id ?? 0, p_accept: true });
  return offer?.id ?? 0;
}

async function balances(...players: Caller[]) {
  return (await Promise.all(players.map((player) => player.empire_me()))).map(({ balance }) => balance);
}

test('partners get their share of every payout, and a refund when the city buys the shop', async () => {
  const id = await join(ben, 20);
  expect(await balances(anna, ben)).toEqual([11_000, 9_000]);
  const rate = await anna.empire_rate({ px: 40, py: 40 });
  expect(rate).toBeGreaterThan(400);

  const due = [0.8 * rate, 0.2 * rate].map(Math.floor);
  const [forAnna = 0, forBen = 0] = due;
  city.wait(24);
  expect(await anna.empire_me()).toMatchObject({ pending: forAnna, rent: forAnna });
  expect(await anna.empire_collect()).toEqual({ amount: forAnna });
  expect(await balances(anna, ben)).toEqual([11_000 + forAnna, 9_000 + forBen]);

  city.wait(24);
  await anna.empire_move({ ...shop, p_tx: 42, p_ty: 40 });
  expect(await balances(anna, ben)).toEqual([11_000 + 2 * forAnna, 9_000 + 2 * forBen]);
  const [share] = await ben.empire_partners_me();
  expect(share).toMatchObject({
    id,
    status: 'active',
    i_own: false,
    x: 42,
    earned: 2 * forBen,
    price: 1_000,
  });

  city.wait(24);
  await anna.empire_sell_building({ p_x: 42, p_y: 40 });
  const refund = 0.6 * 5_000;
  expect(await balances(anna, ben)).toEqual([
    11_000 + 3 * forAnna + refund - 1_000,
    9_000 + 3 * forBen + 1_000,
  ]);
  expect(await ben.empire_partners_me()).toEqual([]);
  expect(await wrongBalances(city)).toEqual([]);
});

test("partners get a refund if the owner doesn't repair a burned shop", async () => {
  await join(ben, 20);
  await city.atomic(
    (call) =>
      call.all`update plots set damaged_at = ${call.now}, damage_kind = 'fire' where x = 40 and y = 40`,
  );
  city.wait(24 * DAYS_TO_REPAIR + 1);
  await city.atomic(ruins.run);
  expect(await balances(anna, ben)).toEqual([10_000, 10_000]);
  const notices = await city.atomic((call) => call.all`select text from notices where player = ${ben.id}`);
  expect(notices).toContainEqual({
    text: '🤝 @Anna’s Lemonade Stand is gone, and your 1,000 ¢ come back to you',
  });
});

test('the owner gets a notice of a new partner, and of the rent paid out before', async () => {
  city.wait(24);
  const { pending, balance } = await anna.empire_me();
  await join(ben, 20);
  expect(await anna.empire_me()).toMatchObject({ pending: 0, balance: balance + pending + 1_000 });
  const [notice] = await city.atomic(
    (call) => call.all<{ text: string }>`select text from notices
    where player = ${anna.id}`,
  );
  expect(notice?.text).toBe(
    `🤝 @Ben has 20% of your Lemonade Stand now, for 1,000 ¢, and you got the ${pending} ¢ of rent that waited there`,
  );
});

test('partners stay when a player buys the shop, and the new owner can buy them out', async () => {
  const [cem] = await city.players('@Cem');
  await city.atomic((call) => call.all`update players set earned = 100000 where id = ${cem.id}`);
  await join(ben, 20);
  await join(cem, 10, 0);
  await give(city, ben, 40_000);
  const price = 25_000;
  await anna.empire_list_sale2({ ...shop, p_price: price });
  const [listing] = (await anna.empire_me()).perks?.listings ?? [];
  city.wait(24);
  const before = await balances(anna, ben, cem);
  const rate = await anna.empire_rate({ px: 40, py: 40 });
  await ben.empire_buy_listing({ p_id: listing?.id ?? 0 });
  const after = await balances(anna, ben, cem);
  const shares = [0.7 * rate + 0.95 * price, 0.2 * rate - price, 0.1 * rate].map(Math.floor);
  expect(after.map((coins, index) => coins - (before[index] ?? 0))).toEqual(shares);

  // Ben's own part has ended, as players can't be their own partners.
  const [left, ...others] = await ben.empire_partners_me();
  expect(others).toEqual([]);
  expect(left).toMatchObject({ partner: '@Cem', owner: '@Ben', i_own: true, pct: 10 });
  await expect(anna.empire_partner_end({ p_id: left?.id ?? 0 })).rejects.toThrow('part_gone');
  await ben.empire_partner_end({ p_id: left?.id ?? 0 });
  expect(await cem.empire_partners_at(shop)).toEqual([]);
  expect(await wrongBalances(city)).toEqual([]);
});

test.each(['coins', 'korl'] as const)(
  'a partner who bought a share for %s from another gets its price back, or keeps it',
  async (p_currency) => {
    const [cem] = await city.players('@Cem');
    await settle(cem, 44, 40, 'bakery');
    await enrich(city, cem, 60_000);
    await city.atomic(async (call) => {
      await call.all`update players set earned = 100000, created_at = created_at - interval '30 days'
        where id = ${cem.id}`;
      const wallet = { is_korl: false, dollars: 0, korl: 100_000 };
      for (const [index, player] of [ben.id, cem.id].entries())
        await call.insert('wallets', [{ player, address: `0x${String(index + 1).repeat(40)}`, ...wallet }]);
    });
    const p_id = await join(ben, 20, 0);
    const [before] = await balances(cem);
    await cem.empire_offer_make({ p_kind: 'share', p_id, p_currency, p_price: 5_000 });
    const [bid] = (await ben.empire_offers_mine()).in;
    await ben.empire_offer_answer({ p_id: bid?.id ?? 0, p_accept: true });
    if (p_currency === 'korl') {
      const intent = await cem.empire_korl_intent({ p_kind: 'offer', p_listing: bid?.id ?? 0 });
      await expect(anna.empire_sell_building(shop)).rejects.toThrow('listing_busy');
      const { coins } = await anna.empire_sale_prices(shop);
      await anna.empire_list_sale2({ ...shop, p_price: coins.least });
      const [listing] = (await anna.empire_me()).perks?.listings ?? [];
      const buyOut = ben.empire_buy_listing({ p_id: listing?.id ?? 0 });
      await expect(buyOut, 'the part would end with it').rejects.toThrow('listing_busy');
      await bank.claim({ ref: intent.ref, tx: await bank.pay(intent) });
      city.wait(0.1);
      await expect(anna.empire_partner_end({ p_id })).rejects.toThrow('part_kept');
      return;
    }
    expect((await anna.empire_inbox()).notices[0]?.text).toBe('🤝 @Cem has 20% of your Lemonade Stand now');
    await expect(anna.empire_partner_end({ p_id, p_price: 0 }), 'as before').rejects.toThrow('price_changed');
    expect(await anna.empire_partners_me()).toMatchObject([{ partner: '@Cem', price: 5_000 }]);
    await anna.empire_partner_end({ p_id, p_price: 5_000 });
    expect(await balances(cem)).toEqual([before]);
    const [notice] = (await cem.empire_inbox()).notices;
    expect(notice?.text).toBe('🤝 @Anna bought your 20% of the Lemonade Stand back for 5,000 ¢');
    expect(await wrongBalances(city)).toEqual([]);
  },
);

/** Ben pays far more for his part than the shop is worth. Returns Cem, who can buy the shop. */
async function dearPart() {
  const [cem] = await city.players('@Cem');
  await city.atomic((call) => call.all`update players set earned = 5000000 where account is not null`);
  for (const player of [anna, ben, cem]) await enrich(city, player, 1_600_000);
  await give(city, ben, 200_000);
  await give(city, cem, 40_000);
  await join(ben, 5, 200_000);
  return cem;
}

test("a business's buyer owes its partners at most its value, and the seller all proceeds", async () => {
  const cem = await dearPart();
  await give(city, ben, -1 - (await ben.empire_me()).balance);
  await give(city, anna, -(await anna.empire_me()).balance);
  // She has uncollected rent in another shop.
  await settle(anna, 44, 40, 'bakery');
  await city.atomic(
    (call) => call.all`update plots set rent_from = rent_from - interval '1 day' where x = 44`,
  );
  await anna.empire_list_sale2({ ...shop, p_price: 10_000 });
  const { pending, perks } = await anna.empire_me();
  expect(pending).toBeGreaterThan(0);
  await cem.empire_buy_listing({ p_id: perks?.listings?.[0]?.id ?? 0 });
  expect(await balances(anna, ben)).toEqual([0, 9_499 + pending]);
  expect(await cem.empire_sell_building(shop)).toEqual({ back: 0 });
  expect(await wrongBalances(city)).toEqual([]);
});

test('the seller refunds what partners paid beyond that value', async () => {
  const cem = await dearPart();
  // She has spent most of it, so her partner has to wait for her income.
  await give(city, anna, 50_000 - (await anna.empire_me()).balance);
  await anna.empire_list_sale2({ ...shop, p_price: 10_000 });
  const [listing] = (await anna.empire_me()).perks?.listings ?? [];
  const [before = 0] = await balances(ben);
  await cem.empire_buy_listing({ p_id: listing?.id ?? 0 });
  expect(await balances(anna, ben)).toEqual([-137_500, before + 59_500]);
  expect((await ben.empire_inbox()).notices[0]?.text).toBe(
    '🤝 @Anna’s Lemonade Stand belongs to @Cem now · you keep your 5% · 197,000 ¢ of what you paid come back to you',
  );
  expect(await newNoticesOf(city, anna)).toContain(
    '🤝 The partners of your Lemonade Stand get 197,000 ¢ back from you',
  );
  const [bought = 0] = await balances(cem);
  expect(await cem.empire_sell_building(shop)).toEqual({ back: 0 });
  expect(await balances(cem, ben)).toEqual([bought, before + 62_500]);
  expect(await wrongBalances(city)).toEqual([]);
});

test('a partner who buys the business gets back what they paid for their part', async () => {
  await dearPart();
  await anna.empire_list_sale2({ ...shop, p_price: 10_000 });
  const [listing] = (await anna.empire_me()).perks?.listings ?? [];
  const [before = 0] = await balances(ben);
  await ben.empire_buy_listing({ p_id: listing?.id ?? 0 });
  expect(await balances(ben)).toEqual([before - 10_000 + 197_000]);
  expect(await ben.empire_partners_me()).toEqual([]);
  expect((await ben.empire_inbox()).notices[0]?.text).toBe(
    '🤝 197,000 ¢ that you paid for your part of @Anna’s Lemonade Stand come back to you',
  );
});

test("frequent collecting doesn't reduce a partner's share", async () => {
  await join(ben, 20, 0);
  const [before = 0] = await balances(ben);
  for (let minutes = 0; minutes < 60; minutes += 5) {
    city.wait(1 / 12);
    await anna.empire_collect();
  }
  const [after = 0] = await balances(ben);
  expect(after - before).toBe(Math.floor((0.2 * (await anna.empire_rate({ px: 40, py: 40 }))) / 24));
});

test('a business has four partners at most, who get 70 per cent of its rent', async () => {
  const others = await city.players('@Cem', '@Dora', '@Emil', '@Fatma');
  await city.atomic((call) => call.all`update players set earned = 100000 where account is not null`);
  for (const [index, other] of others.entries()) await join(other, index ? 5 : 49, 0);
  await expect(invite('@Ben', 5)).rejects.toThrow('share_full');
  const [last] = await anna.empire_partners_me();
  await others[3]?.empire_partner_end({ p_id: last?.id ?? 0 });
  await expect(invite('@Ben', 12)).rejects.toThrow('share_full');
  await invite('ben ', 11);
  expect(await anna.empire_partners_at(shop)).toHaveLength(3);
});

test.each([
  ['bad_pct', '@Ben', 4, 0],
  ['bad_pct', '@Ben', 50, 0],
  ['no_player', '@Nobody', 20, 0],
  ['own_business', '@Anna', 20, 0],
  ['neighbour_partner', 'neighbour', 20, 0],
  ['gets_too_much', '@Ben', 20, 500_000],
])('%s: %s is not invited to %d per cent for %d coins', async (code, name, pct, price) => {
  const neighbour = await city.atomic(
    (call) =>
      call.one<{
        handle: string;
      }>`select handle from players where is_neighbour and handle like '@%' limit 1`,
  );
  await expect(invite(name === 'neighbour' ? (neighbour?.handle ?? '') : name, pct, price)).rejects.toThrow(
    code,
  );
});

test('rich shops take no partners of low levels, and homes none at all', async () => {
  await settle(anna, 44, 40, 'techcampus');
  await settle(anna, 46, 40, 'house');
  const ask = (p_x: number) =>
    anna.empire_partner_invite({ p_x, p_y: 40, p_handle: '@Ben', p_pct: 40, p_price: 1_000 });
  await expect(ask(44)).rejects.toThrow('other_part_big');
  await expect(ask(46)).rejects.toThrow('no_partners');
});

test('the highest suggested price for a partner is accepted, but no higher one', async () => {
  await city.atomic((call) => call.all`update players set earned = 7600 where id = ${ben.id}`);
  const prices = (p_handle: string) => anna.empire_partner_prices({ ...shop, p_handle, p_pct: 10 });
  const { most } = await prices('@Ben');
  expect(most).toBeGreaterThan(0);
  await expect(invite('@Ben', 10, most + 1)).rejects.toThrow('other_gives_too_much');
  await invite('@Ben', 10, most);
  await expect(prices('@nobody')).rejects.toThrow('no_player');
});

test('prices of parts respect the limits for gifts, as owners may refund them', async () => {
  const [carl] = await city.players('@Carl');
  await enrich(city, carl, 60_000);
  await settle(carl, 44, 40, 'lemonade');
  await city.atomic((call) => call.all`update players set earned = 7600 where id = ${carl.id}`);
  const day = usualDay((await ben.empire_me()).level);
  await give(city, ben, day);
  const p_id = await join(ben, 10, day);
  const bid = () => carl.empire_offer_make({ p_kind: 'share', p_id, p_currency: 'coins', p_price: 1 });
  await bid();
  await city.atomic((call) => call.insert('favours', [{ player: carl.id, amount: 2.9 * day, at: call.now }]));
  await expect(bid()).rejects.toThrow('gets_too_much');
  const [offer] = (await ben.empire_offers_mine()).in;
  const answer = ben.empire_offer_answer({ p_id: offer?.id ?? 0, p_accept: true });
  await expect(answer).rejects.toThrow('bidder_not_fit');
});

test.each(['taken back', 'over with its shop', 'from somebody who blocks them'])(
  'invited players get a notice, but not if the invitation is %s',
  async (event) => {
    await invite('@Ben', 10);
    const offer = '🤝 @Anna offers you 10% of their Lemonade Stand for 1,000 ¢';
    expect(await newNoticesOf(city, ben)).toEqual([offer]);
    await city.atomic((call) => call.all`update notices set told = false where text = ${offer}`);
    const [part] = await anna.empire_partners_me();
    if (event === 'taken back') await anna.empire_partner_end({ p_id: part?.id ?? 0 });
    else if (event === 'over with its shop') await anna.empire_sell_building(shop);
    else await anna.empire_block({ p_handle: '@Ben', p_on: true });
    expect(await newNoticesOf(city, ben)).toEqual([]);
  },
);

test('blocking a player removes their invitation', async () => {
  await invite('@Ben', 10);
  expect((await ben.empire_me()).partner_offer).toMatchObject({ owner: '@Anna' });
  await ben.empire_block({ p_handle: '@Anna', p_on: true });
  expect((await ben.empire_me()).partner_offer).toBeNull();
  expect(await ben.empire_partners_me()).toEqual([]);
});
