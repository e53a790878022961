import { beforeEach, expect, test } from 'vitest';
import { DAY } from '../../../records/time.ts';
import { itemByCode } from '../../city/economy/catalogue.ts';
import { newBuilding, placeBuilding } from '../../city/plots/buildings.ts';
import { type Point, squareFrom } from '../../city/plots/ground.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { shareHome } from '../../testing/homes.ts';
import { clearLand, enrich, give, openBuildings, wrongBalances } from '../../testing/land.ts';

const city = testCity();
const MALL = squareFrom({ x: 40, y: 40 }, 2);
const SHOP = { x: 43, y: 40 };
let anna: Caller;
let ben: Caller;
let carl: Caller;

function settle({ id: owner }: Caller, points: Point[], code?: string) {
  return city.atomic(async (call) => {
    await call.insert(
      'plots',
      points.map(({ x, y }) => ({ x, y, owner, land: 9_000, paid: 1_000 })),
    );
    const item = itemByCode.get(code ?? '');
    if (item) await placeBuilding(call, points, newBuilding(item, call.now));
  });
}

function rowOf(length: number, y: number) {
  return Array.from({ length }, (_, index) => ({ x: 40 + (index % 7), y: y + Math.floor(index / 7) }));
}

beforeEach(async () => {
  [anna, ben, carl] = await city.players('@Anna', '@Ben', '@Carl');
  await clearLand(city);
  await settle(anna, MALL, 'mall');
  await settle(ben, [SHOP], 'gym');
  await city.atomic((call) => call.all`update players set earned = 1000000 where account is not null`);
  for (const player of [anna, ben, carl]) {
    await enrich(city, player, 2_000_000);
    await give(city, player, 2_000_000);
  }
});

interface Offer {
  give?: Point[];
  get?: Point[];
  pay?: number;
  ask?: number;
  to?: string;
  shown?: string[];
}

function offer(from: Caller, { give: gives = [], get = [], pay = 0, ask = 0, to = '@Anna', shown }: Offer) {
  const pairs = (points: Point[]) => points.map(({ x, y }) => [x, y]);
  return from.empire_trade_offer({
    p_to: to,
    p_give_plots: pairs(gives),
    p_get_plots: pairs(get),
    p_give_coins: pay,
    p_get_coins: ask,
    p_note: 'Hello',
    ...(shown && { p_shown: shown }),
  });
}

async function received(player: Caller) {
  return (await player.empire_trade_list()).filter(({ mine, status }) => !mine && status === 'open');
}

function ownersOf(points: Point[]) {
  return city.atomic(async (call) => {
    const plots = await call.all<{ owner: string; paid: number }>`select owner, paid from plots
      where (x, y) in (select x, y from json_to_recordset(${JSON.stringify(points)}) as asked (x int, y int))`;
    return [...new Set(plots.map(({ owner, paid }) => `${owner} ${paid}`))];
  });
}

test('a shop and coins are traded for a mall on four plots, which ends an older offer', async () => {
  const [corner] = MALL;
  await offer(carl, { get: corner ? [corner] : [], pay: 950_000 });
  await offer(ben, { give: [SHOP], get: MALL, pay: 900_000 });
  city.wait(24);
  const [fromBen, fromCarl] = await received(anna);
  expect(fromBen).toMatchObject({ from: '@Ben', give_coins: 900_000, note: 'Hello' });
  expect(fromBen).toMatchObject({ get_plots: [[41, 41, 'mall']], give_plots: [[43, 40, 'gym']] });
  expect((await anna.empire_me()).trade).toEqual({ from: '@Ben', kind: 'plots' });
  const before = await Promise.all([anna, ben, carl].map((player) => player.empire_me()));
  const answers = [fromBen, fromCarl].map((trade) =>
    anna.empire_trade_answer({ p_id: trade?.id ?? 0, p_accept: true }),
  );
  const [done, late] = await Promise.allSettled(answers);
  expect(done).toMatchObject({ value: { status: 'done' } });
  expect(late).toMatchObject({ reason: { code: 'trade_plot_gone' } });

  expect(await ownersOf(MALL)).toEqual([`${ben.id} 1000`]);
  expect(await ownersOf([SHOP])).toEqual([`${anna.id} 1000`]);
  const after = await Promise.all([anna, ben, carl].map((player) => player.empire_me()));
  const [rentOfMall = 0, rentOfShop = 0] = before.map(({ pending }) => pending);
  expect(rentOfMall).toBeGreaterThan(10_000);
  const earned = after.map(({ balance }, index) => balance - (before[index]?.balance ?? 0));
  expect(earned).toEqual([rentOfMall + 855_000, rentOfShop - 900_000, 0]);
  expect(after.map(({ pending }) => pending)).toEqual([0, 0, 0]);
  // Coins from other players don't count as income.
  expect((await anna.empire_wallstreet()).me?.week).toMatchObject({ rent: rentOfMall, bourseway: 0 });
  expect(await wrongBalances(city)).toEqual([]);
  expect((await carl.empire_trade_list()).map(({ status }) => status)).toEqual(['expired']);
});

