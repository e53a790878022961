import { beforeEach, expect, test } from 'vitest';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, enrich, give, wrongBalances } from '../../testing/land.ts';
import { testPayer } from '../../testing/payments.ts';

const city = testCity();
const bank = testPayer(city);
const MINUTE = 1 / 60;
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  await clearLand(city);
  [anna, ben] = await city.players('@Anna', '@Ben');
  const plots = [0, 1, 2, 3].map((dx) => ({ x: 40 + dx, y: 48, owner: anna.id, land: 9_000, paid: 2_000 }));
  await city.atomic((call) => call.insert('plots', plots));
});

const at = (x: number) => ({ p_x: x, p_y: 48 });
const queue = (player: Caller) => player.empire_build_queue();

/** Gives her a shop that has paid rent and many coins. The next buildings take time. */
async function settle() {
  await anna.empire_build({ ...at(40), p_item: 'lemonade' });
  await anna.empire_collect();
  await enrich(city, anna, 500_000);
  await give(city, anna, 2_000_000);
}

test('the first shop opens at once, the second one a minute later', async () => {
  await give(city, anna, 50_000);
  await anna.empire_build({ ...at(40), p_item: 'lemonade' });
  expect(await queue(anna)).toEqual([]);
  const { pending } = await anna.empire_me();
  expect(pending).toBeGreaterThan(50);
  await anna.empire_build({ ...at(41), p_item: 'lemonade' });
  expect(await queue(anna)).toMatchObject([{ x: 41, y: 48, kind: 'build', mine: true }]);
  expect(await city.guest.empire_build_queue()).toMatchObject([{ x: 41, mine: false }]);
  expect(await anna.empire_rate({ px: 41, py: 48 })).toBe(0);
  await anna.empire_collect();
  city.wait(1.01 * MINUTE);
  expect(await queue(anna)).toEqual([]);
  city.wait(24);
  const rates = [await anna.empire_rate({ px: 40, py: 48 }), await anna.empire_rate({ px: 41, py: 48 })];
  const { amount } = await anna.empire_collect();
  expect(amount / ((rates[0] ?? 0) + (rates[1] ?? 0))).toBeCloseTo(1, 2);
});

test("a building under construction can't be changed or sold, and has no effect", async () => {
  await settle();
  const before = await anna.empire_rate({ px: 40, py: 48 });
  await anna.empire_build({ ...at(41), p_item: 'school' });
  expect(await anna.empire_rate({ px: 40, py: 48 })).toBe(before);
  await anna.empire_build({ ...at(42), p_item: 'restaurant' });
  const changes = [
    anna.empire_sell_building(at(42)),
    anna.empire_move({ ...at(42), p_tx: 43, p_ty: 48 }),
    anna.empire_rotate({ ...at(42), p_rot: 1 }),
    anna.empire_upgrade(at(42)),
    anna.empire_list_sale2({ ...at(42), p_price: 50_000 }),
    anna.empire_insure({ ...at(42), p_weeks: 1 }),
    anna.empire_partner_invite({ ...at(42), p_handle: '@Ben', p_pct: 10, p_price: 100 }),
    anna.empire_bank_mortgage({ ...at(42), p_item: 'house' }),
    anna.empire_sell_land(at(42)),
  ];
  for (const change of await Promise.allSettled(changes))
    expect(change).toMatchObject({ reason: { code: 'still_building' } });
  city.wait(10 * MINUTE);
  expect(await anna.empire_rate({ px: 40, py: 48 })).toBeGreaterThan(before);
  await anna.empire_rotate({ ...at(42), p_rot: 1 });
});

test('an upgrade pays out the uncollected rent, and the shop earns again afterwards', async () => {
  await settle();
  await anna.empire_build({ ...at(42), p_item: 'office' });
  city.wait(24);
  const { balance, pending } = await anna.empire_me();
  await anna.empire_upgrade(at(42));
  const now = await anna.empire_me();
  expect(now.balance + now.pending).toBeCloseTo(balance + pending - 95_000, -1);
  const [job] = await queue(anna);
  expect(job).toMatchObject({ x: 42, kind: 'upgrade' });
  await anna.empire_collect();
  // An upgrade for 95,000 coins takes 19 minutes.
  city.wait(18 * MINUTE);
  expect(await anna.empire_rate({ px: 42, py: 48 })).toBe(0);
  city.wait(2 * MINUTE);
  const rate = await anna.empire_rate({ px: 42, py: 48 });
  expect(rate).toBeGreaterThan(2_200);
  expect((await anna.empire_me()).pending).toBeLessThan((rate + 1_000) / 24);
  expect(await wrongBalances(city)).toEqual([]);
});

test('$KORL only finishes the construction that it was paid for', async () => {
  await settle();
  const order = { p_kind: 'rush', ...at(42) };
  await expect(anna.empire_korl_intent(order)).rejects.toThrow('built_already');
  await anna.empire_build({ ...at(42), p_item: 'restaurant' });
  await expect(ben.empire_korl_intent(order)).rejects.toThrow('not_yours');
  const cheap = await anna.empire_korl_intent(order);
  expect(Number(cheap.amount)).toBe(24);
  city.wait(9 * MINUTE);
  // The building has opened by now, and gets an upgrade, which takes longer.
  await anna.empire_upgrade(at(42));
  expect(await bank.claim({ ref: cheap.ref, tx: await bank.pay(cheap) })).toEqual({
    late: true,
    reason: 'built_already',
  });
  expect(await queue(anna)).toHaveLength(1);
  const refunds = await city.atomic((call) => call.all`select reason from refunds`);
  expect(refunds).toEqual([{ reason: 'built_already' }]);
  const next = await anna.empire_korl_intent(order);
  expect(next.ref).not.toBe(cheap.ref);
  expect(await bank.claim({ ref: next.ref, tx: await bank.pay(next) })).toEqual({ ok: true, kind: 'rush' });
  expect(await queue(anna)).toEqual([]);
  expect(await anna.empire_rate({ px: 42, py: 48 })).toBeGreaterThan(0);
});
