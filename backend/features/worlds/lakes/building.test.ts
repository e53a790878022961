import { beforeEach, expect, test } from 'vitest';
import type { HouseDesign, Wall } from '../../../../records/houses/house-design.ts';
import { removeWork } from '../../../city/creations/standing.ts';
import { firstHouses } from '../../../content/lakes/first-houses.ts';
import { type Caller, testCity } from '../../../testing/city.ts';
import { wrongBalances } from '../../../testing/land.ts';
import { testPayer } from '../../../testing/payments.ts';

const city = testCity();
const bank = testPayer(city);
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
  await city.atomic(async (call) => {
    await call.all`insert into lake_lots (id, owner, land, changed_at) values (1, ${anna.id}, 37500, ${call.now})`;
    await call.pay(anna.id, 100_000, 'gift');
  });
});

/** A wall costs 120 coins. */
const walls = (count: number): HouseDesign => ({
  w: Array.from({ length: count }, (_, index): Wall => [index % 10, Math.floor(index / 10), 'h']),
});
const save = (design: unknown, player = anna) =>
  player.empire_hl_save({ p_id: 1, p_design: design as never });
const quote = async (design: HouseDesign) => {
  const { token } = await anna.empire_hl_quote({ p_id: 1, p_design: design as never });
  return anna.empire_korl_intent({ p_kind: 'hbuild', p_code: token });
};
const lot = async () => (await anna.empire_hl_all({})).lots.find(({ id }) => id === 1);

test('only additions cost coins, even if two tabs save at the same moment', async () => {
  const { balance, value } = await anna.empire_me();
  const tabs = await Promise.all([save(walls(10)), save(walls(10))]);
  expect(tabs.map(({ paid }) => paid).sort()).toEqual([0, 1_200]);
  expect(await save(walls(4))).toEqual({ paid: 0, spent: 1_200 });
  expect(await save(walls(11))).toEqual({ paid: 120, spent: 1_320 });
  expect((await lot())?.design?.w).toHaveLength(11);
  expect(await anna.empire_me()).toMatchObject({ balance: balance - 1_320, value: value + 1_320 });
  expect(await wrongBalances(city)).toEqual([]);
});

const [, waterside] = firstHouses;
const full = (code: string) =>
  Array.from({ length: 100 }, (_, cell) => [cell % 10, Math.floor(cell / 10), code]);
const storey = {
  w: walls(100).w,
  o: walls(100).w?.map((wall) => [...wall, 'window']),
  f: full('f_wood'),
  g: full('chair'),
};
test.each([
  [
    'bad_design',
    {
      g: [
        [0, 0, 'sofa'],
        [0, 0, 'sofa'],
      ],
    },
  ],
  ['bad_design', { g: [[0, 0, 'castle']] }],
  ['level_locked', waterside?.design],
  ['level_locked', { l4: {} }],
  ['house_big', { ...storey, l2: storey, l3: storey, l4: storey }],
])('refuses an invalid house with %s', async (code, design) => {
  await expect(save(design)).rejects.toThrow(code);
  await expect(anna.empire_hl_quote({ p_id: 1, p_design: design as never })).rejects.toThrow(code);
});

test("a house saved on another device isn't replaced before its owner has seen it", async () => {
  await save(walls(4));
  const house = { p_id: 1, p_design: walls(5) as never };
  for (const ask of [anna.empire_hl_save, anna.empire_hl_quote])
    await expect(ask({ ...house, p_seen: {} })).rejects.toThrow('house_changed');
  const p_seen = (await lot())?.design as never;
  expect(await anna.empire_hl_save({ ...house, p_seen })).toMatchObject({ paid: 120 });
});

test("players can't build on others' lots, or use others' quotes", async () => {
  await expect(save(walls(4), ben)).rejects.toThrow('not_your_lot');
  const { token } = await anna.empire_hl_quote({ p_id: 1, p_design: walls(4) as never });
  await expect(ben.empire_korl_intent({ p_kind: 'hbuild', p_code: token })).rejects.toThrow('price_old');
});

test('a house paid for in $KORL stands as it was when the price was asked', async () => {
  const { value } = await anna.empire_me();
  // 3,000 coins are 2 dollars, at 0.0004 dollars for a $KORL.
  const intent = await quote(walls(25));
  expect(Math.abs(Number(intent.amount) - 5_000)).toBeLessThan(1_000);
  expect((await quote(walls(25))).ref).toBe(intent.ref);
  expect(await bank.claim({ tx: await bank.pay(intent) })).toEqual({ ok: true });
  expect(await lot()).toMatchObject({ spent: 3_000, design: walls(25) });
  expect((await anna.empire_me()).value).toBe(value + 3_000);
  await expect(quote(walls(25))).rejects.toThrow('nothing_due');
});

test('a house saved during a payment stays, and the payment counts towards it', async () => {
  const first = await quote(walls(25));
  const tx = await bank.pay(first);
  city.wait(0.02);
  expect(await save(walls(10))).toEqual({ paid: 1_200, spent: 1_200 });
  await bank.claim({ tx });
  expect(await lot()).toMatchObject({ spent: 4_200, design: walls(10) });
});

test('a house that is paid for while another was placed over it waits below', async () => {
  const tx = await bank.pay(await quote(walls(25)));
  await city.atomic(async (call) => {
    const work = await call.one<{
      id: number;
    }>`insert into creations (creator, kind, name, data, card, picture, made_at)
      values (${anna.id}, 'house', 'Cabin', '{}', '{}', '', ${call.now}) returning id`;
    await call.all`update lake_lots set own_design = design, design = ${JSON.stringify(walls(3))}, work = ${work?.id}
      where id = 1`;
  });
  await bank.claim({ tx });
  expect(await lot()).toMatchObject({ spent: 3_000, design: walls(3) });
  await city.atomic(async (call) => {
    const placed = await call.one<{ work: number }>`select work from lake_lots where id = 1`;
    await removeWork(call, Number(placed?.work));
  });
  expect(await lot()).toMatchObject({ design: walls(25) });
});

test('of two payments on their way, the later house stands, whichever arrives first', async () => {
  const first = await quote(walls(10));
  city.wait(0.02);
  const second = await quote(walls(20));
  await bank.claim({ tx: await bank.pay(first) });
  await bank.claim({ tx: await bank.pay(second) });
  expect(await lot()).toMatchObject({ spent: 3_600, design: walls(20) });
});
