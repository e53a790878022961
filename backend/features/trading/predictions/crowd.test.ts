import { expect, test } from 'vitest';
import { testCity } from '../../../testing/city.ts';
import { runJobs } from '../../../testing/desk.ts';
import { waitForFriday } from '../../../testing/week.ts';
import { predictionRounds } from './rounds.ts';

const city = testCity();
city.settings.vobbleOff = false;

test('absurd predictions of guests hardly change the average', async () => {
  await waitForFriday(city, 1);
  await runJobs(city, predictionRounds);
  const firstStock = () =>
    city.atomic(
      (call) => call.one<{ round: number; symbol: string; crowd: number; avg_target: number }>`
        select round, symbol, longs + shorts as crowd, avg_target from prediction_stocks order by round desc, symbol limit 1`,
    );
  const before = await firstStock();
  const { round: round_id = 0, symbol = '', avg_target = 0, crowd = 0 } = before ?? {};
  const prediction = {
    direction: 'long',
    leverage: 1,
    high_target: null,
    low_target: null,
    top_pick: false,
  } as const;
  for (const [number, target] of [1e15, 1e15, avg_target, avg_target, avg_target].entries())
    await city.guest.insert_vobble_predictions({
      ...{ round_id, symbol, ...prediction, target },
      ...{ handle: `@Guest${number}`, device: `phone ${number}` },
    });
  await runJobs(city, predictionRounds);
  const after = await firstStock();
  expect(after?.crowd).toBe(crowd + 5);
  expect((after?.avg_target ?? 0) / avg_target).toBeCloseTo(1, 1);
});
