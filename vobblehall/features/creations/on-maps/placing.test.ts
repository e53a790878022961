/*
 * Checks how placing a work starts: where players without room are led, and which taps select a
 * plot while a work is waiting for its place. Each test sets up its own city with `openCity` and
 * imports `placing.ts` only afterwards, so that the module meets the prepared state and mocks.
 * Messages are caught by wrapping `toast`, whose third argument is the action that the tests
 * press.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { MessageAction } from '../../../core/message.ts';
import { openCity, plot } from '../../../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['is led out of the Builder Centre to land for it', 0, 'Buy a parcel'],
  ['reads what comes first, while they are in debt', -1, 'You are in debt'],
])('a player without room for a work %s', async (_, balance, answer) => {
  const { ZEZO } = await openCity({ player: '@anna' });
  ZEZO.me = { balance, tiles: 0 } as never;
  const centre = { hidePopover: vi.fn(), matches: () => false };
  // The fake centre is a plain object, so it never counts as an instance of this class.
  vi.stubGlobal('HTMLDialogElement', class {});
  // Returns the fake centre for any selector, so the test sees whether it gets closed.
  document.querySelectorAll = (() => [centre]) as never;
  const { toast } = await import('../../../core/message.ts');
  let message = '';
  let action: MessageAction | undefined;
  toast.wrap('test', () => (text, _isNews, to) => {
    message = text;
    action = to;
  });
  const { crPlaceStart } = await import('./placing.ts');
  crPlaceStart({ id: 1, name: 'Villa', kind: 'house', data: {} } as never);
  action?.press();
  expect(centre.hidePopover).toHaveBeenCalledOnce();
  expect(message).toContain(answer);
});

test('while a work is being placed, names over free land let taps through', async () => {
  // Four plots, (10, 10) to (11, 11): exactly one 2×2 block. A house tries 3×3 first and has to
  // fall back to this one.
  const land = [10, 11].flatMap((x) => [10, 11].map((y) => plot(x, y)));
  const { ZEZO, zezoLoad } = await openCity({ player: '@anna', answers: { empire_map: land } });
  // `doMock` affects only later imports, so it has to come before the import of `placing.ts`.
  vi.doMock('../../land/show-plot.ts', () => ({ showPlot: () => {} }));
  const { crPlaceStart, install } = await import('./placing.ts');
  const { isPlacing } = await import('../../../map/controls/picking.ts');
  const { GP } = await import('../../../map/view/projection.ts');
  install();
  await zezoLoad();
  Object.assign(ZEZO, { cam: { x: 0, y: 0 }, zoom: 1 });
  // The plot is free and owned, but no work is waiting yet.
  expect(isPlacing(...GP(11, 11))).toBe(false);
  crPlaceStart({ id: 1, name: 'Villa', kind: 'house', data: {} } as never);
  ZEZO.sel = { x: 10, y: 10 };
  expect(isPlacing(...GP(11, 11))).toBe(true);
  // (13, 13) is not among the loaded plots, so it isn't the player's.
  expect(isPlacing(...GP(13, 13))).toBe(false);
  // The work is still waiting, but the selected plot is no longer an empty one of the player's.
  ZEZO.sel = { x: 13, y: 13 };
  expect(isPlacing(...GP(11, 11)), 'after a look at something else').toBe(false);
});

test('players without room for a work are led to a large enough parcel for sale', async () => {
  // The closest plot with a street is (46, 42), but all parcels around it contain the fountain.
  const land = [plot(45, 42, 'fountain')];
  const { ZEZO, zezoLoad } = await openCity({ player: '@anna', answers: { empire_map: land } });
  const { toast } = await import('../../../core/message.ts');
  const { parcelAt } = await import('../../land/parcels/parcel-plots.ts');
  let action: MessageAction | undefined;
  toast.wrap('test', () => (_text, _isNews, to) => {
    action = to;
  });
  const { crPlaceStart } = await import('./placing.ts');
  await zezoLoad();
  ZEZO.me = { balance: 90_000, tiles: 1, max_tiles: 17, level: 14, earned: 50_000 } as never;
  // `fp: 2` allows only 2×2, and the only loaded plot is occupied, so the message comes with a
  // search for land.
  crPlaceStart({ id: 1, name: 'Tower', kind: 'nft', data: { fp: 2 } } as never);
  action?.press();
  // It isn't enough that a plot is selected: a whole 2×2 parcel must be found there.
  expect(ZEZO.sel && parcelAt(ZEZO.sel, 2)).toBeTruthy();
});
