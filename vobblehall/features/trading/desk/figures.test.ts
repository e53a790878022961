/*
 * Checks that the note beside the week's result names race points only while a race is running.
 */
import { expect, test } from 'vitest';
import { weekNote } from './figures.ts';

test('the desk promises points in the race only while there is one', () => {
  expect(weekNote(8, new Date('2026-12-23T12:00Z'))).toBe('this week · +20 pts in the race');
  expect(weekNote(8, new Date('2026-12-26T12:00Z'))).toBe('this week');
});
