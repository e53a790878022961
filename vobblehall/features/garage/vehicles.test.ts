import { beforeEach, expect, test } from 'vitest';
import type { CarModel, MeRecord, VehicleKind } from '../../../records/city.ts';
import { ZEZO } from '../../map/state.ts';
import { carIco, v4Full } from './vehicles.ts';

const kinds = { sedan: 'car', yacht: 'boat', jetski: 'water', jet: 'jet', dart: 'jet' } as const;

beforeEach(() => {
  ZEZO.carModels = Object.entries(kinds).map(([code, kind]) => ({ code, kind }) as CarModel);
});

function full(kind: VehicleKind, ...models: string[]) {
  return v4Full({ garage: models.map((model) => ({ model })) } as MeRecord, { kind });
}

test('each kind of vehicle has its own limit', () => {
  const cars = Array(5).fill('sedan');
  expect(full('car', ...cars, 'yacht')).toBe(true);
  expect(full('car', ...cars.slice(1), 'dart')).toBe(false);
  expect(full('boat', ...cars, 'yacht', 'yacht', 'jetski')).toBe(false);
  expect(full('jet', 'jet', 'dart')).toBe(true);
  expect(v4Full(null, { kind: 'car' })).toBe(false);
});

test('every vehicle has its icon', () => {
  expect(['dart', 'jetski', 'sedan'].map(carIco)).toEqual(['jet_px', 'boat_jetski_pz', 'car_sedan_px']);
});
