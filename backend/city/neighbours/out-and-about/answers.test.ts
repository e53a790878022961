import { expect, test } from 'vitest';
import { answerTo } from './answers.ts';

test.each([
  ['Hello everybody! First day here. What should I build next?', 'A shop'],
  ['How do I earn coins?', 'Daily reward'],
  ['Where can I buy land?', 'green plot'],
  ['How do I join a clan?', 'press Join'],
  ['Is this free to play?', 'Playing is free'],
  ['Can I win real money here?', 'City coins stay'],
  ['New here, what do I do?', 'Ask Max'],
])('answers "%s"', (question, answer) => {
  expect(answerTo(question, [], () => 0)).toContain(answer);
});
