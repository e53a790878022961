import { afterAll, beforeAll, expect, test } from 'vitest';
import { openStage } from '../../tools/stage.js';
import type { ground } from './ground-page.ts';

declare const window: { ground: typeof ground };

let stage: Awaited<ReturnType<typeof openStage>>;

beforeAll(async () => {
  stage = await openStage('tests/map/ground-page.ts');
  const plots = { '42,42': { x: 42, y: 42, handle: '@owner' }, '41,42': { x: 41, y: 42, handle: '@owner' } };
  await stage.page.evaluate((map) => window.ground.open(map), plots);
});
afterAll(() => stage.close());

/** The range of brightness along a line, and the maximum. */
function spread(colours: number[][]) {
  const light = colours.map((channels) => channels.reduce((sum, channel) => sum + channel) / 3);
  return { range: Math.max(...light) - Math.min(...light), brightest: Math.max(...light) };
}

test('a new road appears at once, in the light of the streets around it', async () => {
  const coloursAt = (time: 'day' | 'night') =>
    stage.page.evaluate((hour) => {
      return window.ground.colours(
        [
          [42.25, 42.25],
          [47.25, 42.25],
        ],
        { time: hour },
      );
    }, time);
  const [meadow = []] = await coloursAt('day');
  expect(meadow[1]).toBeGreaterThan(150);
  await stage.page.evaluate(() => window.ground.build('42,42', 'road'));
  for (const time of ['day', 'night'] as const) {
    const road = spread(await coloursAt(time));
    expect(road.range, time).toBeLessThan(12);
    expect(road.brightest, time).toBeLessThan(time === 'day' ? 120 : 50);
  }
});

/** The sharpest change of brightness along a line. Lamps only cause gentle ones. */
function sharpestStep(colours: number[][]) {
  const light = colours.map((channels) => channels.reduce((sum, channel) => sum + channel) / 3);
  const steps = light.slice(5, -5).map((level, index) => {
    return Math.abs(level - ((light[index] as number) + (light[index + 10] as number)) / 2);
  });
  return Math.max(...steps);
}

const LINES = {
  // Beside a junction without a crossing, where two blocks meet.
  'a street': [63.17, 38, 63.17, 42],
  'the river': [33, 47.15, 37, 47.15],
  'the lake': [9.8, 11.9, 11.6, 11.9],
  'the runway': [3, 66.25, 7, 66.25],
} as const;

test.each([0, 1, 2, 3])('streets and water have no seams at night, turned %i quarters', async (turn) => {
  for (const zoom of [0.8, 1.25, 2.3])
    for (const [name, [x1, y1, x2, y2]] of Object.entries(LINES)) {
      const along = Array.from({ length: 400 }, (_, step) => {
        return [x1 + ((x2 - x1) * step) / 400, y1 + ((y2 - y1) * step) / 400] as const;
      });
      const colours = await stage.page.evaluate(
        ([places, view]) => window.ground.colours([...places], { ...view, time: 'night' }),
        [along, { turn, zoom }] as const,
      );
      expect(sharpestStep(colours), `${name} at zoom ${zoom}`).toBeLessThan(6);
    }
});

test('features can draw over the water on the beach and the sea', async () => {
  for (const plot of [
    [66, 20],
    [72, 30],
  ] as const) {
    const [[red = 0] = []] = await stage.page.evaluate((place) => {
      window.ground.paint(place.join());
      return window.ground.colours([place]);
    }, plot);
    expect(red, plot.join()).toBeGreaterThan(240);
  }
});
