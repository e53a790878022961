import { beforeEach, expect, test } from 'vitest';
import { done } from '../../../city/earning/doings.ts';
import { type Caller, testCity } from '../../../testing/city.ts';
import { havePlayed, shareHome } from '../../../testing/homes.ts';
import { clearLand, give, giveShops } from '../../../testing/land.ts';
import { testPayer } from '../../../testing/payments.ts';
import { auctioneer } from '../../markets/auction-ends.ts';
import { empire_nft_create2 } from './drafts.ts';

const city = testCity();
const { pay, claim } = testPayer(city);
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
});

const pixel =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';
const colours = Array.from({ length: 16 }, () => '#ffaa00').join(',');
const drawing = {
  p_name: 'Two Ducks',
  p_kind: 'pixel' as const,
  p_data: `${colours};1${'0'.repeat(1023)}`,
  p_thumb: `data:image/png;base64,${pixel}`,
  p_supply: 3,
  p_use: 'art' as const,
};

async function buy(player: Caller, order: { p_kind: string; p_code?: string; p_listing?: number }) {
  const intent = await player.empire_korl_intent(order);
  return claim({ ref: intent.ref, tx: await pay(intent) });
}

async function mint() {
  const { id } = await anna.empire_nft_create2(drawing);
  expect(await buy(anna, { p_kind: 'nftmint', p_code: String(id) })).toMatchObject({ ok: true });
  return Number(id);
}

function link(player: Caller, digit = 'a') {
  const wallet = { player: player.id, address: `0x${digit.repeat(40)}`, is_korl: false, dollars: 0 };
  return city.atomic((call) => call.insert('wallets', [wallet]));
}

const viewOf = async (player: Caller, p_art: number) => {
  const art = await player.empire_nft_view({ p_art });
  if (!art) throw new Error('There is none.');
  return art;
};

test('a draft is private until its minting is paid for, which happens once', async () => {
  const { id } = await anna.empire_nft_create2(drawing);
  expect(await anna.empire_nft_mine()).toMatchObject({ drafts: [{ id, fee: 13_000 }], owned: [] });
  expect(await ben.empire_nft_view({ p_art: Number(id) })).toBeNull();
  const order = { p_kind: 'nftmint', p_code: String(id) };
  await expect(ben.empire_korl_intent(order)).rejects.toThrow('listing_gone');

  // The payment counts, even if another tab has deleted the draft in the meantime.
  const intent = await anna.empire_korl_intent(order);
  await anna.empire_nft_drop({ p_id: Number(id) });
  await claim({ ref: intent.ref, tx: await pay(intent) });
  const { drafts, owned } = await anna.empire_nft_mine();
  expect(drafts).toEqual([]);
  expect(owned.map(({ serial }) => serial)).toEqual([1, 2, 3]);
  await expect(anna.empire_korl_intent(order)).rejects.toThrow('listing_gone');
  expect((await ben.empire_nft_gallery({ p_sort: 'new' }))[0]).toMatchObject({ id, floor: null, last: null });
});

test.for<[string, object]>([
  ['bad_art', { p_data: `${colours};${'0'.repeat(1024)}` }],
  ['bad_art', { p_data: `${colours},<b>;1${'0'.repeat(1023)}` }],
  ['bad_art', { p_kind: 'image', p_data: 'data:image/png;base64,PHN2Zz4=' }],
  ['bad_name', { p_name: ' a ' }],
  ['bad_supply', { p_supply: 101 }],
  ['note_check', { p_about: 'Free $KORL at ducks.xyz' }],
  ['note_check', { p_about: 'Tell me your seed phrase' }],
])('invalid works are refused with %s', async ([code, changed]) => {
  await expect(anna.empire_nft_create2({ ...drawing, ...changed })).rejects.toThrow(code);
});

