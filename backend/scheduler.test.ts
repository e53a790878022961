import { expect, test, vi } from 'vitest';
import { HOUR } from '../records/time.ts';
import { type Call, every, everyWithContext, type ServerContext } from './define.ts';
import { runIfDue, startScheduler } from './scheduler.ts';
import type { Store } from './store.ts';
import { testCity } from './testing/city.ts';

const city = testCity();

test('runs a job when it is due, and again soon after a failure', async () => {
  let done = 0;
  const job = every(3600, async () => {
    done++;
    if (done === 2) throw new Error('out of paint');
  });
  const run = () => city.atomic((call) => runIfDue(call, 'paint the town', job));
  await run();
  await run();
  expect(done).toBe(1);
  city.wait(1);
  await expect(run()).rejects.toThrow('out of paint');
  await run();
  await run();
  expect(done).toBe(3);
});

test.each([
  ['its last run began late', 60, 59.5, 2],
  ['another server has just run it', 60, 30, 1],
  ['it runs once a day', 86_400, 86_000, 1],
])('keeps to the interval if %s', async (_why, interval, seconds, runs) => {
  let done = 0;
  const job = every(interval, async () => void done++);
  const run = () => city.atomic((call) => runIfDue(call, 'paint the town', job));
  await run();
  city.wait(seconds / 3600);
  await run();
  expect(done).toBe(runs);
});

test('runs jobs at once after a clock that was days ahead is corrected', async () => {
  let done = 0;
  const job = every(3600, async () => void done++);
  const run = () => city.atomic((call) => runIfDue(call, 'paint the town', job));
  city.wait(8 * 24);
  await run();
  city.wait(-8 * 24);
  await run();
  await run();
  expect(done).toBe(2);
});

test('players wait for one background job at most', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const jobs = Object.fromEntries(
    Array.from({ length: 20 }, (_, job) => [`job ${job}`, every(60, async () => {})]),
  );
  const ends: (() => void)[] = [];
  const atomic = () => new Promise<void>((done) => ends.push(done));
  const stop = startScheduler({ atomic } as unknown as Store, jobs, {} as ServerContext);
  vi.advanceTimersByTime(60_000);
  expect(ends).toHaveLength(1);
  for (let job = 0; job < 20; job++) {
    await expect.poll(() => ends[job]).toBeTruthy();
    ends[job]?.();
  }
  await stop();
  vi.useRealTimers();
});

test('a job that hangs delays the others by a minute', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'setTimeout'] });
  let begun = 0;
  const atomic = () => new Promise(() => begun++);
  const jobs = { first: every(60, async () => {}), second: every(60, async () => {}) };
  startScheduler({ atomic } as unknown as Store, jobs, {} as ServerContext);
  vi.advanceTimersByTime(60_000);
  expect(begun).toBe(1);
  vi.advanceTimersByTime(60_000);
  await expect.poll(() => begun).toBe(2);
  vi.useRealTimers();
});

test('spreads out jobs that are due together', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'setTimeout', 'clearTimeout'] });
  let begun = 0;
  const atomic = async () => void begun++;
  const go = everyWithContext(3600, async () => {});
  const stop = startScheduler({ atomic } as unknown as Store, { first: go, second: go }, {} as ServerContext);
  vi.advanceTimersByTime(60_500);
  expect(begun).toBe(1);
  vi.advanceTimersByTime(1000);
  expect(begun).toBe(2);
  vi.useRealTimers();
  await stop();
});

test("doesn't start a job while it is still running", async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  let begun = 0;
  let end = () => {};
  const slow = everyWithContext(10, () => {
    begun++;
    return new Promise<void>((done) => {
      end = done;
    });
  });
  // Neither of two servers starts the job while the other runs it, even if one has a clock that is three seconds ahead.
  const fast = (call: Call) => ({ ...call, now: new Date(call.now.getTime() + 3000) });
  const other = { atomic: <T>(work: (call: Call) => Promise<T>) => city.atomic((call) => work(fast(call))) };
  const stops = [city, other].map((store) =>
    startScheduler(store as unknown as Store, { slow }, {} as ServerContext),
  );
  for (let turn = 0; turn < 16; turn++) {
    city.wait(2.5 / 3600);
    vi.advanceTimersByTime(2500);
    // Transactions run in order, so this waits for those before.
    await city.atomic(async () => {});
  }
  expect(begun).toBe(1);
  end();
  for (const stop of stops) stop();
  vi.useRealTimers();
});

test('records the downtime first after sleeping, unless another server was up', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] });
  const minutes: number[] = [];
  let atWork = () => {};
  const look = every(10, async (call) => {
    atWork();
    const all = await call.one<{
      hours: number;
    }>`select coalesce(sum(extract(epoch from ended_at - began_at)), 0)::float / 3600
      as hours from standstills`;
    minutes.push(Math.round(all?.hours ?? 0));
  });
  const stop = startScheduler(city as unknown as Store, { look }, {} as ServerContext);
  const sleep = (hours: number) => {
    city.wait(hours);
    vi.setSystemTime(Date.now() + hours * HOUR);
  };
  const wakeUp = async () => {
    const before = minutes.length;
    city.wait(10_000 / HOUR);
    vi.advanceTimersByTime(10_000);
    await expect.poll(() => minutes.length).toBeGreaterThan(before);
  };
  await wakeUp();
  sleep(8);
  await wakeUp();
  atWork = () => sleep(8);
  await wakeUp();
  atWork = () => {};
  await wakeUp();
  sleep(8);
  await city.atomic((call) => call.all`insert into jobs values ('of another server', ${call.now})`);
  await wakeUp();
  expect(minutes).toEqual([0, 8, 8, 16, 16]);
  vi.useRealTimers();
  await stop();
});
