import { expect, test } from 'vitest';
import { DAY, WEEK } from '../../../records/time.ts';
import { dateOf, startOfWeek } from '../../../records/week.ts';
import { testCity } from '../../testing/city.ts';
import { found, traders } from '../../testing/clans.ts';
import { clearLand, giveShops } from '../../testing/land.ts';
import { rankClans } from '../clans/week-result.ts';

const city = testCity();

test('badges won in a clan remain after the week, and after leaving it', async () => {
  const [anna] = await traders(city, '@Anna');
  const clan = await found(anna, 'OAK');
  const monday = startOfWeek(new Date());
  const badges = async () => {
    const rows = await city.atomic(
      (call) => call.all<{ code: string }>`select code from page.korl_badges_v8 where handle_key = '@anna'`,
    );
    return rows.map(({ code }) => code).sort();
  };
  await city.atomic(async (call) => {
    await call.all`update clans set created_at = ${new Date(monday.getTime() - WEEK)} where id = ${clan}`;
    await call.all`delete from clan_fighters`;
    await call.all`insert into clan_fighters (week, clan, player, since, before, trade_days, preds, score)
      values (${dateOf(monday)}, ${clan}, ${anna.id}, ${monday}, 0, 5, 10, 5000)`;
    await call.all`update players set clan_since = ${new Date(monday.getTime() + 5 * DAY)} where id = ${anna.id}`;
    await rankClans(call, monday);
  });
  const won = await badges();
  expect(won).toEqual(expect.arrayContaining(['clan_champ', 'clan_member']));
  await city.atomic((call) => rankClans(call, new Date(monday.getTime() + WEEK)));
  await anna.clan_leave();
  expect(await badges()).toEqual(won);
});

test('players who sold a work remain sellers with another wallet', async () => {
  const [anna] = await city.players('@Anna');
  await clearLand(city);
  await giveShops(city, [anna], 'lemonade');
  const wallet = (digit: string) => `0x${digit.repeat(40)}`;
  await city.atomic(async (call) => {
    await call.insert('wallets', [{ player: anna.id, address: wallet('1'), is_korl: false, dollars: 0 }]);
    const work = {
      creator: anna.id,
      name: 'Ducks',
      kind: 'art',
      data: {},
      card: {},
      picture: '',
      made_at: call.now,
    };
    await call.insert('creations', [{ ...work, token: 1 }]);
    const sale = { token: 1, seller: wallet('1'), buyer: wallet('2'), price: '1', at: call.now };
    await call.insert('creation_sales', [sale]);
  });
  await city.atomic(
    (call) => call.all`update wallets set address = ${wallet('3')} where player = ${anna.id}`,
  );
  expect((await anna.empire_profile({ p_handle: '@Anna' }))?.seller).toBe(true);
});
