/*
 * Checks planting, harvesting and fertilizing on small hand-made gardens. Each test opens a city
 * first and imports the modules afterwards, then writes the pantry, homes or catalogue straight
 * into the state that those modules share. The garden functions then run as they would after a
 * tap, and the tests look at what is left in the beds or the pantry.
 */
import { expect, test, vi } from 'vitest';
import { openCity } from '../../../../map/sync/city-for-tests.ts';

/**
 * `vi.mock` is moved above the imports, so its factory can only use a function that is hoisted
 * too. By default, no press counts as habitual.
 */
const isHabitualPress = vi.hoisted(() => vi.fn(() => false));
vi.mock('../../../../panel/double-press.ts', () => ({ isHabitualPress }));

test('all beds are planted, even if there is only one pack of a rare seed', async () => {
  await openCity({ player: '@anna', answers: { empire_plant: true, empire_harvest: true } });
  const { FOOD, foodCatalogue } = await import('../../../leisure/food.ts');
  const { ZEZO } = await import('../../../../map/state.ts');
  const crop = { kind: 'crop', grow_h: 1, yield: 2 };
  const foods = [
    { ...crop, code: 'carrot', seed_coins: 10 },
    { ...crop, code: 'truffle', seed_coins: null },
  ];
  // Fills the existing object, as gardening.ts holds a reference to the same one.
  Object.assign(foodCatalogue, { foods, byCode: new Map(foods.map((food) => [food.code, food])) });
  FOOD.d = { pantry: { seed_truffle: 1 }, gear: [] } as never;
  ZEZO.me = { balance: 1000 } as never;
  const ripe = { p: '2026-01-01T00:00:00Z', r: '2026-01-01T01:00:00Z' };
  const garden = ['truffle', 'truffle', 'carrot'].map((c, index) => ({ b: index + 1, c, ...ripe }));
  const { cropsFor, emptyBeds, harvest, plant } = await import('./gardening.ts');
  const home = { id: 1, beds: 3, garden } as never as Parameters<typeof harvest>[0];
  const [first] = home.garden;
  // A double tap.
  expect([harvest(home, first), harvest(home, first)]).toEqual([{ truffle: 2 }, {}]);
  harvest(home);
  // Bed 1 takes the only truffle pack. Bed 2 grew truffles too, but none are left, so it gets the
  // last seed, a carrot. Bed 3 grows carrots again. This costs one pack and 20 of the 1000 coins.
  expect(plant(home, cropsFor(home, emptyBeds(home)))).toBe(true);
  expect(home.garden.map(({ c }) => c)).toEqual(['truffle', 'carrot', 'carrot']);
});

test('actions on a garden apply to the latest version of the Village', async () => {
  await openCity({ player: '@anna', answers: { empire_plant: true, empire_harvest: true } });
  const { FOOD } = await import('../../../leisure/food.ts');
  FOOD.d = { pantry: { seed_carrot: 1 }, gear: [] } as never;
  const { VIL } = await import('../state.ts');
  const { harvest, plant } = await import('./gardening.ts');
  const read = () =>
    [
      { id: 1, beds: 1, garden: [{ b: 1, c: 'carrot', p: '2026-01-01T00:00Z', r: '2026-01-01T01:00Z' }] },
    ] as never as NonNullable<typeof VIL.d>;
  const [old] = read() as [NonNullable<typeof VIL.d>[number]];
  VIL.d = read();
  // `old` is another object with the same id, so the change only reaches `VIL.d` if `harvest`
  // looks the home up again.
  harvest(old);
  expect(VIL.d[0]?.garden).toEqual([]);
  plant(old, [{ bed: 1, crop: 'carrot' }]);
  expect(VIL.d[0]?.garden).toHaveLength(1);
});

test('a double press uses only one fertilizer', async () => {
  await openCity({ player: '@anna', answers: { empire_fertilize: true } });
  const { FOOD } = await import('../../../leisure/food.ts');
  const pantry = { fertilizer: 2 };
  FOOD.d = { pantry, gear: [] } as never;
  const { fertilize } = await import('./gardening.ts');
  const bed = { b: 1, c: 'carrot', p: new Date().toISOString(), r: new Date(Date.now() + 1e7).toISOString() };
  const home = { id: 1, beds: 1, garden: [bed] } as never as Parameters<typeof fertilize>[0];
  fertilize(home, bed);
  // Applies to the next call only. The first press above got the default, false.
  isHabitualPress.mockReturnValueOnce(true);
  fertilize(home, bed);
  expect(pantry.fertilizer).toBe(1);
});
