import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openQueue } from './queue.ts';
import { asVisitor } from './request-context.ts';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

/** Visitors in the order in which they were served. Each query takes ten milliseconds. */
const served: string[] = [];
beforeEach(() => {
  served.length = 0;
});

function serve(visitor: string) {
  return async () => {
    served.push(visitor);
    await new Promise((done) => setTimeout(done, 10));
  };
}

test("a thousand requests of one guest don't delay the others", async () => {
  const { take, createTask } = openQueue({ places: 1, share: 1 });
  const shared = createTask(serve('shared'));
  for (let count = 0; count < 1000; count++) void take('greedy', serve('greedy'));
  shared.enqueueFor('greedy');
  await expect(take('greedy', serve('greedy'))).rejects.toThrow('try_again');
  void take('anna', serve('anna'));
  void take('anna', serve('anna'));
  // A task that two visitors wait for runs at the first one's turn.
  shared.enqueueFor('ben');
  await vi.advanceTimersByTimeAsync(45);
  expect(served).toEqual(['greedy', 'anna', 'shared', 'greedy', 'anna']);
});

test('heavy guests leave time for players, and a slot for other guests', async () => {
  const { take } = openQueue({ places: 3, share: 0.25 });
  for (const visitor of ['ben', 'carl', 'dora'])
    for (let count = 0; count < 1000; count++) void take(visitor, serve(visitor));
  await vi.advanceTimersByTimeAsync(20_000);
  const worked = 10 * served.length;
  expect(worked).toBeGreaterThan(10_000);
  expect(worked).toBeLessThan(14_000);
  served.length = 0;
  void take('anna', serve('anna'));
  expect(served).toEqual(['anna']);
});

test.each([{ account: 'anna' }, { account: undefined }])(
  'computations leave time for others: $account',
  async (who) => {
    vi.useRealTimers();
    const { enqueue } = openQueue({ places: 1, share: 1 });
    let done = 0;
    const compute = async () => {
      for (const end = performance.now() + 1; performance.now() < end; );
      done++;
    };
    const all = asVisitor({ network: 'home', ...who }, () =>
      Promise.all(Array.from({ length: 100 }, () => enqueue(compute))),
    );
    await new Promise(setImmediate);
    expect(done).toBeLessThan(50);
    await all;
  },
);
