import { expect, test } from 'vitest';
import { keptLand } from '../../../records/kept-land.ts';
import { testCity } from '../../testing/city.ts';
import { wrongBalances } from '../../testing/land.ts';
import { landForTheCity } from './buying-out.ts';
import { neighboursOf } from './neighbours.ts';

const city = testCity();

test('the city buys neighbours out of the land that it keeps, and leaves players theirs', async () => {
  const lived = () =>
    city.atomic(
      (call) => call.all`select owner, item from plots
        where (x, y) in (select x, y from json_to_recordset(${JSON.stringify(keptLand)}) as kept (x int, y int))`,
    );
  expect(await lived()).toEqual([]);

  const [anna] = await city.players('@Anna');
  const [before] = await city.atomic(neighboursOf);
  const owner = before?.id;
  const land = { land: 9_000, paid: 2_000 };
  await city.atomic(async (call) => {
    await call.all`delete from plots where x in (5, 6) and y in (1, 2)`;
    await call.fill('plots', [
      { ...land, x: 6, y: 8, owner: anna.id, item: 'house' },
      // A part of it reaches onto kept land.
      { ...land, x: 6, y: 2, owner, item: 'mall' },
      ...[5, 6].map((x) => ({ ...land, x, y: 1, owner, item: 'big_part' })),
      { ...land, x: 5, y: 2, owner, item: 'big_part' },
    ]);
  });
  await city.atomic((call) => landForTheCity.run(call));
  expect(await lived()).toEqual([{ owner: anna.id, item: 'house' }]);
  const [after] = await city.atomic(neighboursOf);
  expect(Number(after?.balance) - Number(before?.balance)).toBe(900_000 + 2_000);
  expect(await wrongBalances(city)).toEqual([]);
});
