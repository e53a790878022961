import { expect, test } from 'vitest';
import { liftsOf } from './apart.ts';

test('what would cover another one goes up, also over a third one, and nothing else moves', () => {
  const box = (x: number, y: number) => ({ x, y, half: 30, high: 17 });
  const boxes = [box(0, 100), box(20, 110), box(10, 80), box(90, 105)];
  const lifts = liftsOf(boxes);
  const tops = boxes.map((each) => each.y - (lifts.get(each) ?? 0));
  expect(tops).toEqual([91, 110, 72, 105]);
});
