import { expect, test } from 'vitest';
import { emojiOf, ITM, itmFix } from './items.ts';

function nested(lists: number): unknown {
  return lists ? [nested(lists - 1)] : { code: 'koi', icon: '🐟' };
}

test.each([
  ['an item', { code: 'salmon', icon: '🐟' }, { code: 'salmon', icon: '⟦salmon⟧' }],
  ['an item marked before', { code: 'cat', icon: '⟦cat⟧' }, { code: 'cat', icon: '⟦cat⟧' }],
  ['another thing', { code: 'shop', icon: '🏪' }, { code: 'shop', icon: '🏪' }],
  ['a name of every object', { code: 'constructor', icon: '🏪' }, { code: 'constructor', icon: '🏪' }],
  ['a number for a code', { code: 7, icon: '🐟' }, { code: 7, icon: '🐟' }],
  ['a plain text', 'salmon', 'salmon'],
  ['nothing', null, null],
  ['an item in six lists', nested(6), JSON.parse(JSON.stringify(nested(6)).replace('🐟', '⟦koi⟧'))],
  ['an item in seven lists', nested(7), nested(7)],
])('%s', (_, answer, expected) => {
  expect(itmFix(answer)).toEqual(expected);
});

test("a pet's own name doesn't replace that of its kind", () => {
  itmFix([
    { code: 'cat', icon: '🐱', name: 'Cat' },
    { id: 3, code: 'cat', icon: '🐱', name: 'Whiskers' },
  ]);
  expect(ITM.names.cat).toBe('Cat');
});

test('the sheet has a cell for every item and remembers its emoji', () => {
  itmFix({ code: 'dog', icon: '🐶' });
  expect(['⟦dog⟧', '🎡'].map(emojiOf)).toEqual(['🐶', '🎡']);
  expect(ITM.i).toMatchObject({ boat_fish: 0, vegsoup: 56 });
});
