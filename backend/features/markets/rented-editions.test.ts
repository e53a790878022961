import { expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';
import { clearLand } from '../../testing/land.ts';

const city = testCity({ isPlayMoney: true });

test('owners are told what a tenant may pay them, and nobody may pay more', async () => {
  await clearLand(city);
  const [anna, ben] = await city.players('@Anna', '@Ben');
  const place = { p_x: 40, p_y: 40 };
  await anna.empire_buy_land(place);
  const p_id = 1;
  await city.atomic(async (call) => {
    await call.all`update players set earned = 1000000`;
    await call.fill('editions', [{ id: p_id, code: 'lt_rocket', serial: 1, owner: anna.id }]);
    const linked = [anna, ben].map(({ id }, at) => ({ player: id, address: `0x${`${at + 1}`.repeat(40)}` }));
    await call.fill(
      'wallets',
      linked.map((wallet) => ({ ...wallet, is_korl: false, dollars: 0 })),
    );
  });
  await anna.empire_ed_place({ p_id, ...place });
  const most = await anna.empire_ed_rents();
  const rentFor = async (p_price: number) => {
    await anna.empire_ed_list({ p_id, p_kind: 'rent', p_price, p_days: 1 });
    const p_listing = (await anna.empire_me()).editions?.[0]?.listings[0]?.id ?? null;
    return ben.empire_korl_intent({ p_kind: 'rent', p_listing });
  };
  await expect(rentFor(Math.ceil(1.1 * most))).rejects.toThrow('play_money');
  expect(await rentFor(most)).toMatchObject({ amount: String(most) });
});
