import { beforeEach, expect, test } from 'vitest';
import { catalogue } from '../../../../backend/city/economy/catalogue.ts';
import type { MeRecord } from '../../../../records/city.ts';
import { storeSignIn } from '../../../core/player.ts';
import { buildingsChanged } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { neighbourhoodGoals, starsFor } from './rating.ts';
import { roadPlan } from './road-plan.ts';
import { tips } from './tips.ts';

beforeEach(() => {
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@Anna' });
  const byCode = Object.fromEntries(catalogue.map((item) => [item.code, item]));
  Object.assign(ZEZO, { items: catalogue, byCode, me: { level: 5 } });
});

type Row = [x: number, y: number, item?: string | null, handle?: string];

/** Columns and rows 7, 15, 23… are streets, so the middle of the block from 40 to 46 is at 43. */
function setPlots(...rows: Row[]) {
  ZEZO.map = Object.fromEntries(
    rows.map(([x, y, item = null, handle = '@anna']) => [`${x},${y}`, { x, y, item, handle }]),
  );
  buildingsChanged();
}

function empty(count: number): Row[] {
  return Array.from({ length: count }, (_, index) => [40 + (index % 7), 40 + Math.floor(index / 7)]);
}

function planned() {
  const { tiles, fail, ...counts } = roadPlan();
  return {
    ...counts,
    tiles: tiles.map(({ x, y }) => `${x},${y}`),
    fail: fail.map(({ x, y }) => `${x},${y}`),
  };
}

test('buildings without a road get the shortest way over empty plots, or none', () => {
  setPlots(
    [42, 44, 'house'],
    [42, 43],
    [41, 43],
    [40, 43],
    [42, 45],
    // The road for the first building passes here.
    [43, 43, 'coffee'],
    // Beside an empty plot of another player.
    [45, 41, 'coffee'],
    [46, 41, null, '@ben'],
    [44, 44, 'tree'],
  );
  expect(planned()).toEqual({ need: 3, ok: 2, tiles: ['40,43', '41,43', '42,43'], fail: ['45,41'] });
});

test.each([
  [42, 1],
  [43, 0],
])('a new road is at most six plots long: the building in row %i', (y, ok) => {
  const road: Row[] = [42, 43, 44, 45].map((x) => [x, 41]);
  setPlots([41, 41, 'coffee'], ...road, [45, 42], [45, 43], [46, y]);
  expect(planned()).toMatchObject({ need: 1, ok });
});

test('the neighbourhood is rated by eight goals', () => {
  setPlots(...empty(16));
  const goals = neighbourhoodGoals();
  expect(goals.map(({ isDone }) => isDone)).toEqual([true, false, false, false, false, false, false, false]);
  expect(goals[2]?.progress).toBe('build something first');
  expect(starsFor(goals)).toBe(1);
  setPlots(...empty(16), [50, 40, 'factory'], [50, 41, 'road'], [70, 10, 'house']);
  const [, roads, , homes, , service] = neighbourhoodGoals();
  expect([roads?.progress, homes?.isDone, service?.isDone]).toEqual(['1/5 roads', false, false]);
  setPlots(...empty(25).map(([x, y]): Row => [x, y, 'path']));
  const [, , , , , , decorations, buildings] = neighbourhoodGoals();
  expect([decorations?.isDone, buildings?.progress]).toEqual([false, '0/25 buildings']);
});

test.each([
  [0, 0],
  [2, 1],
  [3, 2],
  [4, 3],
  [7, 4],
  [8, 5],
])('%i goals are worth %i stars', (done, stars) => {
  const goals = Array.from({ length: 8 }, (_, index) => ({ icon: '', text: '', isDone: index < done }));
  expect(starsFor(goals)).toBe(stars);
});

test.each([
  ['no land', [], ['Get your first plot']],
  [
    'a shop that has lost its road',
    [
      [43, 41, 'coffee'],
      [43, 40],
    ],
    ["1 building doesn't touch a road", '1 empty plot on a road', 'No city service yet'],
  ],
  ['no use in land for a road', [[43, 43, 'coffee']], ['No city service yet']],
  [
    'no use in a service that no shop of the player would gain from',
    [
      [24, 40],
      [40, 40, 'coffee'],
    ],
    ['1 empty plot on a road'],
  ],
  [
    'land and no service',
    [
      [40, 40],
      [42, 40, 'coffee'],
    ],
    ['1 empty plot on a road', 'No city service yet'],
  ],
  [
    'only shops',
    [
      [40, 40, 'coffee'],
      [41, 40, 'coffee'],
      [42, 40, 'coffee'],
      [43, 40, 'park'],
    ],
    ['No homes yet'],
  ],
] as [string, Row[], string[]][])('the manager sees %s', (_, rows, titles) => {
  setPlots(...rows);
  expect(tips().map(({ title }) => title)).toEqual(titles);
});

test('the manager offers to collect rent that is worth it', () => {
  setPlots([43, 40, 'road'], [40, 40, 'coffee'], [41, 40, 'park'], [42, 40, 'tent']);
  const titles = [499, 500].map((pending) => {
    ZEZO.me = { pending } as MeRecord;
    return tips().map(({ title }) => title);
  });
  expect(titles).toEqual([[], ['500 ¢ rent is waiting']]);
  ZEZO.me = null;
});

test('the manager shows land for a service where it adds most', () => {
  setPlots([24, 40], [40, 40, 'coffee'], [44, 40], [41, 40]);
  const tip = tips().find(({ kind }) => kind === 'svc');
  expect(tip?.target?.x).toBe(41);
});
