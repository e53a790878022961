import { expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';
import { wrongBalances } from '../../testing/land.ts';
import { neighbours } from './daily-life.ts';
import { makeRoom } from './moving-away.ts';

const city = testCity();

test('AI players keep building, and give up plots when land runs out', async () => {
  const readPlots = () => city.atomic((call) => call.all`select x, y, item, upg from plots order by x, y`);
  const before = await readPlots();
  await city.atomic(async (call) => {
    const players = await call.all<{ id: string }>`select id from players`;
    for (const { id } of players) await call.pay(id, 10_000_000, 'gift');
  });
  for (let hours = 0; hours < 10; hours++) {
    city.wait(1);
    await city.atomic((call) => neighbours.run(call));
  }
  expect(await readPlots()).not.toEqual(before);

  const [anna] = await city.players('@Anna');
  const free = () =>
    city.atomic(
      (call) =>
        call.all`select x, y from generate_series(40, 46) x, generate_series(48, 54) y except select x, y from plots`,
    );
  for (const plot of await free()) {
    await city.atomic((call) =>
      call.insert('plots', [{ ...(plot as object), owner: anna.id, land: 1, paid: 1 }]),
    );
  }
  await city.atomic((call) => neighbours.run(call));
  expect(await free()).not.toEqual([]);
  expect(await wrongBalances(city)).toEqual([]);
});

test('moving away removes a whole mall, even across two neighbourhoods', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  const left = await city.atomic(async (call) => {
    await call.all`delete from plots where x between 16 and 31 and y between 16 and 23`;
    const plot = { owner: anna.id, land: 1, paid: 1 };
    await call.insert('plots', [
      { ...plot, x: 24, y: 18, item: 'mall' },
      { ...plot, x: 23, y: 18, item: 'big_part' },
      { ...plot, x: 24, y: 17, item: 'big_part' },
      { ...plot, x: 23, y: 17, item: 'big_part' },
    ]);
    await call.all`insert into plots (x, y, owner, land, paid)
      select x, y, ${ben.id}, 1, 1 from generate_series(16, 23) x, generate_series(16, 23) y on conflict do nothing`;
    await makeRoom(call, [anna.id]);
    return call.all`select x, y, item from plots where owner = ${anna.id} order by y`;
  });
  expect(left).toEqual([
    { x: 24, y: 17, item: null },
    { x: 24, y: 18, item: null },
  ]);
});
