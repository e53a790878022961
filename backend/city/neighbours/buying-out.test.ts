import { expect, test } from 'vitest';
import { CITY_ACCOUNT } from '../../../records/city.ts';
import { reservedLand } from '../../../records/reserved-land.ts';
import { testCity } from '../../testing/city.ts';
import { wrongBalances } from '../../testing/land.ts';
import { landForTheCity } from './buying-out.ts';
import { aiPlayersOf } from './neighbours.ts';
import { meetingPlaces } from './out-and-about/meeting-places.ts';

const city = testCity();

test("the city buys reserved land from AI players, but only the hotel's plot from players", async () => {
  const lived = () =>
    city.atomic(
      (call) => call.all`select owner, item from plots join players on players.id = owner
        where handle <> ${CITY_ACCOUNT} and (x, y) in (select x, y from json_to_recordset(${JSON.stringify(reservedLand)}) as kept (x int, y int))`,
    );
  expect(await lived()).toEqual([]);

  const [anna] = await city.players('@Anna');
  const [before] = await city.atomic(aiPlayersOf);
  const owner = before?.id;
  const land = { land: 9_000, paid: 2_000 };
  await city.atomic(async (call) => {
    await call.all`delete from plots where x in (5, 6) and y in (1, 2) or (x, y) in ((60, 38), (19, 35), (43, 35))`;
    await call.insert('plots', [
      { ...land, x: 6, y: 8, owner: anna.id, item: 'house' },
      { ...land, x: 60, y: 38, owner: anna.id, item: 'tent' },
      { ...land, x: 43, y: 35, owner: anna.id, item: 'house' },
      // A part of it is on land that the city keeps.
      { ...land, x: 6, y: 2, owner, item: 'mall' },
      ...[5, 6].map((x) => ({ ...land, x, y: 1, owner, item: 'big_part' })),
      { ...land, x: 5, y: 2, owner, item: 'big_part' },
    ]);
  });
  await city.atomic((call) => landForTheCity.run(call));
  await city.atomic((call) => meetingPlaces.run(call));
  expect(await lived()).toEqual([
    { owner: anna.id, item: 'house' },
    { owner: anna.id, item: 'tent' },
  ]);
  expect((await anna.empire_me())?.balance).toBe(10_000 + 10_000 + 2_000);
  const tower = await city.atomic((call) => call.one`select item from plots where x = 43 and y = 35`);
  expect(tower).toEqual({ item: 'korlhotel' });
  const sculptures = await city.atomic((call) => call.one`select item from plots where x = 19 and y = 35`);
  expect(sculptures).toEqual({ item: 'sq_arts' });
  const [after] = await city.atomic(aiPlayersOf);
  expect(Number(after?.balance) - Number(before?.balance)).toBe(900_000 + 2_000);
  expect(await wrongBalances(city)).toEqual([]);
});
