import { expect, test } from 'vitest';
import { addMember, type Clan, removeMember } from '../../city/clans/members.ts';
import type { Player } from '../../define.ts';
import { testCity } from '../../testing/city.ts';
import { wrongBalances } from '../../testing/land.ts';
import { waitForMonday } from '../../testing/week.ts';
import { endWeeks } from '../../week-end.ts';
import { warCount } from './war.ts';

const city = testCity();

test('on Monday a block goes to the clan that has built most there, and its members earn more', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  const day = 24;
  // New players earn more in their first week.
  await waitForMonday(city, 7 * day + 0.1);
  await endWeeks(city);

  const build = (owner: { id: string }, x: number, y: number, item: string) =>
    city.atomic((call) =>
      call.insert('plots', [
        { x, y, owner: owner.id, land: 1, paid: 1, item, stands_since: call.now, rent_from: call.now },
      ]),
    );
  await city.atomic(async (call) => {
    await call.all`delete from plots`;
    for (const [tag, { id }] of [
      ['OAK', anna],
      ['ELM', ben],
    ] as const) {
      const clan = await call.one<{ id: number }>`insert into clans (name, tag, logo)
        values (${tag}, ${tag}, '{}') returning id`;
      await call.all`update players set clan = ${clan?.id} where id = ${id}`;
    }
    // AI players of a clan count, too.
    const neighbour = await call.one<{ id: string }>`select id from players where is_neighbour limit 1`;
    await call.all`update players set clan = (select max(id) from clans) where id = ${neighbour?.id}`;
    await call.insert('plots', [{ x: 46, y: 32, owner: neighbour?.id, land: 1, paid: 1, item: 'bank' }]);
  });
  const influencesIn = async (view: 'live' | 'control') => {
    await city.atomic((call) => warCount.run(call));
    return city.atomic((call) =>
      view === 'live'
        ? call.all`select block, tag, influence from page.empire_war_live order by influence desc`
        : call.all`select block, tag from page.empire_war_control`,
    );
  };
  // Prevents hunger, which would lower the rent.
  const eat = () =>
    city.atomic((call) => call.insert('meals', [{ player: anna.id, at: call.now, is_dish: false }]));
  // The east gate covers x from 40 to 46 and y from 32 to 38.
  await build(anna, 42, 33, 'coffee');
  await eat();
  const alone = await anna.empire_rate({ px: 42, py: 33 });
  await build(ben, 50, 30, 'ck_bighouse');
  await city.atomic((call) => call.insert('plots', [{ x: 44, y: 38, owner: ben.id, land: 1, paid: 1 }]));
  city.wait(6.5 * day);
  // A house that is moved there on Sunday counts for half a day.
  await ben.empire_move({ p_x: 50, p_y: 30, p_tx: 44, p_ty: 38 });
  const live = await influencesIn('live');
  expect(live).toEqual([
    { block: 41, tag: 'OAK', influence: expect.any(Number) },
    { block: 41, tag: 'ELM', influence: expect.any(Number) },
  ]);
  expect(await influencesIn('control')).toEqual([]);
  // What Anna has built doesn't count for the other clan if she joins it in the last minute.
  city.wait(0.5 * day - 1 / 60);
  await city.atomic(async (call) => {
    const [player] = await call.all<Player>`select * from players where id = ${anna.id}`;
    const elm = await call.one<Clan>`select * from clans where tag = 'ELM'`;
    const oak = await call.one<{ clan: number }>`select clan from players where id = ${anna.id}`;
    const keeper = await call.one<{
      id: string;
    }>`select id from players where is_neighbour and clan is null limit 1`;
    await call.all`update players set clan = ${oak?.clan} where id = ${keeper?.id}`;
    if (player) await removeMember(call, player);
    if (player && elm) await addMember(call, elm, { ...player, clan: null });
  });
  city.wait(1 / 60);
  await endWeeks(city);
  expect(await influencesIn('control')).toEqual([{ block: 41, tag: 'OAK' }]);
  await city.atomic(
    (call) =>
      call.all`update players set clan = (select id from clans where tag = 'OAK') where id = ${anna.id}`,
  );
  await eat();
  expect(await anna.empire_rate({ px: 42, py: 33 })).toBeGreaterThan(alone);

  // The server is down on the next Monday.
  city.wait(9 * day);
  await endWeeks(city);
  expect(await influencesIn('control')).toEqual([{ block: 41, tag: 'ELM' }]);
  await eat();
  expect(await anna.empire_rate({ px: 42, py: 33 })).toBe(alone);
  expect(await wrongBalances(city)).toEqual([]);
});
