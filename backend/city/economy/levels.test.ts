import { expect, test } from 'vitest';
import { LAST_LEVEL } from '../../../records/empire.ts';
import { levels } from './levels.ts';

test('the page knows the last level', () => {
  expect(levels).toHaveLength(LAST_LEVEL);
});
