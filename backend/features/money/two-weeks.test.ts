import { expect, test } from 'vitest';
import { playerOf } from '../../city/coins/debts.ts';
import type { ServerContext } from '../../define.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, give, wrongBalances } from '../../testing/land.ts';
import { startBonus, walletBonuses } from './wallet-bonus.ts';

const city = testCity();

function link(player: Caller, { address = '0xa', dollars = 12, is_korl = true } = {}) {
  return city.atomic((call) => call.insert('wallets', [{ player: player.id, address, is_korl, dollars }]));
}

function start(player: Caller) {
  return city.atomic(async (call) => startBonus(call, await playerOf(call, player.id)));
}

function payBonuses() {
  return walletBonuses.runWithContext({
    settings: city.settings,
    atomic: city.atomic,
  } as unknown as ServerContext);
}

test('two weeks bring a streak with a missed day, visitors, interest, and a bonus for a kept wallet', async () => {
  // Starts at noon, far from midnight and from changes of daylight saving time.
  city.wait(36 - new Date().getUTCHours());
  const [anna] = await city.players('@Anna');
  await give(city, anna, 200_000);
  await clearLand(city);
  await anna.empire_buy_land({ p_x: 40, p_y: 46 });
  await anna.empire_build({ p_x: 40, p_y: 46, p_item: 'lemonade' });
  await anna.empire_savings_deposit({ p_amount: 100_000 });
  await link(anna);
  expect(await start(anna)).toMatchObject({ ok: true, usd: 12 });
  await expect(start(anna)).rejects.toThrow('already_started');

  const streaks: number[] = [];
  const paidOn: number[] = [];
  for (let day = 1; day <= 14; day++) {
    if (day !== 5) {
      await anna.empire_ping({ p_world: 0 });
      streaks.push((await anna.empire_daily_claim()).streak);
      expect((await anna.empire_tourism_claim()).amount).toBeGreaterThan(0);
    }
    const { balance } = await anna.empire_me();
    await payBonuses();
    if ((await anna.empire_me()).balance === balance + 25_000) paidOn.push(day);
    if (day < 14) city.wait(24);
  }
  expect(streaks).toEqual([1, 2, 3, 4, 1, 2, 3, 4, 5, 6, 7, 8, 9]);
  expect(paidOn).toEqual([8]);
  const notices = await city.atomic(
    (call) => call.all`select text from notices where about = 'wallet bonus'`,
  );
  expect(notices).toEqual([{ text: '💰 Your wallet bonus is here: +25,000 ¢' }]);
  expect(await anna.wallet_bonus_me()).toMatchObject({ status: 'paid', perk: true });
  // 0.4 % for each of the seven days before the bonus, and 0.6 % for the six after it.
  expect(await anna.empire_savings_me()).toMatchObject({ rate: 0.6, interest: 7 * 400 + 6 * 600 });
  expect(await wrongBalances(city)).toEqual([]);
});

test("the week restarts when the money is gone, and inactive players aren't paid", async () => {
  const [ben, cleo] = await city.players('@Ben', '@Cleo');
  await link(ben, { dollars: 9 });
  expect(await start(ben)).toEqual({ reason: 'need_10', usd: 9 });
  await city.atomic((call) => call.all`update wallets set dollars = 10 where player = ${ben.id}`);
  await start(ben);
  await link(cleo, { address: '0xb' });
  await start(cleo);
  await cleo.empire_ping({ p_world: 0 });
  city.wait(6 * 24);
  await city.atomic((call) => call.all`update wallets set dollars = 1 where player = ${ben.id}`);
  await payBonuses();
  city.wait(2 * 24);
  await payBonuses();
  const left = Date.parse((await ben.wallet_bonus_me()).ready_at ?? '') - Date.now();
  expect(Math.round(left / 3_600_000)).toBe((8 + 7) * 24);
  expect(await cleo.wallet_bonus_me()).toMatchObject({ status: 'holding', days: 1 });
});

test('another kind of wallet brings no bonus', async () => {
  const [anna] = await city.players('@Anna');
  await link(anna, { is_korl: false });
  await expect(start(anna)).rejects.toThrow('not_tessel');
});
