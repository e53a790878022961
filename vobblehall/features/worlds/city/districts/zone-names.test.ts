import { expect, test, vi } from 'vitest';
import { zoneXY } from '../../../../../records/plots.ts';
import type { Label } from '../../../../map/labels/labels.ts';
import { openCity, plot } from '../../../../map/sync/city-for-tests.ts';

const own = plot(30, 2);
const shop = plot(40, 48, 'lemonade');

test.each([
  ['a guest to free land', '', [], expect.not.objectContaining(own)],
  ['owners of land there to it', '@Anna', [shop, own], { x: own.x, y: own.y }],
])('the name of The Suburbs leads %s', async (_, player, empire_map, place) => {
  const { ZEZO, zezoLoad } = await openCity({ player, answers: { empire_map } });
  const signs: Label[] = [];
  vi.doMock('../../../../map/labels/labels.ts', async (original) => ({
    ...(await original<object>()),
    drawLabel: (_surface: unknown, sign: Label) => signs.push(sign),
  }));
  const { UPRIGHT } = await import('../../../../map/frame/layers.ts');
  const { install } = await import('./zone-names.ts');
  install();
  await zezoLoad();
  UPRIGHT.v4Labels({} as never, {} as never);
  signs.find(({ text }) => text.startsWith('THE SUBURBS'))?.open?.();
  expect(ZEZO.sel).toEqual(place);
  expect(zoneXY(ZEZO.sel?.x ?? 0, ZEZO.sel?.y ?? 0)).toBe('suburbs');
});
