import { expect, test } from 'vitest';
import { itemByCode } from '../economy/catalogue.ts';
import { bestMoves, moveToSaveFor, repairs, type Town } from './adviser.ts';
import type { Client } from './forecast.ts';

const lemonade = itemByCode.get('lemonade');
if (!lemonade) throw new Error('Nobody sells lemonade any more.');
const shop = { x: 40, y: 46, item: lemonade, owner: 'ada', clan: null };
const town: Town = { buildings: [shop], roads: new Set(), forSale: [] };
const ada: Client = {
  ...{ id: 'ada', clan: null, level: 1, coins: 2499, hold: 0 },
  plots: [{ x: 40, y: 46, item: 'lemonade', upg: 0 }],
  owner: { bonuses: [], factors: [] },
};

test('whoever is a coin short is told what to save for, and nobody of what never pays', () => {
  expect(bestMoves(ada, town, ['upgrade'], 1)).toEqual([]);
  expect(moveToSaveFor(ada, town, ['upgrade'])).toMatchObject({ type: 'upgrade', cost: 2500 });
  expect(moveToSaveFor({ ...ada, plots: [] }, town, ['upgrade'])).toBeUndefined();
});

test('the repair of a designed house follows the price of its design, unless the insurance pays', () => {
  const house = { y: 46, item: 'custom', upg: 0, design: { g: 'r' }, custom_cost: 29_000 };
  const burned = { ...house, damage: 'fire' as const };
  const plots = [
    { ...burned, x: 41 },
    { ...burned, x: 42, insured: true },
  ];
  expect(repairs({ ...ada, plots }, town).map(({ cost }) => cost)).toEqual([2900, 0]);
});
