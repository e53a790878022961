import { expect, test } from 'vitest';
import type { JobEvent } from '../../../../records/agents/work.ts';
import { line } from './events.ts';

const sale: JobEvent = {
  ...{ at: 0, kind: 'trade', agent: 'finn', name: 'Old Finn', other: 'melon', other_name: 'Madame Melon' },
  ...{ good: 'fish', qty: 2, amount: 1026 },
};

test.each<[string, JobEvent, string]>([
  ['finn', sale, '💰 Sold 2 🐟 to Madame Melon · 1,026 ¢'],
  ['melon', sale, '🛒 Bought 2 🐟 from Old Finn · 1,026 ¢'],
  ['melon', { ...sale, mine: false, other_name: 'Old Finn' }, '🛒 Bought 2 🐟 from Old Finn · 1,026 ¢'],
  ['penny', { at: 0, agent: 'penny', kind: 'rent', amount: 0 }, '🧾 Collected rent'],
])('describes a trade or rent from the perspective of %s', (agent, event, expected) => {
  expect(line(event, agent)).toBe(expected);
});
