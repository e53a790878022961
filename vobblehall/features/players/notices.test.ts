import { expect, test, vi } from 'vitest';
import type { MeRecord } from '../../../records/city.ts';
import { anna, openCity, plot } from '../../map/sync/city-for-tests.ts';

test.each([
  ['the main city', 2, { screen: 'clan', world: 0 }, [0, 'clan']],
  ['another world', 0, { screen: 'village', world: 2 }, [2, 'village']],
])('a notice leads to its screen in %s from any other one, too', async (_, from, target, expected) => {
  const { ZEZO } = await openCity({ player: '@anna' });
  vi.doMock('../../core/page/tabs.ts', () => ({ curTab: 'zezo', go() {} }));
  vi.doMock('../../panel/phone-panel.ts', () => ({ openPanel() {} }));
  const { cgGo, v5World } = await import('../../map/showing.ts');
  const { goTo } = await import('./notices.ts');
  const visited: unknown[] = [];
  v5World.wrap('test', () => (world) => {
    visited.push(world);
    ZEZO.world = world;
  });
  cgGo.wrap('test', () => (screen) => void visited.push(screen));
  ZEZO.world = from;
  goTo({ id: 1, at: '', text: '🔔 Something has happened', ...target });
  expect(visited).toEqual(expected);
});

const ruin = { ...plot(30, 26, 'coffee'), damaged_at: '2026-01-01' };
const partner_offer = { owner: '@Ben', item: 'coffee', pct: 10, price: 1_000 };

test.each([
  ['repair', { empire_map: [ruin] }, {}, () => import('../land/boxes/damage-on-card.ts')],
  ['partners', {}, { partner_offer }, () => import('../money/partners/partners-panel.ts')],
])('Home mentions the subject of the best move once: %s', async (screen, answers, more, feature) => {
  const empire_me = { ...anna, covered: [], ...more };
  const { ZEZO, zezoLoad } = await openCity({ player: '@anna', answers: { ...answers, empire_me } });
  await zezoLoad();
  const { homePlaces } = await import('../home-screen/home.ts');
  const notices = await import('./notices.ts');
  for (const { install } of [await feature(), notices]) install();
  notices.storeNotices([{ id: 1, at: '', text: '🔔 Something has happened', screen, world: 0 }]);
  const append = vi.fn();
  homePlaces.notices?.({ append } as unknown as HTMLElement, ZEZO.me as MeRecord);
  expect([notices.unseen().length, append.mock.calls]).toEqual([1, []]);
});

test('notices from the greeting stay on Home for this visit, and older ones disappear', async () => {
  const ago = (hours: number) => new Date(Date.now() - 3_600_000 * hours).toISOString();
  const sent = [3, 15, 20, 90].map((hours) => ({
    id: hours,
    at: ago(hours),
    text: '🥕 All ripe',
    screen: 'village',
    world: 2,
  }));
  await openCity({ player: '@anna', store: { 'korl-city-notices': { '@anna': sent } } });
  const { newsSince, unseen } = await import('./notices.ts');
  const greeted = newsSince(Date.parse(ago(16)));
  expect([greeted, unseen()].map((notices) => notices.map(({ id }) => id))).toEqual([
    [3, 15],
    [3, 15, 20],
  ]);
});