test('an offer ends if its building changes', async () => {
  await offer(ben, { give: [SHOP], get: MALL, pay: 900_000 });
  const [trade] = await received(anna);
  await ben.empire_sell_building({ p_x: SHOP.x, p_y: SHOP.y });
  const accept = () => anna.empire_trade_answer({ p_id: trade?.id ?? 0, p_accept: true });
  await expect(accept()).rejects.toThrow('trade_gone');
  await ben.empire_build({ p_x: SHOP.x, p_y: SHOP.y, p_item: 'gym' });
  await expect(accept()).rejects.toThrow('trade_gone');
  expect(await received(anna)).toEqual([]);
});

test('improving a shop or a house ends offers of it', async () => {
  const place = { p_x: SHOP.x, p_y: SHOP.y };
  const house = { g: 'r'.repeat(64), f: 1, w: '#f2ede4', r: '#3b4252' };
  async function offerAndImprove(improve: () => Promise<unknown>) {
    await offer(ben, { give: [SHOP], get: MALL, pay: 900_000 });
    const [trade] = await received(anna);
    expect(trade).toBeDefined();
    await improve();
    await openBuildings(city);
    const accept = anna.empire_trade_answer({ p_id: trade?.id ?? 0, p_accept: true });
    await expect(accept).rejects.toThrow('trade_gone');
    expect(await received(anna)).toEqual([]);
  }
  await offerAndImprove(() => ben.empire_upgrade(place));
  await city.atomic(
    (call) => call.all`update plots set item = 'custom', upg = 0, design = ${house}, custom_cost = 30600
      where x = ${SHOP.x} and y = ${SHOP.y}`,
  );
  await offerAndImprove(() => ben.empire_build_custom({ ...place, p_design: { ...house, f: 3 } }));
});

test('an offer for a building that is gone is refused', async () => {
  const wish = { get: MALL.slice(0, 1), pay: 9_000, shown: ['mall 0'] };
  await offer(ben, { ...wish, pay: 900_000 });
  await anna.empire_sell_building({ p_x: 41, p_y: 41 });
  await expect(offer(ben, wish)).rejects.toThrow('trade_changed');
  await offer(ben, { ...wish, shown: [''] });
});

test('an offered business shows how much of its rent its partners get', async () => {
  await city.atomic(
    (call) => call.all`insert into partners (building, player, pct, price, since)
      select building, ${carl.id}, 40, 1000, ${call.now} from plots where x = ${SHOP.x} and y = ${SHOP.y}`,
  );
  await offer(ben, { give: [SHOP], ask: 100 });
  expect((await received(anna))[0]?.give_plots).toEqual([[SHOP.x, SHOP.y, 'gym', 40]]);
});

test('only the receiver can accept or decline, and the sender cancel, within three days', async () => {
  for (let count = 0; count < 5; count++) await offer(ben, { pay: 100 + count });
  await expect(offer(ben, { pay: 100 })).rejects.toThrow('too_many_trades');
  const [first, second, third] = await received(anna);
  const answer = (player: Caller, trade: typeof first, p_accept: boolean) =>
    player.empire_trade_answer({ p_id: trade?.id ?? 0, p_accept });
  await expect(answer(carl, first, true)).rejects.toThrow('trade_gone');
  await expect(answer(ben, first, true)).rejects.toThrow('trade_gone');
  expect(await answer(ben, first, false)).toEqual({ status: 'cancelled' });
  expect(await answer(anna, second, false)).toEqual({ status: 'declined' });
  await offer(ben, { pay: 100 });
  city.wait(73);
  await expect(answer(anna, third, true)).rejects.toThrow('trade_gone');
  expect(await received(anna)).toEqual([]);
  await offer(ben, { pay: 100 });
});

test("making an offer doesn't reveal the other player's balance", async () => {
  await give(city, ben, -(await ben.empire_me()).balance);
  await offer(anna, { give: MALL, ask: 900_000, to: '@Ben' });
});

