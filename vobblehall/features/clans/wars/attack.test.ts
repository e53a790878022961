import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test('a double press attacks once', async () => {
  const isHabitualPress = vi.fn(() => false);
  vi.doMock('../../../panel/double-press.ts', () => ({ isHabitualPress }));
  const { calls } = await openCity({
    player: '@anna',
    answers: { wars_attack: { pts: 100, team: 0, hold: 0 } },
  });
  const { attackDistrict } = await import('./attack.ts');
  const button = { closest: () => null } as never;
  expect(await attackDistrict(3, button)).toBe(true);
  isHabitualPress.mockReturnValue(true);
  expect(await attackDistrict(3, button)).toBe(false);
  expect(calls.filter((name) => name === 'wars_attack')).toHaveLength(1);
});
