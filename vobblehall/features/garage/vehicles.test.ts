import { expect, test } from 'vitest';
import type { MeRecord } from '../../../records/city.ts';
import { carIco, v4Full } from './vehicles.ts';

function garage(...models: string[]) {
  return { garage: models.map((model, id) => ({ id, model, skin: null })) } as MeRecord;
}

const cars = Array(5).fill('sedan');

test.each([
  ['a sixth car', garage(...cars, 'yacht', 'sail'), { code: 'taxi' }, true],
  ['a third boat', garage(...cars, 'yacht', 'sail'), { code: 'yacht' }, false],
  ['a jet beside five cars', garage(...cars), { code: 'jet', kind: 'jet' }, false],
  ['a guest', null, { code: 'taxi' }, false],
] as const)('%s: is the garage full?', (_, me, vehicle, isFull) => {
  expect(v4Full(me, vehicle)).toBe(isFull);
});

test('every vehicle has its icon', () => {
  expect(['jet', 'sail', 'taxi'].map(carIco)).toEqual(['jet_px', 'boat_sail_pz', 'car_taxi_px']);
});
