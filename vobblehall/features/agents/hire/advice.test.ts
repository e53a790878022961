import { expect, test } from 'vitest';
import { block, jblock, readableText } from './advice.ts';

const answer = [
  '## Hello',
  'Build something.',
  '```ACTIONS \n[{"type":"build","x":1,"y":2}, null]\n```',
  '```clan and more\nnot this one\n```',
  '```strategy\nno list\n```',
].join('\n');

test('finds the blocks of an answer by name, and returns the other text', () => {
  expect(jblock(answer, 'actions')).toEqual([{ type: 'build', x: 1, y: 2 }]);
  expect(block(answer, 'clan')).toBeNull();
  expect(jblock(answer, 'strategy')).toBeNull();
  expect(readableText(answer)).toBe('Hello\nBuild something.');
});
