import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test('a reward that was just taken on another device is no longer offered', async () => {
  const earn = (claimed: boolean) => ({ daily: { claimed } });
  const { answers } = await openCity({ player: '@anna', answers: { empire_earn: earn(false) } });
  let balanceMark = 'before';
  const news = await vi.importActual<object>('../../../core/news/news.ts');
  vi.doMock('../../../core/news/news.ts', () => ({ ...news, versionsOf: () => balanceMark }));
  const { earnLoad } = await import('./earn-state.ts');
  await earnLoad();
  answers.empire_earn = earn(true);
  expect(await earnLoad()).toEqual(earn(false));
  balanceMark = 'with the reward';
  expect(await earnLoad()).toEqual(earn(true));
});
