import { expect, test } from 'vitest';
import { testCity } from './testing/city.ts';
import { enrich } from './testing/land.ts';
import { endWeeks } from './week-end.ts';

const city = testCity();

test('closes a week once, even if the server was down at its end', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  const run = () => endWeeks(city);
  const weeks = () =>
    city.atomic(
      (
        call,
      ) => call.all`select number, handle as mayor, to_char(ended_at at time zone 'UTC', 'Dy HH24:MI') as at
        from weeks left join players on players.id = mayor order by number`,
    );
  await run();
  const first = { number: 0, mayor: null, at: 'Mon 00:00' };
  expect(await weeks()).toEqual([first]);

  await enrich(city, anna, 10_000);
  city.wait(7 * 24);
  await run();
  await run();
  const second = { number: 1, mayor: '@Anna', at: 'Mon 00:00' };
  expect(await weeks()).toEqual([first, second]);

  // There are no prizes for a week in which the server was down.
  await enrich(city, ben, 20_000);
  city.wait(14 * 24);
  await run();
  expect(await weeks()).toEqual([first, second, { ...second, number: 3, mayor: '@Ben' }]);
});
