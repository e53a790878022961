import { afterAll, beforeAll, expect, test } from 'vitest';
import { openStage } from '../../tools/stage.js';
import type { brightness } from './sky-page.ts';

declare const window: { brightness: typeof brightness };

const CITY = 128;
let stage: Awaited<ReturnType<typeof openStage>>;

beforeAll(async () => {
  stage = await openStage('tests/map/sky-page.ts');
});
afterAll(() => stage.close());

test('a storm begins with lightning, which lights the whole city and strikes again within 14 seconds', async () => {
  const levels = await stage.page.evaluate(() =>
    Array.from({ length: 160 }, (_, tenth) => window.brightness('storm', 100 + tenth / 10)),
  );
  const bright = levels.flatMap((brightness, tenth) => (brightness > CITY + 30 ? [tenth] : []));
  expect(bright[0]).toBe(0);
  const second = bright.find((tenth) => tenth > 9) ?? 0;
  expect(second).toBeGreaterThanOrEqual(50);
  expect(second).toBeLessThanOrEqual(141);
});

test('it only snows on maps with snow', async () => {
  const [city = 0, other] = await stage.page.evaluate(() =>
    [0, 1].map((world) => window.brightness('snow', 150, world)),
  );
  expect(city).toBeGreaterThan(CITY);
  expect(other).toBe(CITY);
});

test('reduced motion disables the flicker', async () => {
  await stage.page.emulateMedia({ reducedMotion: 'reduce' });
  const levels = await stage.page.evaluate(() =>
    Array.from({ length: 9 }, (_, tenth) => window.brightness('storm', 200 + tenth / 10)),
  );
  expect(levels).toEqual([...levels].sort((one, other) => other - one));
  expect(levels[0]).toBeLessThan(CITY + 30);
});
