import { expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';

const city = testCity();
const play = (handle: string | null, device: string | null) =>
  city.atomic(async (call) => (await call.player(handle, device)).handle);

test('names are unique in any case', async () => {
  const [anna] = await city.players('@Anna');
  expect(await anna.korl_login({})).toEqual({ handle: '@Anna', kind: 'email' });
  expect(await anna.email_claim({ p_handle: '@Other' })).toEqual({ handle: '@Anna' });
  expect(await city.guest.email_name_free({ p_handle: '@anna' })).toBe(false);
  expect(await city.guest.email_name_free({ p_handle: '@Annabel' })).toBe(true);
  await expect(city.players('@ANNA')).rejects.toThrow('handle_taken');
  await expect(city.players('@ab')).rejects.toThrow('bad_handle');
});

test("a guest's name belongs to the device that first used it, until an account on it takes it over", async () => {
  expect(await play('@Gast', 'phone')).toBe('@Gast');
  expect(await play('@gast', 'phone')).toBe('@Gast');
  await expect(play('@gast', 'laptop')).rejects.toThrow('handle_taken');
  await expect(play('@gast', null)).rejects.toThrow('device_missing');
  await expect(play('gast', 'phone')).rejects.toThrow('bad_handle');

  const newcomer = await city.newcomer('email');
  await expect(newcomer.email_claim({ p_handle: '@Gast', p_device: 'laptop' })).rejects.toThrow(
    'handle_taken',
  );
  expect(await newcomer.email_claim({ p_handle: '@Gast', p_device: 'phone' })).toEqual({ handle: '@Gast' });
  await expect(play('@gast', 'phone')).rejects.toThrow('handle_verified');
});

test("a former guest's first week starts with the account", async () => {
  await play('@Gast', 'phone');
  city.wait(15 * 24);
  const newcomer = await city.newcomer('email');
  await newcomer.email_claim({ p_handle: '@Gast', p_device: 'phone' });
  expect((await newcomer.empire_earn()).boost.mult).toBe(2);
});

test("a name confirmed by X replaces a guest's, but gets a number if an account has it", async () => {
  await play('@Ada', 'phone');
  expect(await (await city.newcomer('x', '@ada')).korl_login({})).toEqual({ handle: '@ada', kind: 'x' });
  const other = await city.newcomer('x', '@ADA');
  await expect(other.email_claim({ p_handle: '@Famous' })).rejects.toThrow('handle_taken');
  expect(await other.korl_login({})).toEqual({ handle: '@ADA2', kind: 'x' });
});

test("signing in with X continues the guest's game, but only on the guest's device", async () => {
  const idOf = (name: string) =>
    city.atomic((call) => call.one<{ id: string }>`select id from players where handle = ${name}`);
  await play('@Bull12345', 'phone');
  const guest = await idOf('@Bull12345');
  const signIn = async (name: string, p_device: string) =>
    (await city.newcomer('x', name)).korl_login({ p_handle: '@Bull12345', p_device });
  await signIn('@stranger', 'laptop');
  expect(await signIn('@ada', 'phone')).toEqual({ handle: '@ada', kind: 'x' });
  expect(await idOf('@ada')).toEqual(guest);
  await signIn('@ben', 'phone');
  expect(await idOf('@ben')).not.toEqual(guest);
});

test("an account made by email continues the guest's game, whatever its name", async () => {
  await play('@Bull12345', 'phone');
  const idOf = (name: string) =>
    city.atomic((call) => call.one`select id from players where handle = ${name}`);
  const guest = await idOf('@Bull12345');
  const claim = async (p_handle: string, p_device: string) =>
    (await city.newcomer('email')).email_claim({ p_handle, p_device, p_guest: '@bull12345' });
  await claim('@stranger', 'laptop');
  await claim('@maria', 'phone');
  expect(await idOf('@maria')).toEqual(guest);
});

test("taking a guest's name on another device doesn't take their game", async () => {
  await play('@Mira', 'phone');
  const desk = await city.atomic((call) => call.one`select id from players where handle = '@Mira'`);
  const onPhone = { p_handle: '@Mira', p_device: 'phone' };
  expect(await city.guest.guest_name(onPhone)).toBe(null);

  const signIn = async (name: string, p_device: string) =>
    (await city.newcomer('x', name)).korl_login({ p_handle: '@Mira', p_device });
  expect(await signIn('@mira', 'laptop')).toEqual({ handle: '@mira', kind: 'x' });
  expect(await city.guest.guest_name({ ...onPhone, p_device: 'laptop' })).toBe(null);
  expect(await city.guest.guest_name(onPhone)).toBe('@Mira2');
  expect(await play('@Mira2', 'phone')).toBe('@Mira2');

  await signIn('@ben', 'phone');
  expect(await city.atomic((call) => call.one`select id from players where handle = '@ben'`)).toEqual(desk);
});

test("refuses names that resemble other players or the city's team", async () => {
  await city.players('@Ann_Bell');
  const misleading = [
    '@Support',
    '@Adm1n',
    '@ADMIN_0',
    '@KorlHelpdesk',
    '@Korl_Zezo',
    '@Deduvevu',
    '@Ann_Be11',
  ];
  for (const p_handle of misleading) {
    expect([p_handle, await city.guest.email_name_free({ p_handle })]).toEqual([p_handle, false]);
    await expect(city.players(p_handle)).rejects.toThrow('handle_taken');
    await expect(play(p_handle, 'phone')).rejects.toThrow('handle_taken');
  }
  for (const p_handle of ['@Badminton', '@Supporter', '@Ann_Ball', '@Theo', '@CityFan', '@Modesty'])
    expect([p_handle, await city.guest.email_name_free({ p_handle })]).toEqual([p_handle, true]);
  expect(await (await city.newcomer('x', '@Support')).korl_login({})).toMatchObject({ handle: '@player' });
  expect(await (await city.newcomer('x', '@ann_bel1')).korl_login({})).toMatchObject({
    handle: '@ann_bel12',
  });
});
