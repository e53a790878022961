import { beforeEach, expect, test } from 'vitest';
import { dayOf } from '../../../records/day.ts';
import type { Player } from '../../define.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { letWin } from '../../testing/clans.ts';
import { shareNetwork } from '../../testing/households.ts';
import { areHousemates, forgottenNetworks } from './households.ts';
import { winnersAmong } from './persons.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;
let cem: Caller;
let dana: Caller;

beforeEach(async () => {
  [anna, ben, cem, dana] = await city.players('@Anna', '@Ben', '@Cem', '@Dana');
  await letWin(city, anna, ben, cem, dana);
});

const winners = () =>
  city.atomic(async (call) => {
    const ranking = [ben, cem, dana].map(({ id }) => ({ player: id }));
    return (await winnersAmong(call, ranking, 3)).map(({ player }) => player);
  });
const living = (one: Caller, other: Caller) => city.atomic((call) => areHousemates(call, one, other));
const earn = ({ id }: Caller, coins: number) =>
  city.atomic((call) => call.all`update players set earned = ${coins}, balance = 500000 where id = ${id}`);

test('strangers on one network win one place each, and so do friends elsewhere; a household wins one', async () => {
  for (const player of [anna, ben, cem]) await earn(player, 1_000_000);
  await anna.empire_gift({ p_handle: '@Dana', p_amount: 5_000 });
  expect(await winners()).toEqual([ben.id, cem.id, dana.id]);
  await shareNetwork(city, anna, ben, cem);
  expect(await winners()).toEqual([ben.id, cem.id, dana.id]);
  // Anna, who isn't in the contest, got presents from both.
  await earn(anna, 0);
  await ben.empire_gift({ p_handle: '@Anna', p_amount: 5_000 });
  await cem.empire_gift({ p_handle: '@Anna', p_amount: 5_000 });
  expect(await winners()).toEqual([ben.id, dana.id]);
});

test('on one network, coins only go from who is far ahead to who is behind, and no further', async () => {
  await earn(anna, 100_000);
  await earn(ben, 100_000);
  await anna.empire_gift({ p_handle: '@Ben', p_amount: 1_000 });
  await shareNetwork(city, anna, ben);
  await expect(anna.empire_gift({ p_handle: '@Ben', p_amount: 1_000 })).rejects.toThrow('same_network');
  await earn(ben, 80_000);
  await anna.empire_gift({ p_handle: '@Ben', p_amount: 4_000 });
  await expect(anna.empire_gift({ p_handle: '@Ben', p_amount: 1_000 })).rejects.toThrow('same_network');
});

test('votes and likes on one network count for nothing, whatever their devices are called', async () => {
  await city.atomic((call) =>
    call.fill('lake_lots', [{ id: 1, owner: anna.id, land: 37_500, design: {}, changed_at: call.now }]),
  );
  await shareNetwork(city, anna, ben);
  expect(await ben.empire_hl_like({ p_id: 1 })).toEqual({ you_got: 0, owner_paid: 0 });
  expect((await cem.empire_hl_like({ p_id: 1 })).owner_paid).toBeGreaterThan(0);
});

test('who meets seldom shares no network, and the city forgets where players were', async () => {
  await shareNetwork(city, anna, ben);
  expect(await living(anna, ben)).toBe(true);
  const travel = (who: Player | Caller, days: number) =>
    city.atomic(
      (call) =>
        call.all`insert into networks select ${who.id}, ${dayOf(call.now)}::date + day, ${who.id}
        from generate_series(1, ${days}::int) day`,
    );
  await travel(anna, 2);
  expect(await living(anna, ben)).toBe(true);
  await travel(ben, 2);
  expect(await living(ben, anna)).toBe(false);
  city.wait(24 * 20);
  await city.atomic(forgottenNetworks.run);
  expect(await city.atomic((call) => call.all`select player from networks`)).toEqual([]);
});
