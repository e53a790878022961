import { expect, test } from 'vitest';
import { parkCatalogue } from '../../../../../backend/content/park/catalogue.ts';
import { parkGoals } from '../../../../../backend/content/park/goals.ts';
import { parkDay } from '../../../../../backend/content/park/visitors.ts';
import { pricesOf } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import { pkFits, pkGrid } from '../../../../../records/worlds/zire-vivi/ground.ts';
import type { ParkItem, ParkView } from '../../../../../records/worlds/zire-vivi/park.ts';
import { parkWays } from '../../../../../records/worlds/zire-vivi/ways.ts';
import { nextStep } from './next-step.ts';

const byCode = new Map(parkCatalogue.map((entry) => [entry.code, { ...entry, sort: 0 }]));

test('whoever follows the advice from an empty field on reaches the first goal with 6,000 coins', () => {
  const items: ParkItem[] = [];
  const put = (code: string, x: number, y: number) => {
    const entry = byCode.get(code);
    const price = entry ? (pricesOf(entry)?.first ?? null) : null;
    items.push({ id: items.length, code, x, y, rot: 0, price });
    return entry?.coins ?? 0;
  };
  const count = () => {
    const reached = new Set(parkWays(items, byCode).doors.map(({ item }) => item));
    const placed = items.flatMap((item) => {
      const entry = byCode.get(item.code);
      return entry ? { item: entry, price: item.price, reached: reached.has(item) } : [];
    });
    return parkDay(placed, 10);
  };
  const [first] = parkGoals;
  const isReached = () => {
    const { rides, rating, guests } = count();
    return first && rides >= first.rides && rating >= first.rating && guests >= first.guests;
  };
  let spent = 0;
  const advised: string[] = [];
  while (!isReached() && advised.length < 12) {
    const { tool = '' } = nextStep({ items } as ParkView, byCode) ?? {};
    advised.push(tool);
    if (tool === 'path') for (let v = 47; v > 41; v--) spent += put(tool, 23, v);
    else {
      const size = byCode.get(tool) ?? { w: 1, h: 1 };
      const beside = [42, 43, 44, 45, 46, 47].flatMap((v) => [[24, v] as const, [23 - size.w, v] as const]);
      const [x, y] = beside.find(([u, v]) => pkFits(size, u, v, pkGrid(items, byCode))) ?? [0, 0];
      spent += put(tool, x, y);
    }
  }
  expect(advised.slice(0, 4)).toEqual(['path', 'spiralslide', 'lemonade', 'bouncy']);
  expect(isReached()).toBe(true);
  expect(spent).toBeLessThanOrEqual(6_000);
});
