import { expect, test, vi } from 'vitest';
import type { HuntWeek } from '../../../../../records/worlds/lakes/hunt.ts';
import { LO } from '../../../../../records/worlds/lakes/layout.ts';
import { rpc } from '../../../../core/backend.ts';
import { plotTap } from '../../../../map/controls/tap.ts';
import { ZEZO } from '../../../../map/state.ts';
import { KORL_LAKES } from '../state.ts';
import { install } from './lake-life.ts';
import { tappedTreasures, treasureNear, WKH, wkLoad } from './life-data.ts';

vi.mock(import('../../../../core/backend.ts'), async (original) => ({ ...(await original()), rpc: vi.fn() }));

/** Beside a lot. */
const place = { x: LO + 13, y: LO + 7 };
const hunt = (): HuntWeek => ({
  spots: [{ i: 9, u: 13, v: 7, found: false }],
  pays: { each: 1_500, all: 10_000 },
  top: [],
  next: '2099-01-01',
});

test('guests only select the place of a treasure, and taps on lots mean the house', () => {
  install();
  ZEZO.world = KORL_LAKES;
  WKH.d = hunt();
  plotTap(place);
  expect(ZEZO.sel).toEqual(place);
  expect(treasureNear(place)?.i).toBe(9);
  expect(treasureNear({ ...place, x: place.x - 1 })).toBeUndefined();
});

test('a treasure that the player has tapped stays hidden after a reload', async () => {
  vi.mocked(rpc).mockImplementation(async () => hunt() as never);
  tappedTreasures.add(9);
  await wkLoad(true);
  expect(treasureNear(place)).toBeUndefined();
  tappedTreasures.delete(9);
  await wkLoad(true);
  expect(treasureNear(place)?.i).toBe(9);
});
