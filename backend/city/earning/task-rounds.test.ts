import { expect, test } from 'vitest';
import { tasksIn } from './task-rounds.ts';

test('players who do every job get six new ones each round, at different corners', () => {
  const begun: string[] = [];
  for (let round = 0; round < 2000; round++) {
    const jobs = tasksIn(round, new Set(begun.slice(-12)));
    const corners = jobs.flatMap(({ from, to = from }) => [...new Set([from, to])]);
    expect([round, jobs.length, new Set(corners).size]).toEqual([round, 6, 9]);
    expect(jobs.filter(({ title }) => begun.slice(-12).includes(title))).toEqual([]);
    begun.push(...jobs.map(({ title }) => title));
  }
});
