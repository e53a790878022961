import { expect, test } from 'vitest';
import type { CatalogItem, PlotTile } from '../../../records/city.ts';
import { ZEZO } from '../../map/state.ts';
import { repairPrice, v5Fits } from './building-rules.ts';

const factories = { x: 26, y: 75 };
const town = { x: 26, y: 20 };

test.each([
  ['a factory in the industrial zone', 'factory', 'industrial', 0, factories, true],
  ['a factory in town', 'factory', 'industrial', 0, town, false],
  ['a factory before a plot is chosen', 'factory', 'industrial', 0, null, true],
  ['a marina in town', 'marina', 'harbor', 0, town, false],
  ['a beach villa in town', 'beachvilla', 'island', 0, null, false],
  ['a beach villa on Zare Vurez', 'beachvilla', 'island', 1, null, true],
  ['a palm on Zare Vurez', 'palm', null, 1, null, true],
  ['a shop on Zare Vurez', 'coffee', null, 1, null, false],
  ['a road on Zare Vurez', 'road', null, 1, null, false],
  ['a road in town', 'road', null, 0, town, true],
] as const)('the catalogue knows where to offer %s', (_, code, zone, world, sel, isOffered) => {
  Object.assign(ZEZO, { world, sel });
  expect(v5Fits({ code, zone } as CatalogItem)).toBe(isOffered);
});

test('the price of a repair depends on the design, and is 0 if the insurance pays', () => {
  const house = { code: 'custom', cost: 5000 } as CatalogItem;
  const ruin = { x: 41, y: 46, item: 'custom', design: { g: 'r' }, custom_cost: 29_000 } as PlotTile;
  Object.assign(ZEZO, { byCode: { custom: house }, me: { covered: [] } });
  expect(repairPrice(ruin)).toBe(2900);
  Object.assign(ZEZO, { me: { covered: [{ x: 41, y: 46 }] } });
  expect(repairPrice(ruin)).toBe(0);
});
