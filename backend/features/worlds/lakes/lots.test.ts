import { beforeEach, expect, test } from 'vitest';
import { readHouse } from '../../../../records/houses/house-design.ts';
import { lakeNeighbours } from '../../../city/lakes/first-residents.ts';
import { addVipDays } from '../../../city/vips.ts';
import { type Caller, testCity } from '../../../testing/city.ts';
import { testPayer } from '../../../testing/payments.ts';

const city = testCity();
const bank = testPayer(city);
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
});

const lot = (listing: number) => ({ p_kind: 'hlot', p_listing: listing });

async function buy(player: Caller, id: number) {
  const intent = await player.empire_korl_intent(lot(id));
  return bank.claim({ ref: intent.ref, tx: await bank.pay(intent) });
}

test("ten AI players' houses at the lakes can be drawn by every page, and are sent once", async () => {
  const { lots, at } = await city.guest.empire_hl_all({});
  expect(lots).toHaveLength(10);
  expect(lots.filter(({ design }) => !readHouse(design))).toEqual([]);
  expect(lots.every(({ spent, mine }) => spent > 5_000 && !mine)).toBe(true);
  city.wait(0.02);
  const later = await anna.empire_hl_all({ p_since: at });
  expect(later.lots.filter((each) => 'design' in each)).toEqual([]);
  expect(Number(later.price) * Number(later.usd)).toBeCloseTo(3 * 0.95, 1);
  // Older cities get them, too. Players keep their lots.
  await city.atomic((call) => call.all`delete from lake_lots where id in (5, 9)`);
  await city.atomic((call) => call.all`update lake_lots set design = '{}' where id = 3`);
  await buy(anna, 5);
  await city.atomic((call) => lakeNeighbours.run(call));
  const renewed = (await anna.empire_hl_all({})).lots;
  expect(renewed.map(({ id }) => id)).toEqual(lots.map(({ id }) => id));
  expect(renewed.filter(({ mine }) => mine)).toMatchObject([{ id: 5, design: null }]);
  expect(renewed[0]).toMatchObject({ design: lots[0]?.design, owner: lots[0]?.owner });
});

test('open pages get houses saved by a server whose clock is behind', async () => {
  const built = (id: number, seconds: number) =>
    city.atomic(
      (call) => call.all`update lake_lots set design = '{"w":[[1,2,"h"]]}',
        changed_at = ${new Date(call.now.getTime() + 1000 * seconds)} where id = ${id}`,
    );
  city.wait(1);
  await built(3, 0);
  const { at } = await anna.empire_hl_all({});
  await built(9, -2);
  const { lots } = await anna.empire_hl_all({ p_since: at });
  expect(lots.find(({ id }) => id === 9)?.design).toEqual({ w: [[1, 2, 'h']] });
});

test('houses are visible even without a price for lots', async () => {
  const { chainNetwork } = city.settings;
  city.settings.chainNetwork = 'mainnet';
  const results = await Promise.allSettled([city.guest.empire_hl_all({}), anna.empire_hl_all({})]);
  city.settings.chainNetwork = chainNetwork;
  const expected = { lots: { length: 10 }, price: null, usd: null };
  expect(results).toMatchObject([{ value: expected }, { value: expected }]);
});

test('only one of two concurrent buyers is asked to pay for a lot', async () => {
  const wishes = await Promise.allSettled([anna.empire_korl_intent(lot(1)), ben.empire_korl_intent(lot(1))]);
  expect(wishes.map(({ status }) => status).sort()).toEqual(['fulfilled', 'rejected']);
  const [first, second] = wishes[0].status === 'fulfilled' ? [anna, ben] : [ben, anna];
  const before = await first.empire_me();
  expect(await buy(first, 1)).toEqual({ ok: true, kind: 'hlot' });
  await expect(second.empire_korl_intent(lot(1))).rejects.toThrow('listing_gone');
  expect((await first.empire_hl_all({})).lots).toContainEqual(
    expect.objectContaining({ id: 1, mine: true, design: null, spent: 0 }),
  );
  const { handle, value } = await first.empire_me();
  expect(value - before.value).toBe(37_500);
  // The boards are updated at once.
  const board = await city.atomic(
    (call) => call.one`select value from page.empire_board where handle = ${handle}`,
  );
  expect(board).toEqual({ value });
});

test('a lot that is paid for hours later is handed over while it is free and costs the same', async () => {
  const [own, sold] = [await anna.empire_korl_intent(lot(1)), await anna.empire_korl_intent(lot(2))];
  bank.chain.advance(86_400);
  expect(await bank.claim({ ref: own.ref, tx: await bank.pay(own) })).toEqual({ ok: true, kind: 'hlot' });
  city.wait(1);
  await buy(ben, 2);
  const late = { late: true, reason: 'listing_gone' };
  expect(await bank.claim({ ref: sold.ref, tx: await bank.pay(sold) })).toEqual(late);
});

test('a third lot ordered on the last VIP day is handed over', async () => {
  await city.atomic((call) => addVipDays(call, anna as never, 1));
  for (const id of [1, 2]) await buy(anna, id);
  city.wait(23.9);
  const third = await anna.empire_korl_intent(lot(4));
  const tx = await bank.pay(third);
  city.wait(0.2);
  expect(await bank.claim({ ref: third.ref, tx })).toEqual({ ok: true, kind: 'hlot' });
});

test.each([
  [0, 'max_homes'],
  [30, 'max_vip_homes'],
])('limits the lots of a player with %i days of VIP', async (days, code) => {
  if (days) await city.atomic((call) => addVipDays(call, anna as never, days));
  for (const id of [1, 2, 4].slice(0, days ? 3 : 2)) await buy(anna, id);
  await expect(anna.empire_korl_intent(lot(6))).rejects.toThrow(code);
  await expect(ben.empire_korl_intent(lot(39))).rejects.toThrow('bad_lot');
});
