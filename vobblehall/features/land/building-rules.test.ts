import { expect, test } from 'vitest';
import type { CatalogItem } from '../../../records/city.ts';
import { ZEZO } from '../../map/state.ts';
import { v5Fits } from './building-rules.ts';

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
