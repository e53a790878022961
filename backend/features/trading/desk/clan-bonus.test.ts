import { expect, test } from 'vitest';
import { testCity } from '../../../testing/city.ts';
import { found, makeEligible, traders } from '../../../testing/clans.ts';
import { runJobs, setPrice } from '../../../testing/desk.ts';
import { waitForMonday } from '../../../testing/week.ts';
import { deskValues } from './week.ts';

const city = testCity();
city.settings.vobbleOff = false;

test("a clan's bonus on a week's profits is paid once, but not to spare accounts", async () => {
  const [anna, ben, spare] = await traders(city, '@Anna', '@Ben', '@Spare');
  const clan = await found(anna, 'OAK');
  for (const member of [ben, spare]) await member.clan_join({ p_clan: clan });
  await waitForMonday(city, 2);
  await makeEligible(city, anna, ben);
  const AVAX = { p_symbol: 'AVAX', p_amount: 20_000 };
  const { price } = await anna.desk_trade({ ...AVAX, p_action: 'buy' });
  for (const member of [ben, spare]) await member.desk_trade({ ...AVAX, p_action: 'buy' });
  const { price: paid } = await anna.desk_trade({ p_symbol: 'KO', p_amount: 20_000, p_action: 'buy' });
  await setPrice(city, 'AVAX', 1.5 * price);
  await setPrice(city, 'KO', 0.75 * paid);
  await runJobs(city, deskValues);

  // Closing only the profitable position changes nothing.
  await anna.desk_trade({ p_symbol: 'AVAX', p_action: 'sell' });
  const info = await anna.empire_bonus_info();
  expect(info).toMatchObject({ pct: 4, claimed: false, counts: true });
  expect(Math.abs((info?.profit ?? 0) - 5000)).toBeLessThan(1000);
  const { amount } = await anna.empire_bonus_claim();
  expect(Math.abs(amount - 200)).toBeLessThan(40);
  await expect(anna.empire_bonus_claim()).rejects.toThrow('claimed');
  expect(await anna.empire_bonus_info()).toMatchObject({ amount, claimed: true });
  await expect(spare.empire_bonus_claim()).rejects.toThrow('bonus_later');
  await waitForMonday(city, 1);
  await expect(anna.empire_bonus_claim()).rejects.toThrow('no_bonus');
});
