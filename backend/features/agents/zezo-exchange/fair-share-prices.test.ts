import { expect, test } from 'vitest';
import type { Call } from '../../../define.ts';
import { testCity } from '../../../testing/city.ts';
import { tradingIn } from '../../../testing/zezo-exchange.ts';
import { judgeOf } from './agreeing.ts';
import { counterOf } from './shares.ts';

const city = testCity({ isPlayMoney: true });
const { investor, balance, pass, round } = tradingIn(city);

test("unfair share prices can't pass on play money, but fair trades work", async () => {
  const [ada, spare] = [await investor('@Ada'), await investor('@Spare')];
  await ada.order('buy', 'PORT', 20, 80);
  for (let day = 0; day < 3; day++) {
    await spare.order('buy', 'AIR', 50, 65);
    await round();
    pass(24);
  }
  // The city pays more than that, for 50 shares a day.
  await ada.order('buy', 'AIR', 100, 0.01);
  await spare.order('sell', 'AIR', 100, 0.01);
  await ada.order('sell', 'PORT', 5, 900);
  await spare.order('buy', 'PORT', 5, 900);
  for (const _ of [1, 2, 3]) await round();
  const holdings = async ({ exchange_me }: typeof ada) =>
    (await exchange_me()).holdings.map(({ code, n }) => [code, n]);
  expect(await holdings(ada)).toEqual([['PORT', 20]]);
  expect(await holdings(spare)).toContainEqual(['AIR', 100]);

  const before = await balance(ada.wallet.account.address);
  await ada.order('sell', 'PORT', 10, 58);
  await spare.order('buy', 'PORT', 10, 58);
  await round();
  expect(await balance(ada.wallet.account.address)).toBe(before + 580 * 0.95);
});

test('many unfair orders of two players need few database queries', async () => {
  const [ada, ben] = await city.players('@Ada', '@Ben');
  await city.atomic(async (call) => {
    let questions = 0;
    const all: Call['all'] = (...args) => {
      questions++;
      return call.all(...args);
    };
    const judge = judgeOf({ ...call, all }, await counterOf(call, 'AIR'));
    const unfair = { buyer: ada.id, seller: ben.id, qty: 50 };
    for (let price = 9000; price < 9100; price++) expect(await judge({ ...unfair, price })).toBe(false);
    expect(questions).toBeLessThan(30);
  });
});
