import { expect, test, vi } from 'vitest';
import { openCity } from '../../../../map/sync/city-for-tests.ts';

test('opening another park cancels what the player was about to build', async () => {
  await openCity();
  const { install } = await import('./at-work.ts');
  const { hand } = await import('../building/hand.ts');
  const { switchPark } = await import('../loading.ts');
  install();
  const entry = { code: 'carousel', w: 2, h: 2 } as never;
  Object.assign(hand, { plan: { entry, at: [24, 40], fits: true }, path: [[23, 47]] });
  switchPark('@Ben');
  expect(hand).toMatchObject({ plan: null, path: [] });
});

test('a suggestion stays until the mouse has left it', async () => {
  await openCity();
  vi.stubGlobal('matchMedia', () => ({ matches: true }));
  // The suggested object's picture is transparent here.
  const drawEntry = vi.fn();
  vi.doMock('../drawing.ts', () => ({ drawEntry }));
  const empty = { translate() {}, getImageData: () => ({ data: [0, 0, 0, 0] }) };
  Object.assign(document, { createElement: () => ({ getContext: () => empty }) });
  const { install } = await import('./at-work.ts');
  const { pointerMoved } = await import('../../../../map/controls/pointer-input.ts');
  const { toTile } = await import('../../../../map/view/camera.ts');
  const { ZEZO } = await import('../../../../map/state.ts');
  const { PARK_START } = await import('../../../../../records/worlds/zire-vivi/ground.ts');
  const { hand } = await import('../building/hand.ts');
  const { PARK, ZIRE_VIVI } = await import('../state.ts');
  install();
  toTile.wrap('a cell at each point', () => (x, y) => ({ x: PARK_START + x, y: PARK_START + y }));
  const entry = { code: 'carousel', kind: 'ride', w: 2, h: 2 } as never;
  const view = { mine: true, items: [] } as never;
  Object.assign(PARK, { view, tool: 'carousel', byCode: new Map([['carousel', entry]]) });
  ZEZO.world = ZIRE_VIVI;
  const advice = { entry, at: [24, 40], fits: true };
  Object.assign(hand, { plan: null, advice });
  pointerMoved(10, 20);
  pointerMoved(10, 20);
  expect(hand).toMatchObject({ advice, plan: { entry } });
  expect(drawEntry, 'once for each plot').toHaveBeenCalledOnce();
  pointerMoved(25, 41);
  expect(hand).toMatchObject({ advice, plan: null });
});

test('no ride is suggested behind the gate, even if the player looks there', async () => {
  await openCity();
  const { GP } = await import('../../../../map/view/projection.ts');
  const { ZEZO } = await import('../../../../map/state.ts');
  const { PARK_START } = await import('../../../../../records/worlds/zire-vivi/ground.ts');
  const { hand, takeTool } = await import('../building/hand.ts');
  const { PARK } = await import('../state.ts');
  const [x, y] = GP(PARK_START + 23, PARK_START + 47);
  Object.assign(ZEZO, { cam: { x: -x, y: -y }, zoom: 1 });
  const slide = { code: 'spiralslide', kind: 'ride', w: 1, h: 1 };
  const path = { code: 'path', kind: 'path', w: 1, h: 1 };
  const items = [47, 46, 45].map((y) => ({ id: y, code: 'path', x: 23, y }));
  const byCode = new Map([slide, path].map((entry) => [entry.code, entry]));
  Object.assign(PARK, { view: { mine: true, items }, byCode });
  takeTool('spiralslide');
  expect(hand.advice?.at[1]).toBe(46);
});

test('planting a tree by a double tap keeps the tool for the next one', async () => {
  await openCity();
  const isSecondPress = vi.fn(() => true);
  vi.doMock('../../../../panel/double-press.ts', () => ({ isSecondPress }));
  const { pkTap } = await import('../building/taps.ts');
  const { PARK_START } = await import('../../../../../records/worlds/zire-vivi/ground.ts');
  const { PARK } = await import('../state.ts');
  const tree = { code: 'tree', kind: 'decor', w: 1, h: 1 } as never;
  const view = { mine: true, items: [{ id: 7, code: 'tree', x: 24, y: 40 }] } as never;
  Object.assign(PARK, { view, tool: 'tree', sel: null, byCode: new Map([['tree', tree]]) });
  const place = { x: PARK_START + 24, y: PARK_START + 40 };
  pkTap(place);
  expect(PARK).toMatchObject({ tool: 'tree', sel: null });
  isSecondPress.mockReturnValue(false);
  pkTap(place);
  expect(PARK).toMatchObject({ tool: null, sel: 7 });
});
