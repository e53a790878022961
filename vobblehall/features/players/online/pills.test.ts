import { expect, test, vi } from 'vitest';
import type { Label } from '../../../map/labels/labels.ts';
import { openCity, plot } from '../../../map/sync/city-for-tests.ts';

test('a VIP who is online has a gold name with a crown', async () => {
  const home = { ...plot(10, 10, 'house'), handle: '@Ben' };
  const { zezoLoad } = await openCity({ answers: { empire_map: [home], empire_vip_list: ['@Ben'] } });
  await zezoLoad();
  const signs: Label[] = [];
  const putSign = (_surface: unknown, sign: Label) => signs.push(sign);
  vi.doMock('../../../map/labels/labels.ts', () => ({ drawLabel: putSign }));
  vi.doMock('../../../map/view/view.ts', () => ({ isVisible: () => true }));
  const { UPRIGHT } = await import('../../../map/frame/layers.ts');
  const { vipLoad } = await import('../../wallet/vip/vips.ts');
  const { ON, onlineRead } = await import('../social/who-is-online.ts');
  (await import('../../wallet/vip/vip.ts')).install();
  (await import('./pills.ts')).install();
  await vipLoad();
  ON.rows = [{ h: '@Ben' }] as never;
  onlineRead();
  UPRIGHT.onlineNames({} as never, { zoom: 1, seconds: 0 } as never);
  const [sign] = signs;
  expect(sign?.text).toBe('👑 @Ben');
  expect(typeof sign?.ink === 'function' && sign.ink({} as never, 0, 0)).toBe('#f5c542');
});
