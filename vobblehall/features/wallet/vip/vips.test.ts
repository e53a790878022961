import { expect, test } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test("the next player doesn't get the pass and discount of the last one", async () => {
  const until = new Date(Date.now() + 1e9).toISOString();
  await openCity({
    player: '@anna',
    answers: {
      empire_vip_list: [],
      empire_vip_me: { vip: true, until },
      empire_tlw_discount_me: { on: true },
    },
  });
  const { VIPS, vipLoad } = await import('./vips.ts');
  const discount = await import('../wallet-discount.ts');
  const readStatus = async () => {
    await Promise.all([vipLoad(), discount.tlwdLoad()]);
    return [VIPS.me?.vip ?? false, discount.TLWON];
  };
  expect(await readStatus()).toEqual([true, true]);
  (await import('../../../core/player.ts')).signOut(true);
  expect(await readStatus()).toEqual([false, false]);
});
