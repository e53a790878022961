import { expect, test, vi } from 'vitest';
import { anna, openCity, plot } from '../../../map/sync/city-for-tests.ts';

test("the mark of the selected plot is drawn above a newcomer's free plots", async () => {
  const { ZEZO, zezoLoad } = await openCity();
  const { ON_THE_GROUND } = await import('../../../map/frame/layers.ts');
  const { install } = await import('./first-land.ts');
  install();
  await zezoLoad();
  ZEZO.sel = { x: 10, y: 10 };
  const frames: unknown[] = [];
  const surface = new Proxy({} as CanvasRenderingContext2D, {
    get: (own, key) => () => key === 'stroke' && frames.push(own.strokeStyle),
  });
  ON_THE_GROUND.marks(surface, { seconds: 0 } as never);
  expect(frames).toContain('#6ee79a');
  expect(frames.at(-1)).toBe('rgba(255,205,66,0.75)');
});

test.each([
  ['the plot that they have chosen as a guest', false],
  ['another one if that was sold meanwhile', true],
])('a newcomer is led to %s', async (_, isTaken) => {
  const empire_map = [plot(0, 0, 'house')];
  const { ZEZO, zezoLoad, toasts } = await openCity({ answers: { empire_map: () => empire_map } });
  const { findFreeLand, storeChoice } = await import('./first-land.ts');
  const { landForSale } = await import('../../../map/plots/land-for-sale.ts');
  await zezoLoad();
  const chosen = landForSale().at(-1) ?? { x: 0, y: 0 };
  storeChoice(chosen);
  if (isTaken) empire_map.push(plot(chosen.x, chosen.y));
  await zezoLoad(true);
  findFreeLand();
  expect([ZEZO.sel]).toEqual([isTaken ? expect.not.objectContaining(chosen) : chosen]);
  expect(toasts).toHaveLength(isTaken ? 1 : 0);
});

test('after signing in, the visible window selects the plot chosen as a guest', async () => {
  const chosen = { x: 40, y: 48 };
  const { ZEZO, zezoLoad } = await openCity({
    player: '@Anna',
    store: { 'korl-city-chosen': chosen },
    answers: { empire_me: { ...anna, tiles: 0 }, empire_map: [] },
  });
  const { install } = await import('./first-land.ts');
  install();
  Object.assign(document, { hidden: true });
  await zezoLoad();
  expect(ZEZO.sel).toBeNull();
  Object.assign(document, { hidden: false });
  await zezoLoad(true);
  expect(ZEZO.sel).toEqual(chosen);
});

test.each([
  ['to land for a first shop', null, { x: 40, y: 48 }],
  ['to their burned shop', new Date().toISOString(), { x: 42, y: 48 }],
])("players who can't spend their first shop's coins are led %s", async (_, damaged_at, site) => {
  const shop = { code: 'lemonade', kind: 'biz', cost: 5000 };
  const ruin = { ...plot(42, 48, 'lemonade'), damaged_at };
  const empire_map = damaged_at ? [plot(40, 48), ruin] : [plot(40, 48)];
  const { ZEZO, zezoLoad } = await openCity({
    player: '@Anna',
    answers: { empire_items: [shop], empire_map },
  });
  vi.doMock('../card.ts', () => ({ chooseBuilding() {} }));
  const { toast } = await import('../../../core/message.ts');
  const { refuse } = await import('../../../map/sync/refusing.ts');
  const { install } = await import('./first-land.ts');
  install();
  await zezoLoad();
  toast.wrap('press', () => (_text, _isNews, action) => action?.press());
  refuse('first_shop');
  expect(ZEZO.sel).toEqual(site);
});
