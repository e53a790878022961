import { expect, test } from 'vitest';
import { draftOf } from './draft.ts';

const agent = { active: true, rules: [], budget: 300, spent: 0, log: [] };

test('what is being written stays while the agent trades, until another device has changed what it has', () => {
  draftOf(agent).budget = '500';
  expect(draftOf({ ...agent, spent: 20 }).budget).toBe('500');
  expect(draftOf({ ...agent, budget: 200 }).budget).toBe('200');
});
