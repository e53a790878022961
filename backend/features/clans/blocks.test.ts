import { expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';
import { fillClan, found, traders } from '../../testing/clans.ts';
import { clearLand, giveShops } from '../../testing/land.ts';
import { newNoticesOf } from '../../testing/notices.ts';

const city = testCity();

test("blocked players can't send requests to a clan's leader, nor others repeat refused ones", async () => {
  const [anna, ben, cleo] = await traders(city, '@Anna', '@Benn', '@Cleo');
  await anna.empire_block({ p_handle: '@benn', p_on: true });
  const oak = await found(anna, 'OAK', { p_open: false });
  await expect(ben.clan_join({ p_clan: oak })).rejects.toThrow('blocked');
  await cleo.clan_join({ p_clan: oak });
  await anna.clan_manage({ p_target: '@cleo', p_action: 'decline' });
  await expect(cleo.clan_join({ p_clan: oak })).rejects.toThrow('clan_said_no');

  const clans = [oak, await found(ben, 'ELM'), await found(cleo, 'FIR')];
  for (const clan of clans) await fillClan(city, clan);
  await expect(ben.clash_challenge({ p_clan: oak })).rejects.toThrow('blocked');
  await cleo.clash_challenge({ p_clan: oak });
  const [challenge] = (await anna.clash_state()).incoming;
  await anna.clash_answer({ p_id: challenge?.id ?? 0, p_yes: false });
  await expect(cleo.clash_challenge({ p_clan: oak })).rejects.toThrow('asked_lately');
  city.wait(25);
  await cleo.clash_challenge({ p_clan: oak });
});

test("players can't lend to somebody who blocked them, or fill the wall alone", async () => {
  const [anna, ben] = await traders(city, '@Anna', '@Benn');
  await ben.clan_join({ p_clan: await found(anna, 'OAK') });
  await city.atomic((call) => call.all`update players set earned = 50000 where clan is not null`);
  const offer = (p_to: string) => ({ p_to, p_amount: 1000, p_interest_bps: 500, p_days: 7 });
  await anna.empire_loan_offer(offer('@benn'));
  expect((await ben.empire_me()).loans).toHaveLength(1);
  await ben.empire_block({ p_handle: '@anna', p_on: true });
  expect((await ben.empire_me()).loans).toEqual([]);
  await expect(anna.empire_loan_offer(offer('@benn'))).rejects.toThrow('blocked');

  const post = (p_body: string) => anna.clan_post({ p_body });
  await post('Buy the dip');
  await expect(post('buy the dip')).rejects.toThrow('same_text');
  for (const words of ['One', 'Two', 'Three', 'Four']) await post(words);
  await expect(post('Five')).rejects.toThrow('wall_pace');
  city.wait(1 / 50);
  await post('Five');
});

test('blocking a player cancels the offers to them', async () => {
  const [anna, ben] = await traders(city, '@Anna', '@Benn');
  await ben.clan_join({ p_clan: await found(anna, 'OAK') });
  await clearLand(city);
  await giveShops(city, [anna]);
  await city.atomic((call) => call.all`update players set earned = 50000 where clan is not null`);
  const to = '@benn';
  await anna.empire_partner_invite({ p_x: 43, p_y: 42, p_handle: to, p_pct: 10, p_price: 500 });
  await anna.empire_loan_offer({ p_to: to, p_amount: 1000, p_interest_bps: 500, p_days: 7 });
  const nothing = { p_give_plots: [], p_get_plots: [], p_get_coins: 0, p_note: null };
  await anna.empire_trade_offer({ p_to: to, ...nothing, p_give_coins: 500 });
  const [loan] = (await ben.empire_me()).loans;
  const [trade] = await ben.empire_trade_list();
  const [part] = await ben.empire_partners_me();
  await anna.empire_block({ p_handle: to, p_on: true });
  expect(await newNoticesOf(city, ben)).toEqual([]);
  const accept = (offer?: { id: number }) => ({ p_id: offer?.id ?? 0, p_accept: true });
  await expect(ben.empire_loan_answer(accept(loan))).rejects.toThrow('no_offer');
  await expect(ben.empire_trade_answer(accept(trade))).rejects.toThrow('trade_gone');
  await expect(ben.empire_partner_answer(accept(part))).rejects.toThrow('part_gone');
});

test('players who blocked each other still get notices of due loans', async () => {
  const [anna, ben] = await traders(city, '@Anna', '@Benn');
  await ben.clan_join({ p_clan: await found(anna, 'OAK') });
  await clearLand(city);
  await giveShops(city, [anna]);
  await city.atomic((call) => call.all`update players set earned = 50000 where clan is not null`);
  await anna.empire_loan_offer({ p_to: '@benn', p_amount: 1000, p_interest_bps: 500, p_days: 3 });
  const [loan] = (await ben.empire_me()).loans;
  await ben.empire_loan_answer({ p_id: loan?.id ?? 0, p_accept: true });
  await anna.empire_block({ p_handle: '@benn', p_on: true });
  await ben.empire_block({ p_handle: '@anna', p_on: true });
  city.wait(3 * 24 + 1);
  expect(await newNoticesOf(city, anna)).toContain('💰 @Benn owes you 1,050 ¢ · you can collect them now');
  expect(await newNoticesOf(city, ben)).toContain('💰 You owe @Anna 1,050 ¢ · repay them now');
});
