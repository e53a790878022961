import { expect, test } from 'vitest';
import type { CatalogItem, PlotTile } from '../../../../records/city.ts';
import { ZEZO } from '../../../map/state.ts';
import { V3 } from '../../../map/town.ts';
import { v3Cell, v3Svc } from './services.ts';

const item = (svc: CatalogItem['svc'], radius: number) => ({ svc, radius }) as CatalogItem;

test('a plot counts services from all sides, but not its own smoke', () => {
  ZEZO.byCode = { police: item('police', 3), mill: item('industry', 2), park: item('park', 4) };
  const plot = (x: number, y: number, code: string, damaged_at: string | null = null) =>
    ({ x, y, handle: '@anna', item: code, damaged_at }) as PlotTile;
  ZEZO.map = {
    a: plot(10, 10, 'police'),
    b: plot(20, 10, 'mill'),
    c: plot(21, 10, 'park'),
    d: plot(30, 10, 'police', '2026-07-01T12:00:00Z'),
    e: plot(31, 10, 'house'),
  };
  const services = v3Svc();
  expect(v3Cell(services, 13, 13)).toEqual({ value: 1, poll: 0, safe: 1, fire: 0 });
  expect(v3Cell(services, 14, 10).safe).toBe(0);
  expect(v3Cell(services, 20, 10)).toEqual({ value: 1, poll: -0.5, safe: 0, fire: 0 });
  expect(v3Cell(services, 20, 11).poll).toBe(0.5);
  expect(v3Cell(services, 30, 11).safe).toBe(0);

  expect(v3Cell(services, 26, 10).value).toBe(0);
  V3.hall = { mayor: '@anna', ordinance: 'green', is_waiting: false };
  expect(v3Cell(v3Svc(), 26, 10).value).toBe(1);
  expect(v3Cell(v3Svc(), 18, 10).poll).toBe(0.5);
});
