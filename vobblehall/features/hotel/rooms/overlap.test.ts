import { expect, test } from 'vitest';
import { bubbleOffset, separateBoxes } from './overlap.ts';

test('moves overlapping boxes up, even past a third one, and no others', () => {
  const box = (x: number, y: number) => ({ x, y, half: 30, high: 17 });
  const boxes = [box(0, 100), box(20, 110), box(10, 80), box(90, 105)];
  const lifts = separateBoxes(boxes);
  const tops = boxes.map((each) => each.y - (lifts.get(each) ?? 0));
  expect(tops).toEqual([91, 110, 72, 105]);
});

test.each([
  ['in the middle of the room', 200, 30, 170],
  ['below the upper edge', 60, 30, 45],
  ['at the far wall of a phone that is held sideways', 20, 0, 45],
])('speech bubbles stay in the picture: %s', (_, head, lift, foot) => {
  const bubble = { x: 0, y: Math.max(45, head), half: 90, high: 45 };
  expect(head - bubbleOffset(head, bubble, lift)).toBe(foot);
});
