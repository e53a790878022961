import { expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';
import { clearLand } from '../../testing/land.ts';

const city = testCity();

test('satisfied needs raise the rent until they fall again', async () => {
  await clearLand(city);
  const [anna] = await city.players('@Anna');
  await city.atomic(async (call) => {
    await call.all`delete from plots`;
    await call.insert('plots', [{ x: 43, y: 51, owner: anna.id, land: 1, paid: 1, item: 'lemonade' }]);
  });
  const rate = () => anna.empire_rate({ px: 43, py: 51 });
  const alone = await rate();
  expect(await anna.empire_needs_me()).toMatchObject({ mood: 50, bonus_bp: 0, energy: 33, sleep_next: null });

  for (const p_act of ['sleep', 'shower', 'play'] as const) await anna.empire_need_do({ p_act });
  const fresh = await anna.empire_needs_me();
  expect(fresh).toMatchObject({ mood: 87, bonus_bp: 370, energy: 83, hygiene: 83, fun: 83, social: 100 });
  expect(await rate()).toBe(Math.round(alone * 1.037));
  await expect(anna.empire_need_do({ p_act: 'sleep' })).rejects.toThrow('need_wait');

  city.wait(8);
  expect(await anna.empire_need_do({ p_act: 'sleep' })).toMatchObject({
    energy: 100,
    hygiene: 67,
    social: 84,
    mood: 80,
  });
  city.wait(60);
  expect(await anna.empire_needs_me()).toMatchObject({ energy: 0, fun: 0, social: 0, mood: 0, bonus_bp: 0 });
  expect(await rate()).toBe(alone);
});
