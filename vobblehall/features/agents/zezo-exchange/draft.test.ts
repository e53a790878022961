/*
 * Checks how `draftOf` merges: the typed budget outlives a stored change from 300 to 200, while
 * the untouched rules follow the agent.
 */
import { expect, test } from 'vitest';
import { draftOf } from './draft.ts';

const agent = { active: true, rules: [], budget: 300, spent: 0, log: [] };

test('an unsaved draft is kept while the agent trades or changes on another device', () => {
  // This edit stays in `XC.agent`, where the second call finds it.
  draftOf(agent).here.budget = '500';
  const rules = [{ code: 'ZEZ', buy_below: 5, sell_above: null, max_shares: 1 }];
  expect(draftOf({ ...agent, spent: 20, budget: 200, rules }).here).toEqual({
    active: true,
    budget: '500',
    rules,
  });
});