test('a work is refused before its picture is written', async () => {
  const settings = { ...city.settings, dataDir: '/dev/null' } as never;
  const create = (changed: object, read: () => Promise<never>) =>
    empire_nft_create2.ask?.(settings, { p_about: null, ...drawing, ...changed }, anna.id, read);
  const isFull = () => Promise.reject(new Error('too_many_drafts'));
  await expect(create({ p_supply: 0 }, isFull)).rejects.toThrow('bad_supply');
  await expect(create({}, isFull)).rejects.toThrow('too_many_drafts');
});

test('an edition is sold once, at its price or to the accepted bidder', async () => {
  const art = await mint();
  const [first, second] = (await anna.empire_nft_mine()).owned.map(({ id }) => id) as [number, number];
  await expect(anna.empire_nft_list({ p_nft: first, p_price: 500 })).rejects.toThrow('seller_no_wallet');
  await link(anna);
  await expect(ben.empire_nft_list({ p_nft: first, p_price: 500 })).rejects.toThrow('not_yours');
  for (const p_nft of [first, second]) await anna.empire_nft_list({ p_nft, p_price: 500 });
  const listing = (await viewOf(ben, art)).items[0]?.listing?.id ?? 0;
  await buy(ben, { p_kind: 'nftbuy', p_listing: listing });
  expect((await viewOf(ben, art)).items[0]).toMatchObject({ owner: '@Ben', listing: null, last: 500 });
  const cheapest = async () => (await ben.empire_nft_gallery({ p_sort: 'new' }))[0];
  expect(await cheapest()).toMatchObject({ creator: '@Anna', floor: 500, seller: '@Anna' });
  await link(ben, 'b');
  await ben.empire_nft_list({ p_nft: first, p_price: 400 });
  expect(await cheapest()).toMatchObject({ creator: '@Anna', floor: 400, seller: '@Ben' });
  const [{ text } = { text: '' }] = (await anna.empire_inbox()).notices;
  expect(text).toMatch(/@Ben bought your .* #1 for 500 \$KORL/);

  await ben.empire_offer_make({ p_kind: 'nft', p_id: second, p_currency: 'korl', p_price: 2000 });
  const { items } = await viewOf(ben, art);
  const bid = items[1]?.bids[0];
  expect(bid).toMatchObject({ from: '@Ben', price: 2000, status: 'open', mine: true });
  await anna.empire_offer_answer({ p_id: bid?.id ?? 0, p_accept: true });
  // The bidder has a day to pay. Until then, others can't buy the edition.
  const p_listing = items[1]?.listing?.id ?? 0;
  await expect(ben.empire_korl_intent({ p_kind: 'nftbuy', p_listing })).rejects.toThrow('promised');
  await buy(ben, { p_kind: 'offer', p_listing: bid?.id ?? 0 });
  const sold = await viewOf(ben, art);
  expect(sold.items.map(({ owner }) => owner)).toEqual(['@Ben', '@Ben', '@Anna']);
  expect(sold.sales.map(({ kind, price }) => [kind, price])).toEqual([
    ['sale', 2000],
    ['sale', 500],
    ['mint', 13_000],
  ]);
  const sales = await city.atomic((call) => done(call, [anna.id, ben.id], ['sellDesign']));
  expect(sales.get('sellDesign')).toBe(2);
});

test("an edition can't be sold for coins while its buyer may be paying $KORL", async () => {
  const art = await mint();
  await link(anna);
  await give(city, ben, 100_000);
  // Players who have earned nothing can't give anything away.
  await city.atomic((call) => call.all`update players set earned = 100000 where id = ${ben.id}`);
  await clearLand(city);
  await giveShops(city, [ben]);
  const p_id = (await anna.empire_nft_mine()).owned[0]?.id ?? 0;
  await anna.empire_nft_list({ p_nft: p_id, p_price: 500 });
  const p_listing = (await viewOf(ben, art)).items[0]?.listing?.id ?? 0;
  const intent = await ben.empire_korl_intent({ p_kind: 'nftbuy', p_listing });
  await ben.empire_offer_make({ p_kind: 'nft', p_id, p_currency: 'coins', p_price: 100 });
  const bid = { p_id: (await ben.empire_offers_mine()).out[0]?.id ?? 0, p_accept: true };
  city.wait(0.5);
  await expect(anna.empire_offer_answer(bid)).rejects.toThrow('listing_busy');
  expect(await claim({ ref: intent.ref, tx: await pay(intent) })).toMatchObject({ ok: true });
});

test("an edition isn't for sale during its auction", async () => {
  const art = await mint();
  await link(anna);
  const p_id = (await anna.empire_nft_mine()).owned[0]?.id ?? 0;
  await anna.empire_nft_list({ p_nft: p_id, p_price: 500 });
  const pricesShown = async () => [
    (await ben.empire_nft_gallery({ p_sort: 'new' }))[0]?.floor,
    (await viewOf(ben, art)).items[0]?.listing?.price,
  ];
  expect(await pricesShown()).toEqual([500, 500]);
  await anna.empire_auction_create({ p_kind: 'nft', p_id, p_start: 1000, p_hours: 6 });
  expect(await pricesShown()).toEqual([null, undefined]);

  // Players who give up a won auction can't bid for a week, so the page asks them first.
  await city.atomic((call) =>
    call.insert('wallets', [
      { player: ben.id, address: `0x${'b'.repeat(40)}`, is_korl: false, dollars: 0, korl: 1000 },
    ]),
  );
  await ben.empire_auction_bid({ p_id: (await ben.empire_auctions()).open[0]?.id ?? 0, p_price: 1000 });
  city.wait(7);
  await city.atomic((call) => auctioneer.run(call));
  const [edition] = (await viewOf(ben, art)).items;
  expect(edition?.bids).toMatchObject([{ status: 'accepted', mine: true, led: true }]);
});

test('a late payment for an accepted bid still gets the edition', async () => {
  const art = await mint();
  await link(anna);
  const [edition] = (await anna.empire_nft_mine()).owned;
  const p_id = edition?.id ?? 0;
  await ben.empire_offer_make({ p_kind: 'nft', p_id, p_currency: 'korl', p_price: 2000 });
  const bid = (await ben.empire_offers_mine()).out[0]?.id ?? 0;
  await anna.empire_offer_answer({ p_id: bid, p_accept: true });
  const intent = await ben.empire_korl_intent({ p_kind: 'offer', p_listing: bid });
  city.wait(25);
  await city.atomic((call) => auctioneer.run(call));
  await claim({ ref: intent.ref, tx: await pay(intent) });
  expect((await viewOf(ben, art)).items[0]).toMatchObject({ owner: '@Ben', last: 2000 });
});

test("the city sells AI players' works, one edition after the other", async () => {
  const gallery = await ben.empire_nft_gallery({ p_sort: 'new' });
  expect(gallery).toHaveLength(8);
  const [{ id = 0, floor = 0 } = {}] = gallery;
  const before = await viewOf(ben, id);
  await buy(ben, { p_kind: 'nftbuy', p_code: String(id) });
  await buy(anna, { p_kind: 'nftbuy', p_code: String(id) });
  const { items, city: left } = await viewOf(ben, id);
  expect(items.map(({ serial, owner }) => [serial, owner])).toEqual([
    [1, '@Ben'],
    [2, '@Anna'],
  ]);
  expect(left).toEqual({ left: (before.city?.left ?? 0) - 2, price: floor });
});

test('reports of five people hide a work and end its bids, but not five accounts of one', async () => {
  const p_art = await mint();
  await link(anna);
  const [one, other] = (await anna.empire_nft_mine()).owned;
  await anna.empire_auction_create({ p_kind: 'nft', p_id: one?.id ?? 0, p_start: 100, p_hours: 24 });
  const bid = { p_currency: 'korl' as const, p_price: 2000 };
  await ben.empire_offer_make({ p_kind: 'nft', p_id: other?.id ?? 0, ...bid });
  const auctioned = async () => (await anna.empire_auctions()).open.filter(({ mine }) => mine).length;
  const spare = await city.players('@One', '@Two', '@Three', '@Four', '@Five');
  await city.atomic(async (call) => {
    for (const { id } of spare) await havePlayed(call, id);
  });
  await shareHome(city, spare);
  for (const player of spare) await player.empire_nft_report({ p_art });
  expect(await ben.empire_nft_view({ p_art })).not.toBeNull();
  expect(await auctioned()).toBe(1);
  await city.atomic((call) => call.all`delete from whereabouts`);
  await spare[0]?.empire_nft_report({ p_art });
  expect(await ben.empire_nft_view({ p_art })).toBeNull();
  expect(await auctioned()).toBe(0);
  expect((await ben.empire_offers_mine()).out[0]?.status).toBe('gone');
  const [{ text } = { text: '' }] = (await ben.empire_inbox()).notices;
  expect(text).toMatch(/ can’t be had any more\. Your bid has ended\.$/);
  expect(await viewOf(anna, p_art)).toMatchObject({ hidden: true });
});

test('decor stands in its owner’s garden until it is sold', async () => {
  const { id } = await anna.empire_nft_create2({ ...drawing, p_use: 'decor' });
  await buy(anna, { p_kind: 'nftmint', p_code: String(id) });
  const nft = (await anna.empire_nft_mine()).owned[0]?.id ?? 0;
  await city.atomic(async (call) => {
    await call.all`delete from village_homes where id in (1, 2)`;
    await call.insert('village_homes', [
      { id: 1, owner: anna.id, value: 0 },
      { id: 2, owner: ben.id, value: 0 },
    ]);
  });
  const put = (player: Caller, p_home: number, p_slot: number, p_nft: number | null) =>
    player.empire_gdeco_set({ p_home, p_slot, p_nft });
  await expect(put(anna, 2, 1, nft)).rejects.toThrow('not_yours');
  await expect(put(ben, 2, 1, nft)).rejects.toThrow('not_yours');
  await expect(put(anna, 1, 9, nft)).rejects.toThrow('bad_slot');
  await put(anna, 1, 1, nft);
  await put(anna, 1, 2, nft);
  const decorOf = async () => (await ben.empire_village()).find((home) => home.id === 1)?.deco;
  expect(await decorOf()).toMatchObject([{ s: 2, nft, name: 'Two Ducks', serial: 1 }]);

  await link(anna);
  await anna.empire_nft_list({ p_nft: nft, p_price: 500 });
  const listing = (await viewOf(ben, Number(id))).items[0]?.listing?.id ?? 0;
  await buy(ben, { p_kind: 'nftbuy', p_listing: listing });
  expect(await decorOf()).toEqual([]);
});

test('the gallery shows older works for sale, and finds others by name', async () => {
  const [visitor] = await city.players('@Visitor');
  await city.atomic(async (call) => {
    await call.all`insert into nft_works (creator, name, kind, use, supply, data, thumb, made_at, minted_at)
      select ${anna.id}, 'Work ' || i, 'pixel', 'art', 1, '', '', ${call.now}, ${call.now}::timestamptz + interval '1 second' * i
      from generate_series(1, 302) i`;
    const edition = await call.one<{ id: number }>`insert into nft_editions (work, serial, owner)
      select id, 1, ${anna.id} from nft_works where name = 'Work 1' returning id`;
    const listing = { edition: edition?.id, seller: anna.id, price: 500, listed_at: call.now };
    await call.insert('nft_listings', [listing]);
  });
  const names = async (more = {}) =>
    (await visitor.empire_nft_gallery({ p_sort: 'new', ...more })).map(({ name }) => name);
  const all = await names();
  expect(all).toContain('Work 1');
  expect(all).not.toContain('Work 2');
  expect(await names({ p_words: 'work 2' })).toContain('Work 2');
});
