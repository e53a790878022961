import { expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';

const city = testCity();

test('fireworks are seen on the map over which they were lit, once every three hours', async () => {
  const [anna, ben] = await city.players('@Anna', '@Benn');
  const light = (p_world: number) => anna.empire_fireworks({ p_world });
  const shows = async (p_channel: string) =>
    (await ben.empire_chat_list({ p_channel, p_after: 0 })).msgs.filter(({ kind }) => kind === 'fx');
  await expect(light(1)).rejects.toThrow('not_owned');
  await city.atomic((call) =>
    call.insert('korl_goods', [{ player: anna.id, code: 'fireworks', at: call.now }]),
  );
  await expect(light(8)).rejects.toThrow('bad_world');
  await light(1);
  await expect(light(0)).rejects.toThrow('fx_wait');
  expect(await shows('m1')).toMatchObject([{ h: '@Anna', mine: false }]);
  expect(await shows('m0')).toEqual([]);
});
