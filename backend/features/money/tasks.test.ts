import { beforeEach, expect, test } from 'vitest';
import { type Caller, testCity } from '../../testing/city.ts';
import { enrich, wrongBalances } from '../../testing/land.ts';

const city = testCity();
const MINUTE = 1 / 60;
let anna: Caller;

beforeEach(async () => {
  // Starts at noon, a minute after new jobs have come.
  const now = new Date();
  const noon = new Date(now);
  noon.setUTCHours(36, 1, 0, 0);
  city.wait((noon.getTime() - now.getTime()) / 3_600_000);
  [anna] = await city.players('@Anna');
});

async function jobs() {
  return (await anna.empire_earn()).tasks;
}

test('a job is done one at a time, in its time, paid once, and twelve times a day', async () => {
  let { balance } = await anna.empire_me();
  for (let done = 0; done < 12; done++) {
    if (done % 6 === 0) city.wait(2);
    const { list, done_today } = await jobs();
    expect(done_today).toBe(done);
    const [job, next] = list.filter(({ state }) => state === 'open');
    const p_idx = job?.idx ?? 0;
    await anna.empire_task_start({ p_idx });
    if (next) await expect(anna.empire_task_start({ p_idx: next.idx })).rejects.toThrow('task_busy');
    await expect(anna.empire_task_finish({ p_idx })).rejects.toThrow('task_running');
    city.wait(MINUTE);
    const both = [anna.empire_task_finish({ p_idx }), anna.empire_task_finish({ p_idx })];
    // New players get double.
    const amount = 2 * (job?.reward ?? 0);
    expect(await Promise.allSettled(both)).toMatchObject([
      { value: { amount } },
      { reason: { code: 'task_taken' } },
    ]);
    await expect(anna.empire_task_start({ p_idx })).rejects.toThrow('task_taken');
    balance += amount;
  }
  expect((await anna.empire_me()).balance).toBe(balance);
  expect(await wrongBalances(city)).toEqual([]);
  city.wait(2);
  const [job] = (await jobs()).list;
  await expect(anna.empire_task_start({ p_idx: job?.idx ?? 0 })).rejects.toThrow('task_cap');
  city.wait(22);
  const tomorrow = await jobs();
  expect(tomorrow.done_today).toBe(0);
  await anna.empire_task_start({ p_idx: tomorrow.list[0]?.idx ?? 0 });
});

test.each([0, 80_000, 1_000_000])(
  'at a net worth of %i ¢, a job pays the announced reward',
  async (worth) => {
    await enrich(city, anna, worth);
    city.wait(8 * 24);
    const { boost, tasks } = await anna.empire_earn();
    const { idx: p_idx = 0, reward = 0 } = tasks.list[0] ?? {};
    await anna.empire_task_start({ p_idx });
    city.wait(MINUTE);
    expect(await anna.empire_task_finish({ p_idx })).toEqual({ amount: Math.round(boost.mult * reward) });
  },
);

test('a tap on an outdated job starts no other one, and running jobs are still paid', async () => {
  // Half a minute before the next jobs.
  city.wait(2 - 1.5 * MINUTE);
  const { list: before } = await jobs();
  const [late = 0, ...missed] = before.map(({ idx }) => idx);
  await anna.empire_task_start({ p_idx: late });
  city.wait(MINUTE);
  for (const p_idx of missed) await expect(anna.empire_task_start({ p_idx })).rejects.toThrow('bad_task');
  const { list } = await jobs();
  expect(list.map(({ idx, state }) => [idx, state])).toEqual([
    [late, 'active'],
    ...before.map(({ idx }) => [idx + 6, 'open']),
  ]);
  await anna.empire_task_finish({ p_idx: late });
  expect((await jobs()).list).toHaveLength(6);
});
