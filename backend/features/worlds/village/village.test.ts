import { beforeEach, expect, test } from 'vitest';
import { type Caller, testCity } from '../../../testing/city.ts';
import { clearLand, give, wrongBalances } from '../../../testing/land.ts';
import { testPayer } from '../../../testing/payments.ts';
import { moveFood } from '../../leisure/pantry.ts';

const city = testCity();
const bank = testPayer(city);
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  await clearLand(city);
  [anna, ben] = await city.players('@Anna', '@Ben');
  for (const [index, { id: owner }] of [anna, ben].entries())
    await city.atomic((call) =>
      call.fill('plots', [
        { x: 43, y: 42 + 8 * index, owner, land: 9_000, paid: 2_000, item: 'lemonade', rent_from: call.now },
      ]),
    );
});

async function buy(player: Caller, id: number, p_kind = 'vhome') {
  const intent = await player.empire_korl_intent({ p_kind, p_listing: id });
  return bank.claim({ ref: intent.ref, tx: await bank.pay(intent) });
}

const home = async (id: number, player: Caller = anna) => (await player.empire_village())[id - 1];

test('a farmhouse feeds its owner for a week, from the first seeds to twelve trucks a day', async () => {
  const { value } = await anna.empire_me();
  expect(await buy(anna, 5)).toMatchObject({ ok: true });
  expect(await home(5)).toMatchObject({ owner: '@Anna', mine: true, size: 'M', beds: 9, garden: [] });
  expect((await anna.empire_me()).value - value).toBe(300_000);
  expect((await anna.empire_tourism_me()).parts.farm).toBe(1_500);
  await give(city, anna, 50_000);
  const { balance } = await anna.empire_me();
  let [paid, got] = [0, 0];
  const at = { p_home: 5 };
  for (const [code, cost] of [
    ['hen', 600],
    ['popper', 2_000],
  ] as const) {
    await anna.empire_farm_buy({ p_code: code });
    paid += cost;
  }
  for (let day = 1; day <= 7; day++) {
    for (const crops of [
      ['carrot', 25],
      ['corn', 40],
      ['tomato', 50],
    ] as const) {
      for (let bed = 1; bed <= 9; bed++) await anna.empire_plant({ ...at, p_bed: bed, p_crop: crops[0] });
      paid += 9 * crops[1];
      await expect(anna.empire_plant({ ...at, p_bed: 1, p_crop: 'corn' })).rejects.toThrow('bed_busy');
      city.wait(8);
      await anna.empire_harvest({ ...at, p_bed: null });
      if (crops[0] !== 'corn') continue;
      await anna.empire_farm_feed({ p_code: 'hen' });
      await expect(anna.empire_farm_feed({ p_code: 'hen' })).rejects.toThrow('farm_busy');
      await expect(anna.empire_farm_collect({ p_code: 'hen' })).rejects.toThrow('farm_working');
    }
    expect(await anna.empire_farm_collect({ p_code: 'hen' })).toEqual({ product: 'egg', qty: 1 });
    // Whatever else the trucks want has come from elsewhere.
    await city.atomic((call) =>
      moveFood(call, anna.id, { egg: 99, popcorn: 99, lettuce: 99, corn: 99, carrot: 99, tomato: 99 }),
    );
    for (let truck = 1; truck <= 12; truck++) {
      const [order] = (await anna.empire_farm_me()).orders;
      const p_slot = order?.slot ?? 0;
      expect(await anna.empire_order_fill({ p_slot })).toEqual({ reward: order?.reward });
      await expect(anna.empire_order_fill({ p_slot })).rejects.toThrow(
        truck < 12 ? 'truck_gone' : 'order_cap',
      );
      got += order?.reward ?? 0;
    }
    expect((await anna.empire_farm_me()).done_today).toBe(12);
  }
  expect((await anna.empire_me()).balance).toBe(balance - paid + got);
  expect(await wrongBalances(city)).toEqual([]);
  expect((await anna.empire_wallstreet()).me?.all.rent).toBe(got);
});
