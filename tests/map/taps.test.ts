import { afterAll, beforeAll, expect, test } from 'vitest';
import { openStage } from '../../tools/stage.js';
import type { map } from './taps-page.ts';

declare const window: { map: typeof map };

let stage: Awaited<ReturnType<typeof openStage>>;

beforeAll(async () => {
  stage = await openStage('tests/map/taps-page.ts', { size: [637, 360], sharpness: 1.25 });
});
afterAll(() => stage.close());

const TOWER = '22,22';
const PLACES = {
  'a sign': [0, -55],
  'a name that opens something': [0, -115],
  'the tower': [0, -80],
  'the tower behind a tree': [15, -10],
  'the hut beside it': [-40, -10],
  'the hut behind the tree': [40, -10],
  'the ground': [-80, -10],
} as const;

function tapAll() {
  return stage.page.evaluate(
    (places) => Object.fromEntries(places.map(([name, [x, y]]) => [name, window.map.tap(x, y)])),
    Object.entries(PLACES),
  );
}

async function drawAndTap() {
  await stage.page.evaluate(() => window.map.draw());
  return tapAll();
}

test('a tap selects a visible sign first, then the foremost object, then the ground', async () => {
  const expected = {
    'a sign': '33,33',
    'a name that opens something': 'somebody',
    'the tower': TOWER,
    'the tower behind a tree': TOWER,
    'the hut beside it': '11,11',
    'the hut behind the tree': '11,11',
    'the ground': 'the ground',
  };
  const unwritten = { ...expected, 'a sign': TOWER, 'a name that opens something': 'the ground' };
  expect(await drawAndTap()).toEqual(unwritten);
  await expect.poll(drawAndTap).toEqual(expected);
  // The same cached pictures work for both.
  expect(await stage.page.evaluate(() => window.map.scales())).toHaveLength(1);
  // The map has moved since the last frame.
  await stage.page.evaluate(() => Object.assign(window.map.ZEZO, { cam: { x: 340, y: 230 } }));
  expect(await tapAll()).toEqual(expected);

  await stage.page.evaluate(() => Object.assign(window.map.ZEZO, { moving: { x: 1, y: 1 } }));
  expect(new Set(Object.values(await tapAll()))).toEqual(new Set(['the ground']));
  await stage.page.evaluate(() => Object.assign(window.map.ZEZO, { moving: null, nolab: true }));
  expect(await drawAndTap()).toEqual(unwritten);
});
