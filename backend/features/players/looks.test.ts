import { expect, test } from 'vitest';
import type { AvatarLook } from '../../../records/players/looks.ts';
import type { AvatarRow } from '../../../records/town.ts';
import { testCity } from '../../testing/city.ts';

const city = testCity();
const avatars = () => city.atomic((call) => call.all<AvatarRow>`select * from page.empire_avatars`);

test('saving a look drops unknown fields, and keeps the worn styles', async () => {
  const [anna] = await city.players('@Anna');
  await city.atomic((call) => call.all`update players set worn = '{"hat": "hat_cap"}' where id = ${anna.id}`);
  expect((await anna.empire_me()).goals).not.toContain('look');
  const saved = await anna.empire_set_look({
    p_look: { skin: 5, hair: 0, topc: '#E84142', hat: 'hat_crown', constructor: 'mine' },
  });
  const look = { skin: 5, hair: 0, topc: '#e84142' };
  expect(saved).toEqual(look);
  expect(await avatars()).toContainEqual({ handle: '@Anna', avatar: { hat: 'hat_cap', look } });
  expect(await anna.empire_me()).toMatchObject({ look, goals: expect.arrayContaining(['look']) });
});

test.each([
  ['no look', 'bald'],
  ['a list', [1]],
  ['a place beyond its list', { hair: 7 }],
  ['a place between two', { acc: 0.5 }],
  ['more than a colour', { topc: '#fff;background:url(//x)' }],
  ['a short colour', { hairc: '#fff' }],
])('%s is refused', async (_, p_look) => {
  const [anna] = await city.players('@Anna');
  await expect(anna.empire_set_look({ p_look })).rejects.toThrow('bad_look');
});

test('every AI player has a unique look', async () => {
  const looks = (await avatars()).map(({ avatar }) => avatar?.look as AvatarLook);
  expect(looks.length).toBeGreaterThan(150);
  expect(new Set(looks.map((look) => JSON.stringify(look))).size).toBe(looks.length);
});
