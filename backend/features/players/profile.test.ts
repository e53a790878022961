import { expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';
import { clearLand, enrich } from '../../testing/land.ts';

const city = testCity();

test("a profile shows its player's property and texts", async () => {
  await clearLand(city);
  const [anna] = await city.players('@Anna');
  const card = () => city.guest.empire_profile({ p_handle: '@ANNA' });
  expect(await card()).toBeNull();
  expect(await city.guest.empire_profile({ p_handle: 'deduvevu' })).toBeNull();
  await enrich(city, anna, 1000);
  await city.atomic((call) =>
    call.insert(
      'plots',
      ['coffee', 'lemonade', 'lemonade', 'tree', 'ck_cottage', null].map((item, index) => {
        return { x: 40 + index, y: 51, owner: anna.id, land: 9000, paid: 2000, item };
      }),
    ),
  );
  await anna.empire_set_profile({ p_bio: 'I support the park.\n', p_color: '#3b82f6', p_fav: '$korl' });
  expect(await card()).toMatchObject({
    handle: '@Anna',
    bio: 'I support the park.',
    color: '#3b82f6',
    fav: '$KORL',
    titles: [],
    look: {},
    plots: 6,
    island: 0,
    limited: 0,
    garage: [{ model: 'super' }],
    bets: null,
    shares: [],
    home: { x: 44, y: 51 },
    buildings: expect.arrayContaining([
      { item: 'lemonade', n: 2 },
      { item: 'coffee', n: 1 },
    ]),
  });
  expect((await card())?.buildings).toHaveLength(3);
});

test('visitors see the furnished home, not a more expensive empty one', async () => {
  await clearLand(city);
  const [anna] = await city.players('@Anna');
  await city.atomic(async (call) => {
    const land = { y: 51, owner: anna.id, land: 9000, paid: 2000 };
    await call.insert('plots', [
      { ...land, x: 40, item: 'ck_cottage' },
      { ...land, x: 41, item: 'palace' },
    ]);
    await call.all`insert into furniture (code, owner, home)
      select 'chair', ${anna.id}, building from plots where x = 40 and y = 51`;
  });
  expect(await city.guest.empire_profile({ p_handle: '@Anna' })).toMatchObject({ home: { x: 40, y: 51 } });
});

test('AI players who own more rank above a newcomer', async () => {
  await clearLand(city);
  const [newcomer] = await city.players('@Newcomer');
  await city.atomic((call) =>
    call.insert('plots', [{ x: 40, y: 51, owner: newcomer.id, land: 9_000, paid: 2_000, item: 'lemonade' }]),
  );
  const profile = await city.guest.empire_profile({ p_handle: '@Newcomer' });
  expect(profile?.rank, 'after those who live at the lakes').toBeGreaterThan(1);
});

test.each([
  [{ p_bio: 'x'.repeat(161) }, 'bio_too_long'],
  [{ p_bio: 'Visit free-coins.xyz' }, 'bio_no_links'],
  [{ p_color: 'red' }, 'bad_color'],
  [{ p_fav: 'NV DA' }, 'bad_fav'],
])('a card with %o is refused', async (more, code) => {
  const [anna] = await city.players('@Anna');
  const profile = { p_bio: '', p_color: '#e84142', p_fav: '', ...more };
  await expect(anna.empire_set_profile(profile)).rejects.toThrow(code);
});
