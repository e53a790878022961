import { expect, test, vi } from 'vitest';
import type { ServerContext } from '../define.ts';
import { logPageError } from './error-reports.ts';

test("logs errors in players' pages once, without secrets, and limited per network", async () => {
  const log = vi.spyOn(console, 'warn').mockReturnValue();
  const report = async (caller: string, failure: string) =>
    logPageError.run({ caller } as ServerContext, { failure });

  await report('10.0.0.1', 'greens: no roundRect at draw (game.js:1:2)');
  await report('10.0.0.2', 'greens: no roundRect at draw (game.js:1:2)');
  await report('10.0.0.2', 'start: no way\n\u001b[2J at https://city.test/?code=secret#token=secret:3:4');
  const flood = Array.from({ length: 100 }, (_, index) => report('10.0.0.3', `nonsense ${index}`));
  const refused = (await Promise.allSettled(flood)).filter(({ status }) => status === 'rejected');
  await report('10.0.0.4', 'map: no Path2D');

  const lines = log.mock.calls.map(([line]) => line).filter((line) => !line.includes('nonsense'));
  expect(lines).toEqual([
    "In a player's page: greens: no roundRect at draw (game.js:1:2)",
    "In a player's page: start: no way [2J at https://city.test/:3:4",
    "In a player's page: map: no Path2D",
  ]);
  expect(refused.length).toBeGreaterThan(50);
});
