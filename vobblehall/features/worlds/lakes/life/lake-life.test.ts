import { expect, test, vi } from 'vitest';
import type { HuntWeek } from '../../../../../records/worlds/lakes/hunt.ts';
import { LO } from '../../../../../records/worlds/lakes/layout.ts';
import { rpc } from '../../../../core/backend.ts';
import { toast } from '../../../../core/message.ts';
import { plotTap } from '../../../../map/controls/tap.ts';
import { ZEZO } from '../../../../map/state.ts';
import { KORL_LAKES } from '../state.ts';
import { install } from './lake-life.ts';
import { tappedTreasures, treasureNear, WKH, wkLoad } from './life-data.ts';

vi.mock(import('../../../../core/backend.ts'), async (original) => ({ ...(await original()), rpc: vi.fn() }));

const place = { x: LO + 5, y: LO + 7 };
const hunt = (): HuntWeek => ({
  spots: [{ i: 9, u: 5, v: 7, found: false }],
  pays: { each: 1_500, all: 10_000 },
  top: [],
  next: '2099-01-01',
});

test('a guest who taps a treasure is asked to sign in', () => {
  const toasts: string[] = [];
  toast.wrap('test', () => (text) => void toasts.push(text));
  install();
  ZEZO.world = KORL_LAKES;
  WKH.d = hunt();
  ZEZO.zoom = 0.4;
  plotTap(place);
  expect(toasts, 'from afar nobody sees it').toEqual([]);
  ZEZO.zoom = 0.8;
  plotTap(place);
  expect(toasts).toEqual([expect.stringContaining('Sign in')]);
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
