import { beforeEach, expect, test } from 'vitest';
import type { Avatar } from '../../../records/town.ts';
import { coloursOf, NAME_COLOURS } from '../../../vobblehall/features/players/styles/name-colours.ts';
import { type Caller, testCity } from '../../testing/city.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
  await city.atomic((call) => call.all`update players set gems = 8 where id = ${anna.id}`);
});

const worn = () =>
  city.atomic((call) => call.all`select * from page.empire_avatars where handle in ('@Anna', '@Ben')`);

test('a style is paid once, and only its owner can wear it', async () => {
  const bought = await Promise.allSettled(
    ['hat_crown', 'hat_crown', 'shirt_gold'].map((p_code) => anna.empire_cos_buy({ p_code })),
  );
  expect(bought.map((result) => ('reason' in result ? result.reason.message : result.value))).toEqual([
    true,
    'owned',
    'no_gems',
  ]);
  const crown = { p_kind: 'hat', p_code: 'hat_crown' } as const;
  await anna.empire_cos_apply(crown);
  await expect(ben.empire_cos_apply(crown)).rejects.toThrow('not_owned');
  await expect(anna.empire_cos_apply({ ...crown, p_kind: 'shirt' })).rejects.toThrow('not_owned');
  expect((await anna.empire_me()).perks).toMatchObject({
    gems: 3,
    owned: ['hat_crown'],
    avatar: { hat: 'hat_crown' },
  });
  expect(await worn()).toEqual([{ handle: '@Anna', avatar: { hat: 'hat_crown' } }]);
  await anna.empire_cos_apply({ p_kind: 'hat' });
  expect(await worn()).toEqual([]);
});

test('a name has the colour that was put on last', async () => {
  await city.atomic((call) => call.insert('korl_goods', [{ player: anna.id, code: 'nc_ice', at: call.now }]));
  await anna.empire_look_set({ p_code: 'nc_ice', p_on: true });
  await anna.empire_cos_buy({ p_code: 'name_gold' });
  await anna.empire_cos_apply({ p_kind: 'name', p_code: 'name_gold' });
  const [{ avatar }] = (await worn()) as [{ avatar: Avatar }];
  expect(coloursOf(avatar)).toEqual(NAME_COLOURS.get('name_gold'));
  await anna.empire_look_set({ p_code: 'nc_ice', p_on: true });
  expect((await anna.empire_look_me()).on).toEqual({ color: 'nc_ice' });
});

test('players can only paint their own property, and only cars with car paint', async () => {
  await city.atomic(async (call) => {
    const codes = ['skin_gold', 'car_gold'];
    await call.insert(
      'owned_styles',
      codes.map((code) => ({ player: anna.id, code, at: call.now, gems: 0 })),
    );
    await call.all`update plots set owner = ${anna.id} where (x, y) in
      (select x, y from plots where item = 'bakery' limit 1)`;
    await call.insert('vehicles', [
      { id: 9001, owner: anna.id, model: 'hatch', paid: 0 },
      { id: 9002, owner: anna.id, model: 'jetski', paid: 0 },
      { id: 9003, owner: ben.id, model: 'hatch', paid: 0 },
    ]);
  });
  const paintCar = (p_car: number) =>
    anna.empire_cos_apply({ p_kind: 'carskin', p_code: 'car_gold', p_car }).catch(({ message }) => message);
  expect([await paintCar(9001), await paintCar(9002), await paintCar(9003)]).toEqual([
    true,
    'no_car',
    'no_car',
  ]);

  const bakery = await city.atomic(
    (call) => call.one<{ x: number; y: number }>`
    select x, y from plots where owner = ${anna.id} and item = 'bakery'`,
  );
  const paint = { p_kind: 'skin', p_code: 'skin_gold' } as const;
  await anna.empire_cos_apply({ ...paint, p_x: bakery?.x ?? null, p_y: bakery?.y ?? null });
  const skins = await city.atomic(
    (call) => call.all`
    select item, skin from plots where owner = ${anna.id} and skin is not null`,
  );
  expect(skins).toEqual([{ item: 'bakery', skin: 'skin_gold' }]);
  await expect(anna.empire_cos_apply(paint)).rejects.toThrow('no_building');
  // Players' works can't be painted.
  await city.atomic(
    (call) => call.all`update plots set item = 'cr_house2' where item = 'bakery' and owner = ${anna.id}`,
  );
  const work = { ...paint, p_x: bakery?.x ?? null, p_y: bakery?.y ?? null };
  await expect(anna.empire_cos_apply(work)).rejects.toThrow('no_building');
});
