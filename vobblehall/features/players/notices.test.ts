import { expect, test, vi } from 'vitest';
import { openCity } from '../../map/sync/city-for-tests.ts';

test('a notice leads to its screen in the main city from any other world, too', async () => {
  const { ZEZO } = await openCity({ player: '@anna' });
  vi.doMock('../../core/page/tabs.ts', () => ({ curTab: 'zezo', go() {} }));
  vi.doMock('../../panel/phone-panel.ts', () => ({ callPanel() {} }));
  const { cgGo, v5World } = await import('../../map/showing.ts');
  const { goTo } = await import('./notices.ts');
  const way: unknown[] = [];
  v5World.wrap('test', () => (world) => {
    way.push(world);
    ZEZO.world = world;
  });
  cgGo.wrap('test', () => (screen) => void way.push(screen));
  ZEZO.world = 2;
  goTo({ id: 1, at: '', text: '💰 @Ben owes you 4,400 ¢', screen: 'clan', world: 0 });
  expect(way).toEqual([0, 'clan']);
});
