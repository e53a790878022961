import { expect, test } from 'vitest';
import { itemByCode } from '../economy/catalogue.ts';
import { bestMoves, movesFor, moveToSaveFor, repairs, type Town } from './adviser.ts';
import type { Client } from './forecast.ts';
import { withoutClashes } from './letter.ts';

const lemonade = itemByCode.get('lemonade');
if (!lemonade) throw new Error('Nobody sells lemonade any more.');
const shop = { x: 40, y: 46, item: lemonade, owner: 'ada', clan: null };
const town: Town = { buildings: [shop], roads: new Set(), forSale: [] };
const ada: Client = {
  ...{ id: 'ada', clan: null, level: 1, worth: 100_000, coins: 2499, hold: 0 },
  plots: [{ x: 40, y: 46, item: 'lemonade', upg: 0 }],
  terms: [],
  owner: { bonuses: [], factors: [] },
};

test('suggests an upgrade to save for, if one would pay', () => {
  expect(bestMoves(ada, town, ['upgrade'], 1)).toEqual([]);
  expect(moveToSaveFor(ada, town, ['upgrade'])).toMatchObject({ type: 'upgrade', cost: 2500 });
  expect(moveToSaveFor({ ...ada, plots: [] }, town, ['upgrade'])).toBeUndefined();
});

test('a broken holder tower only costs rent if its owner holds enough', () => {
  const plots = [{ x: 40, y: 46, item: 'korltower', upg: 0, damage: 'fire' as const }];
  const gains = (hold: number) => repairs({ ...ada, hold, plots }, town).map(({ gain }) => gain);
  expect([499_999, 500_000].map(gains)).toEqual([[0], [2800]]);
});

test("repairs of designed houses depend on the design's price, unless insured", () => {
  const house = { y: 46, item: 'custom', upg: 0, design: { g: 'r' }, custom_cost: 29_000 };
  const burned = { ...house, damage: 'fire' as const };
  const plots = [
    { ...burned, x: 41 },
    { ...burned, x: 42, insured: true },
  ];
  expect(repairs({ ...ada, plots }, town).map(({ cost }) => cost)).toEqual([2900, 0]);
});

test('advice includes the cost of repairs, and never uses a plot twice', () => {
  const plots = [
    { x: 40, y: 46, item: 'lemonade', upg: 0, damage: 'fire' as const },
    { x: 41, y: 46, item: null, upg: 0 },
  ];
  const [repair] = repairs({ ...ada, plots }, { ...town, buildings: [] });
  const rich = { ...ada, plots, coins: lemonade.cost + (repair?.cost ?? 0) };
  const plan = (coins: number) =>
    movesFor({ ...rich, coins }, { ...town, buildings: [] }, ['repair', 'shop'], 3);
  expect(plan(rich.coins)).toMatchObject([{ type: 'repair' }, { type: 'build', x: 41, y: 46 }]);
  expect(plan(rich.coins - 1)).toMatchObject([{ type: 'repair' }]);

  const streetNote = { about: 'noStreet', x: '41', y: '47', roadX: '41', roadY: '46' };
  const letter = { player: '@Ada', plots: 2, notes: [streetNote, { about: 'till', coins: 5 }] };
  expect(withoutClashes({ ...letter, moves: plan(rich.coins) }).notes).toEqual([{ about: 'till', coins: 5 }]);
  expect(withoutClashes({ ...letter, moves: [] }).notes).toHaveLength(2);
});
