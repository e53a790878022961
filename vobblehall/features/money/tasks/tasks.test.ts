import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test('a job of 30 seconds takes 30, also where the clock of the device is five minutes slow', async () => {
  const start = Date.now();
  const job = { idx: 1, kind: 'litter', secs: 30, reward: 100, state: 'open' };
  const ends_at = new Date(start + 30_000).toISOString();
  const earn = (task: object) => ({ tasks: { list: [task], next_at: '2100-01-01' }, boost: { mult: 1 } });
  await openCity({
    player: '@anna',
    answers: { empire_task_start: { ends_at }, empire_earn: earn({ ...job, state: 'active', ends_at }) },
  });
  const clock = vi.spyOn(Date, 'now').mockReturnValue(start - 300_000);
  const { EARN } = await import('../earning/earn-state.ts');
  const { isOver, startTask } = await import('./tasks.ts');
  EARN.d = earn(job) as never;
  await startTask(job as never, {} as HTMLButtonElement);
  const isDone = () => EARN.d?.tasks.list.every(isOver);
  expect(isDone()).toBe(false);
  clock.mockReturnValue(start - 300_000 + 31_000);
  expect(isDone()).toBe(true);
});
