import { expect, test, vi } from 'vitest';
import { suitsZone } from '../../../../records/buildings.ts';
import type { MessageAction } from '../../../core/message.ts';
import { anna, openCity, plot } from '../../../map/sync/city-for-tests.ts';
import type { BuilderMode } from '../builder/mode.ts';

test.each([
  ['with a street', { x: 12, y: 29 }, { x: 40, y: 40 }],
  ['where such houses may stand', { x: 12, y: 44 }, { x: 40, y: 20 }],
])('players without land for a house are led to land %s', async (_, site, shop) => {
  const own = [plot(site.x, site.y), plot(shop.x, shop.y, 'coffee')];
  const { ZEZO, zezoLoad } = await openCity({ player: '@anna', answers: { empire_map: own } });
  const { toast } = await import('../../../core/message.ts');
  const { itemOf, onRoad } = await import('../../land/building-rules.ts');
  const { parcelAt, offsetsIn } = await import('../../land/parcels/parcel-plots.ts');
  let action: MessageAction | undefined;
  toast.wrap('test', () => (_text, _isNews, to) => {
    action = to;
  });
  await zezoLoad();
  ZEZO.byCode.house3d = { ...itemOf('house3d'), zone: 'green' };
  ZEZO.me = { balance: 90_000, tiles: 2, max_tiles: 17, level: 14, earned: 50_000 } as never;
  const { buildInTown } = await import('./building.ts');
  buildInTown(own[0] as never);
  action?.press();
  const square = ZEZO.sel && parcelAt(ZEZO.sel, 2);
  const plots = offsetsIn(2).map(([dx, dy]) => ({ x: (square?.x ?? 0) + dx, y: (square?.y ?? 0) + dy }));
  expect(plots.some(({ x, y }) => onRoad(x, y))).toBe(true);
  expect(plots.every(({ x, y }) => suitsZone({ zone: 'green' }, x, y))).toBe(true);
});

test("players who can't afford their drawn house are told before any question", async () => {
  const own = [12, 13].flatMap((x) => [29, 30].map((y) => plot(x, y)));
  const shop = plot(40, 40, 'coffee');
  const opened = vi.fn((_mode: BuilderMode) => {});
  const ask = vi.fn(async () => true);
  vi.doMock('../builder/builder.ts', () => ({ openBuilder: opened }));
  vi.doMock('../../../shared/ask.ts', () => ({ ask }));
  const { toasts, zezoLoad } = await openCity({
    player: '@anna',
    answers: { empire_map: [...own, shop], empire_me: { ...anna, balance: 3000 } },
  });
  await zezoLoad();
  (await import('./building.ts')).buildInTown(own[0] as never);
  const house = opened.mock.calls[0]?.[0];
  const walls = [0, 1, 2, 3].map((x): [number, number, 'h'] => [x, 0, 'h']);
  const floor = [0, 1, 2, 3].map((x): [number, number, string] => [x, 0, 'wood']);
  expect(await house?.save({ w: walls, f: floor }, {})).toBe(false);
  expect(toasts).toEqual(['Not enough coins.']);
  expect(ask).not.toHaveBeenCalled();
});

test('making a house smaller first asks with the lost value', async () => {
  const [front, ...parts] = [13, 12].flatMap((x) => [30, 29].map((y) => plot(x, y, 'big_part')));
  const house = { ...front, item: 'house3d', custom_cost: 50_000, design: { v: 3 } };
  const opened = vi.fn((_mode: BuilderMode) => {});
  const ask = vi.fn(async (_question: { text?: string }) => false);
  vi.doMock('../builder/builder.ts', () => ({ openBuilder: opened }));
  vi.doMock('../../../shared/ask.ts', () => ({ ask }));
  const empire_items = [{ code: 'house3d', kind: 'home', size: 2 }];
  const { zezoLoad } = await openCity({
    player: '@anna',
    answers: { empire_items, empire_map: [...parts, house], empire_me: anna },
  });
  await zezoLoad();
  (await import('./building.ts')).buildInTown(house as never);
  const walls = [0, 1, 2, 3].map((x): [number, number, 'h'] => [x, 0, 'h']);
  const floor = [0, 1, 2, 3].map((x): [number, number, string] => [x, 0, 'wood']);
  await opened.mock.calls[0]?.[0].save({ w: walls, f: floor }, {});
  expect(ask.mock.calls[0]?.[0].text).toContain('44,520 ¢ less');
});