test.each([
  ['@Anna', 'gives_too_much'],
  ['@Dan', 'other_gets_too_much_at_once'],
])('the suggested maximum of coins for %s is accepted, but not more', async (to, refusal) => {
  await city.players('@Dan');
  const most = (await ben.empire_may_give({ p_to: to })) ?? 0;
  expect(most).toBeGreaterThan(0);
  await expect(offer(ben, { pay: most + 1, to })).rejects.toThrow(refusal);
  await offer(ben, { pay: most, to });
});

test('the suggested maximum is also right for housemates', async () => {
  await shareHome(city, [anna, ben]);
  expect(await ben.empire_may_give({ p_to: '@Anna' })).toBe(0);
  await expect(offer(ben, { pay: 100 })).rejects.toThrow('same_network');
  await city.atomic((call) => call.all`update players set earned = 2000000 where id = ${ben.id}`);
  await offer(ben, { pay: (await ben.empire_may_give({ p_to: '@Anna' })) ?? 0 });
});

const FIELD = rowOf(11, 48);
const YARD = squareFrom({ x: 44, y: 44 }, 3);

test.each([
  ['trade_self', 'nobody trades with themselves', () => offer(anna, { pay: 100 })],
  ['bad_trade', 'nothing on either side', () => offer(ben, {})],
  ['bad_trade', 'coins below zero', () => offer(ben, { pay: -5 })],
  ['bad_trade', 'an eleventh plot', () => offer(ben, { give: FIELD })],
  ['bad_trade', 'a mall counts all its plots', () => offer(ben, { get: [...MALL, ...YARD.slice(0, 7)] })],
  ['trade_plot_gone', "somebody else's plot", () => offer(ben, { get: [SHOP] })],
  ['no_coins', 'more coins than the player has', () => offer(ben, { pay: 3_000_000 })],
  ['gets_too_much', 'a mall for nothing', () => offer(carl, { get: MALL })],
  ['gives_too_much', 'a spare account gives all it has', () => offer(carl, { pay: 1_900_000 })],
])('%s: %s', async (code, _, offering) => {
  await settle(ben, FIELD);
  await settle(anna, YARD);
  await expect(offering()).rejects.toThrow(code);
});

/** Changes the city between an offer and its answer. */
type Change = () => Promise<unknown>;

const listed: Change = () => anna.empire_list_sale2({ p_x: 40, p_y: 40, p_price: 900_000 });
const damaged: Change = () =>
  city.atomic(
    (call) => call.all`update plots set damaged_at = ${call.now} where item = 'mall' and owner = ${anna.id}`,
  );
const clanBlock: Change = () =>
  city.atomic((call) => call.all`update clans set block = 50 where id = (select min(id) from clans)`);

test.each<[string, string, Change]>([
  ['listed', 'the own mall is on the market', listed],
  ['damaged', 'the own mall has burned', damaged],
  ['clan_district', "the shop's block belongs to a clan by now", clanBlock],
  ['max_tiles', 'the own level has no room', () => settle(anna, rowOf(28, 48))],
  ['trade_max_tiles_them', 'the other one has no room', () => settle(ben, rowOf(28, 48))],
  ['trade_no_coins_them', 'the other one has spent the coins', () => give(city, ben, -1_500_000)],
])('accepting an offer too late changes nothing, %s: %s', async (code, _, change) => {
  await offer(ben, { give: [SHOP], get: MALL, pay: 900_000 });
  const [trade] = await received(anna);
  await change();
  await expect(anna.empire_trade_answer({ p_id: trade?.id ?? 0, p_accept: true })).rejects.toThrow(code);
  expect(await ownersOf(MALL)).toEqual([`${anna.id} 1000`]);
  expect(await ownersOf([SHOP])).toEqual([`${ben.id} 1000`]);
});

test("lists today's trade before expired offers", async () => {
  const side = { plots: [], coins: 1 };
  await city.atomic(async (call) => {
    const common = { sender: ben.id, receiver: anna.id, kind: 'plots', gives: side, gets: side };
    const longAgo = new Date(call.now.getTime() - 10 * DAY);
    await call.insert('player_trades', [
      ...Array.from({ length: 60 }, () => ({ ...common, made_at: longAgo, status: 'open' })),
      { ...common, made_at: call.now, status: 'done' },
    ]);
  });
  expect((await anna.empire_trade_list())[0]).toMatchObject({ status: 'done' });
});
