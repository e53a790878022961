import { expect, test } from 'vitest';
import { parkCatalogue } from '../../../../../backend/content/park/catalogue.ts';
import type { Spot } from '../../../../../backend/content/park/first-parks.ts';
import { parkGoals } from '../../../../../backend/content/park/goals.ts';
import { pricesOf } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import { pkFits, pkGrid } from '../../../../../records/worlds/zire-vivi/ground.ts';
import type { ParkItem, ParkStats, ParkView } from '../../../../../records/worlds/zire-vivi/park.ts';
import { parkDay, placedIn } from '../../../../../records/worlds/zire-vivi/visitors.ts';
import { nextStep } from './next-step.ts';

const byCode = new Map(parkCatalogue.map((entry) => [entry.code, { ...entry, sort: 0 }]));

function stepIn(view: Pick<ParkView, 'items' | 'fee' | 'stats'> & Partial<ParkView>) {
  return nextStep(view as ParkView, byCode);
}

/** Builds what is suggested, until `isEnough` or nothing is missing. */
function followAdvice(isEnough: (day: ParkStats) => boolean | undefined, standing: Spot[] = []) {
  const items: ParkItem[] = [];
  let fee = 10;
  const put = (code: string, x: number, y: number) => {
    const entry = byCode.get(code);
    const price = entry ? (pricesOf(entry)?.first ?? null) : null;
    items.push({ id: items.length, code, x, y, rot: 0, price, back: 0 });
    return entry?.coins ?? 0;
  };
  const count = () => parkDay(placedIn(items, byCode), fee);
  for (const { code, x, y } of standing) put(code, x, y);
  let spent = 0;
  const advised: string[] = [];
  const useless: string[] = [];
  while (!isEnough(count()) && advised.length < 60) {
    const { tool, ticket } = stepIn({ items, fee, stats: count() }) ?? {};
    if (ticket) {
      fee = ticket;
      continue;
    }
    if (!tool) return { advised, useless, spent, isDone: true };
    advised.push(tool);
    const before = count().per_day;
    if (tool === 'path') for (let v = 47; v > 27; v--) spent += put(tool, 23, v);
    else {
      const size = byCode.get(tool) ?? { w: 1, h: 1 };
      const rows = Array.from({ length: 20 }, (_, row) => 28 + row);
      const sites = rows.flatMap((v) => [[24, v] as const, [23 - size.w, v] as const]);
      const [x, y] = sites.find(([u, v]) => pkFits(size, u, v, pkGrid(items, byCode))) ?? [0, 0];
      spent += put(tool, x, y);
      if (count().per_day <= before) useless.push(tool);
    }
  }
  return { advised, useless, spent, isDone: false };
}

test('following all suggestions reaches the first goal with 6,000 coins', () => {
  const [first] = parkGoals;
  const { advised, spent, isDone } = followAdvice(
    ({ rides, rating, guests }) =>
      first && rides >= first.rides && rating >= first.rating && guests >= first.guests,
  );
  expect(advised.slice(0, 4)).toEqual(['path', 'spiralslide', 'lemonade', 'bouncy']);
  expect(isDone).toBe(false);
  expect(spent).toBeLessThanOrEqual(6_000);
});

test.each([
  ['an empty field', []],
  ['golden bulls', [0, 1, 2, 3, 4].map((x) => ({ code: 'p_statue', x, y: 0 }))],
  ['a coaster', [{ code: 'woodcoaster', x: 17, y: 40 }]],
])('suggestions for %s come to an end, always pay off, and never repeat a ride', (_, standing) => {
  const { advised, useless, isDone } = followAdvice(() => false, standing);
  const rides = advised.filter((code) => byCode.get(code)?.kind === 'ride');
  expect(rides).toEqual([...new Set(rides)]);
  expect(useless).toEqual([]);
  expect(isDone).toBe(true);
});

test('a full till comes before anything to buy', () => {
  const view = { items: [], fee: 10, stats: { rating: 20 } as ParkStats, till: 1200 };
  const step = (from: number) =>
    stepIn({ ...view, full_at: new Date(Date.now() + from).toISOString() })?.text;
  expect(step(-1000)).toBe('Your till is full: collect 1,200 ¢');
  expect(step(60_000)).toBe('Draw a path from the gate');
});

test('suggests solving problems with guests before buying anything else', () => {
  const at = (code: string, x: number, y: number, price: number | null = null): ParkItem => {
    return { id: x + y, code, x, y, rot: 0, price, back: 0 };
  };
  const path = [47, 46, 45].map((v) => at('path', 23, v));
  const stands = [at('lemonade', 22, 46), at('popcorn', 22, 45)];
  const rides = (price: number) => [at('spiralslide', 24, 46, price), at('bouncy', 24, 44, price)];
  const step = (items: ParkItem[], fee = 10) => stepIn({ items, fee, stats: {} as ParkStats })?.text;
  expect(step([at('path', 22, 46)])).toBe('Lead your path to the gate');
  expect(step([...path, at('spiralslide', 25, 46)])).toBe('Drag your Spiral Slide next to the path');
  expect(step([...path, ...stands, ...rides(0)])).toBe('Your rides are free: ask a fair price');
  expect(step([...path, ...stands, ...rides(5)])).toBe('Flowers make the park nicer');
  expect(step([...path, ...stands, ...rides(5)], 2)).toBe('Guests would pay 9 ¢ at the gate');
  expect(step([...path, ...stands, ...rides(5)], 0)).toBe('Flowers make the park nicer');
});
