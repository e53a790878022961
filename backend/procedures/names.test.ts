import { expect, test } from 'vitest';
import { testCity } from '../testing.ts';

const city = testCity();

test('a name belongs to one', async () => {
  const [anna] = await city.players('@Anna');
  expect(await anna.korl_login()).toEqual({ handle: '@Anna', kind: 'email' });
  expect(await city.guest.email_name_free({ p_handle: '@anna' })).toBe(false);
  expect(await city.guest.email_name_free({ p_handle: '@Annabel' })).toBe(true);
  await expect(city.players('@ANNA')).rejects.toThrow('handle_taken');
});
