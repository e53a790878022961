import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ISLAND } from '../../../records/plots.ts';
import { toast } from '../../core/message.ts';
import { v5World } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { openCity } from '../../map/sync/city-for-tests.ts';
import { middleOfView } from '../../map/view/camera.ts';
import { v3Visit } from './visit.ts';

beforeEach(() => {
  vi.stubGlobal('document', {
    getElementById: () => ({
      clientWidth: 900,
      clientHeight: 600,
      scrollTo() {},
      classList: { toggle() {}, contains: () => false },
    }),
  });
});
afterEach(() => vi.unstubAllGlobals());

test('a visit shows the best building on the main map, with its surroundings', async () => {
  const worlds: number[] = [];
  v5World.wrap('test', () => (world) => {
    worlds.push(world);
    ZEZO.world = world;
  });
  const messages: string[] = [];
  toast.wrap('test', () => (text) => void messages.push(text));
  const plots = [
    { x: 10, y: 20, item: 'tree' },
    { x: 12, y: 24, item: 'coffee' },
    { x: 50, y: 60, item: 'tree' },
    { x: ISLAND + 5, y: ISLAND + 5, item: 'coffee' },
  ];
  const map = Object.fromEntries(plots.map((plot, id) => [id, { ...plot, handle: '@Ben' }]));
  Object.assign(ZEZO, { world: 1, map, byCode: { tree: { cost: 50 }, coffee: { cost: 5000 } } });
  // Cities that are already loaded are shown at once.
  const visit = v3Visit('@Ben');
  expect(worlds).toEqual([0]);
  expect(ZEZO.sel).toEqual({ x: 12, y: 24 });
  const middle = middleOfView();
  expect(middle?.x).toBeCloseTo(11);
  expect(middle?.y).toBeCloseTo(22);
  await visit;
  ZEZO.ready = true;
  await v3Visit('@ben');
  expect(messages).toEqual(['@ben has no plots yet.']);
});

test('a visit waits until the city has been read', async () => {
  const { ZEZO, panel } = await openCity();
  Object.assign(panel, {
    clientHeight: 600,
    scrollTo() {},
    classList: { toggle() {}, contains: () => false },
  });
  const visit = await import('./visit.ts');
  await visit.v3Visit('@anna');
  expect(ZEZO.sel).toEqual({ x: 10, y: 10 });
});
