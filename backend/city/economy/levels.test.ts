import { expect, test } from 'vitest';
import { MAX_LEVEL } from '../../../records/empire.ts';
import { levels } from './levels.ts';

test('the page knows the last level', () => {
  expect(levels).toHaveLength(MAX_LEVEL);
});
