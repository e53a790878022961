import { expect, test, vi } from 'vitest';
import type { MeRecord } from '../../../records/city.ts';
import { ZEZO } from '../../map/state.ts';
import { cityLoaded, zezoLoad0 } from '../../map/sync/loading.ts';
import { freezeBalance, install, updateBalance } from './pending-balance.ts';
import { pendingTaps } from './taps.ts';

vi.mock('../../panel/panel-tabs.ts', () => ({ showBalance: vi.fn() }));
vi.mock('./taps.ts', () => ({ pendingTaps: vi.fn() }));
vi.useFakeTimers();
zezoLoad0.wrap('test', () => async () => {});
install();

/** The loaded balance, as it was when the load started. */
function arrives(balance: number) {
  ZEZO.me = { balance } as MeRecord;
  cityLoaded([]);
  return ZEZO.me.balance;
}

test('the balance neither reverts a pending tap nor counts it twice', async () => {
  let answer = () => {};
  vi.mocked(pendingTaps).mockReturnValue(
    new Promise<void>((done) => {
      answer = done;
    }),
  );
  expect(arrives(100)).toBe(100);
  void zezoLoad0();
  await vi.advanceTimersByTimeAsync(10);
  updateBalance(50);
  expect(ZEZO.me?.balance).toBe(150);
  expect(arrives(100)).toBe(150);
  // Loads without a new player record keep the balance.
  cityLoaded([]);
  expect(ZEZO.me?.balance).toBe(150);
  // The balance may already include the tap, although its answer hasn't arrived.
  expect(arrives(150)).toBe(150);
  answer();
  await vi.advanceTimersByTimeAsync(0);
  void zezoLoad0();
  expect(arrives(150)).toBe(150);
});

test("the balance doesn't reveal a game's result early", () => {
  void zezoLoad0();
  arrives(100);
  const letGo = freezeBalance();
  void zezoLoad0();
  expect(arrives(400)).toBe(100);
  letGo();
  expect(arrives(400)).toBe(100);
  void zezoLoad0();
  expect(arrives(400)).toBe(400);
});
