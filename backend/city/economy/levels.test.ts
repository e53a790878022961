import { expect, test } from 'vitest';
import { MAX_LEVEL } from '../../../records/empire.ts';
import { levels } from './levels.ts';

test("the page's highest level is the server's", () => {
  expect(levels).toHaveLength(MAX_LEVEL);
});
