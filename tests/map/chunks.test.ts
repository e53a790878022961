import { afterAll, beforeAll, expect, test } from 'vitest';
import { openStage } from '../../tools/stage.js';
import type { chunks } from './chunks-page.ts';

declare const window: { chunks: typeof chunks };

let stage: Awaited<ReturnType<typeof openStage>>;

beforeAll(async () => {
  stage = await openStage('tests/map/chunks-page.ts');
  const codes = ['house', 'skyscraper', 'bank', 'coffee', 'villa'];
  const plots = Array.from({ length: 400 }, (_, index) => [20 + (index % 20), 20 + Math.floor(index / 20)]);
  const built = plots.flatMap(([x = 0, y = 0], index) =>
    x % 8 === 7 || y % 8 === 7 || index % 3 === 0
      ? []
      : [{ x, y, handle: '@owner', item: codes[index % 5] ?? null }],
  );
  await stage.page.evaluate((city) => window.chunks.open(city), built);
});
afterAll(() => stage.close());

test.each([
  ['as it opens', [320, -1200], 0],
  ['after a pan', [180, -1260], 0],
  ['turned', [-640, -1720], 1],
] as const)('cached chunks order people and houses like an uncached drawing, %s', async (_, camera, turn) => {
  const difference = await stage.page.evaluate(([[x, y], r]) => window.chunks.difference(x, y, r), [
    camera,
    turn,
  ] as const);
  expect(difference).toBeLessThan(3);
});

test('new and burning buildings are visible in the next frame', async () => {
  const difference = await stage.page.evaluate(async () => {
    await window.chunks.difference(320, -1200);
    window.chunks.change('28,29', { damaged_at: '2026-01-01' });
    window.chunks.change('29,30', { item: 'skyscraper' });
    return window.chunks.difference(320, -1200, 0, 1);
  });
  expect(difference).toBeLessThan(3);
});

test.each([
  ['near', 1.5],
  ['afar', 0.5],
])('from %s, a new building is visible in the next frame, even if much else has changed', async (_, zoom) => {
  const { changed, missing } = await stage.page.evaluate(
    (zoom) => window.chunks.build(zoom, 28, 30, zoom > 1 ? 'skyscraper' : 'villa'),
    zoom,
  );
  expect(changed).toBeGreaterThan(100);
  expect(missing).toBeLessThan(changed / 5);
});

test('chunks are repainted when a better picture arrives', async () => {
  const difference = await stage.page.evaluate(() => {
    window.chunks.improve();
    return window.chunks.difference(320, -1200);
  });
  expect(difference).toBeLessThan(3);
});

test('a large building that another player has built is seen whole', async () => {
  const difference = await stage.page.evaluate(async () => {
    window.chunks.receiveUpdate('28,30', 'stadium', 3);
    // Painting it takes several frames.
    for (let times = 0; times < 5; times++) await window.chunks.difference(320, -1200);
    return window.chunks.difference(320, -1200);
  });
  expect(difference).toBeLessThan(1);
});

test('another world keeps its old picture while it is zoomed, but not after a rotation', async () => {
  const colours = await stage.page.evaluate(async () => {
    const [house, meadow, beyond] = [[100, 100] as const, [300, 300] as const, [2500, 1400] as const];
    const still = () => new Promise((done) => setTimeout(done, 200));
    window.chunks.world(1, 0, 1, []);
    await still();
    const before = window.chunks.world(1, 0, 30, [house, meadow]);
    const zoomed = window.chunks.world(0.25, 0, 1, [house, meadow, beyond]);
    await still();
    const painted = window.chunks.world(0.25, 0, 30, [house, meadow, beyond]);
    return { before, zoomed, painted, turned: window.chunks.world(0.25, 1, 1, [house]) };
  });
  const [red, lime, yellow, blue] = ['255,0,0', '0,255,0', '255,255,0', '0,0,255'];
  expect(colours).toEqual({
    before: [red, lime],
    zoomed: [red, lime, yellow],
    painted: [red, lime, lime],
    turned: [blue],
  });
});
