import { expect, test, vi } from 'vitest';
import { openCity } from '../../../../map/sync/city-for-tests.ts';

const isHabitualPress = vi.hoisted(() => vi.fn(() => false));
vi.mock('../../../../panel/double-press.ts', () => ({ isHabitualPress }));

test('a double tap removes the tower, but not the house behind it', async () => {
  await openCity({ player: '@Anna' });
  const { MC, mcCells } = await import('../state.ts');
  const { mcApply } = await import('./edit.ts');
  const house = [10, 10, 'ck_cottage', 0];
  const me = { handle: '@Anna', size: 24, data: { c: [[12, 12, 'ck_tower', 0], house] } } as never;
  Object.assign(MC, { tool: 'erase', me });
  mcApply(12, 12);
  isHabitualPress.mockReturnValueOnce(true);
  mcApply(10, 10);
  expect(mcCells()).toEqual([house]);
});
