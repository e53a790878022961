/*
 * Tests which works are requested, in what order and when, against a fake backend that records the
 * ids of each request. The modules are imported after `openCity`, and works are registered through
 * `placedWork` before `loadNearby` picks from them.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('loads works in or near the view, from its middle, and one on a card at once', async () => {
  const requests: number[][] = [];
  const answer = ({ p_ids }: { p_ids: number[] }) => {
    requests.push(p_ids);
    return { designs: Object.fromEntries(p_ids.map((id) => [id, {}])), names: {}, vhomes: {} };
  };
  const { ZEZO } = await openCity({ answers: { empire_cr_placed: answer as never } });
  const { loadNearby, placedWork } = await import('./works.ts');
  const { cv } = await import('../../../map/view/camera.ts');
  const width = vi.fn(() => 900);
  Object.defineProperty(cv(), 'clientWidth', { get: width });
  // The screen has 900 × 600 pixels.
  Object.assign(ZEZO, { zoom: 1, cam: { x: 0, y: 0 } });
  // Distances from the middle, in screens: work 4 has 310 / 600 - 0.5 = 0.02, work 2 has 0.49 and
  // work 3 has 0.61. Works 1 (1.72) and 5 (2.83) exceed 0.75, so they stay missing.
  const places = { 1: [2000, 300], 2: [890, 300], 3: [1000, 300], 4: [450, 310], 5: [450, 2000] } as const;
  for (const [cr, [x, y]] of Object.entries(places)) placedWork({ cr: Number(cr) }, { x, y });
  await loadNearby();
  expect(requests).toEqual([[4, 2, 3]]);
  width.mockClear();
  await loadNearby();
  expect(requests).toHaveLength(1);
  // Measuring the screen is slow, so it mustn't happen in every frame.
  expect(width).toHaveBeenCalledOnce();
  // Work 1 moves to x = 2000 - 1800 = 200, which is 0.28 from the middle.
  ZEZO.cam = { x: -1800, y: 0 };
  await loadNearby();
  expect(requests.slice(1)).toEqual([[1]]);
  // Without a place, the distance counts as 0, so the work loads wherever the camera is.
  placedWork({ cr: 5 });
  await vi.waitFor(() => expect(placedWork({ cr: 5 })?.work).toMatchObject({ id: 5 }), 10_000);
});

test("a request that hangs doesn't delay other works", async () => {
  vi.useFakeTimers();
  const empire_cr_placed = ({ p_ids: [id = 0] }: { p_ids: number[] }) =>
    id === 1 ? new Promise(() => {}) : { designs: { [id]: {} }, names: {}, vhomes: {} };
  await openCity({ answers: { empire_cr_placed: empire_cr_placed as never } });
  const { placedWork } = await import('./works.ts');
  placedWork({ cr: 1 });
  await vi.advanceTimersByTimeAsync(100);
  placedWork({ cr: 2 });
  // Passes the 5 seconds after which the loop stops waiting for work 1.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(placedWork({ cr: 2 })?.work).toMatchObject({ id: 2 });
});
