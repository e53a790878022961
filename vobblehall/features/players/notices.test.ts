import { expect, test, vi } from 'vitest';
import type { MeRecord } from '../../../records/city.ts';
import { anna, openCity, plot } from '../../map/sync/city-for-tests.ts';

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

const ruin = { ...plot(30, 26, 'coffee'), damaged_at: '2026-01-01' };
const partner_offer = { owner: '@Ben', item: 'coffee', pct: 10, price: 1_000 };

test.each([
  ['repair', { empire_map: [ruin] }, {}, () => import('../land/boxes/damage-on-card.ts')],
  ['partners', {}, { partner_offer }, () => import('../money/partners/partners-panel.ts')],
])('what the best move leads to stands once on Home: %s', async (screen, answers, more, feature) => {
  const empire_me = { ...anna, covered: [], ...more };
  const { ZEZO, zezoLoad } = await openCity({ player: '@anna', answers: { ...answers, empire_me } });
  await zezoLoad();
  const { homePlaces } = await import('../home-screen/home.ts');
  const notices = await import('./notices.ts');
  for (const { install } of [await feature(), notices]) install();
  notices.hearNotices([{ id: 1, at: '', text: '🔔 Something has happened', screen, world: 0 }]);
  const append = vi.fn();
  homePlaces.notices?.({ append } as unknown as HTMLElement, ZEZO.me as MeRecord);
  expect([notices.unseen().length, append.mock.calls]).toEqual([1, []]);
});
