import { expect, test, vi } from 'vitest';
import type { MeRecord } from '../../../../records/city.ts';
import { ZEZO } from '../../../map/state.ts';
import { cityLoaded, zezoLoad0 } from '../../../map/sync/loading.ts';
import { install } from '../pending-balance.ts';
import { gameBalance } from './game-balance.ts';

vi.mock('../../../panel/panel-tabs.ts', () => ({ showBalance: vi.fn() }));

test('a prize stays in the balance if the next game starts before a reload', async () => {
  vi.useFakeTimers();
  const arrives = (balance: number) => {
    ZEZO.me = { balance } as MeRecord;
    cityLoaded([]);
  };
  zezoLoad0.wrap('test', () => async () => {
    await vi.advanceTimersByTimeAsync(0);
    arrives(1900);
  });
  install();
  arrives(1000);
  const balance = gameBalance();
  balance.hold();
  balance.move(900);
  const settled = balance.settle();
  balance.hold();
  await settled;
  expect(ZEZO.me?.balance).toBe(1900);
});
