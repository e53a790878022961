import { beforeEach, expect, test } from 'vitest';
import { dayOf } from '../../../records/day.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { logo, makeEligible } from '../../testing/clans.ts';
import { shareHome } from '../../testing/homes.ts';
import { areHousemates, forgottenWhereabouts } from './homes.ts';
import { winnersAmong } from './persons.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;
let cem: Caller;
let dana: Caller;

beforeEach(async () => {
  [anna, ben, cem, dana] = await city.players('@Anna', '@Ben', '@Cem', '@Dana');
  await makeEligible(city, anna, ben, cem, dana);
});

const winners = (...ranking: Caller[]) =>
  city.atomic(async (call) => {
    const rows = ranking.map(({ id }) => ({ player: id }));
    const won = await winnersAmong(call, rows, ranking.length);
    return ranking.filter(({ id }) => won.some(({ player }) => player === id));
  });
const living = (one: Caller, other: Caller) => city.atomic((call) => areHousemates(call, one, other));
const earn = ({ id }: Caller, coins: number) =>
  city.atomic((call) => call.all`update players set earned = ${coins}, balance = 500000 where id = ${id}`);
const give = (from: Caller, to: string, coins = 5_000) => from.empire_gift({ p_handle: to, p_amount: coins });

test('family, classmates and strangers on one network can all win, even with presents', async () => {
  const strangers = await city.players('@One', '@Two', '@Three', '@Four', '@Five', '@Six');
  await makeEligible(city, ...strangers);
  const all = [anna, ben, cem, dana, ...strangers];
  await shareHome(city, all, 14);
  expect(await living(anna, ben)).toBe(true);
  expect(await winners(...all)).toEqual(all);
  // Anna's present doesn't cost Ben the second prize, and a new account can't tie two rivals together.
  await earn(anna, 1_000_000);
  await give(anna, '@Ben');
  const [stranger] = await city.players('@Today');
  await shareHome(city, [stranger], 1);
  await earn(stranger, 1_000_000);
  for (const name of ['@Ben', '@Cem']) await give(stranger, name);
  expect(await winners(...all)).toEqual(all);
});

test("housemates can't win behind players whom they have helped directly", async () => {
  for (const player of [ben, cem, dana]) await earn(player, 1_000_000);
  await give(cem, '@Anna');
  await give(dana, '@Cem');
  expect(await winners(anna, cem, dana)).toEqual([anna, cem, dana]);
  await shareHome(city, [anna, cem, dana]);
  // Dana helped Cem, but Cem wins nothing, so Dana doesn't have to give way.
  expect(await winners(anna, cem, dana)).toEqual([anna, dana]);
  expect(await winners(cem, anna)).toEqual([cem, anna]);
});

test('between housemates, an overdue loan is a present until it is paid back', async () => {
  await earn(anna, 1_000_000);
  await city.atomic(async (call) => {
    await call.insert('clans', [{ id: -1, name: 'Oak', tag: 'OAK', logo, by_player: true }]);
    await call.all`update players set clan = -1, clan_role = 'member' where id in (${anna.id}, ${ben.id})`;
  });
  await anna.empire_loan_offer({ p_to: '@Ben', p_amount: 5_000, p_interest_bps: 0, p_days: 7 });
  const [loan] = (await ben.empire_me()).loans;
  await ben.empire_loan_answer({ p_id: loan?.id ?? 0, p_accept: true });
  await shareHome(city, [anna, ben]);
  expect(await winners(ben, anna)).toEqual([ben, anna]);
  city.wait(24 * 8);
  await shareHome(city, [anna, ben]);
  expect(await winners(ben, anna)).toEqual([ben]);
  await ben.empire_loan_close({ p_id: loan?.id ?? 0 });
  expect(await winners(ben, anna)).toEqual([ben, anna]);
});

test('housemates can only give coins to players far behind them', async () => {
  await earn(anna, 100_000);
  await earn(ben, 100_000);
  await give(anna, '@Ben', 1_000);
  await shareHome(city, [anna, ben]);
  await expect(give(anna, '@Ben', 1_000)).rejects.toThrow('same_network');
  await earn(ben, 80_000);
  await give(anna, '@Ben', 4_000);
  await expect(give(anna, '@Ben', 1_000)).rejects.toThrow('same_network');
});

test("votes and likes between housemates don't count, and don't stop them from winning", async () => {
  const design = { w: [[1, 1, 'h']] };
  await city.atomic((call) =>
    call.insert('lake_lots', [{ id: 1, owner: anna.id, land: 37_500, design, changed_at: call.now }]),
  );
  await shareHome(city, [anna, ben]);
  expect(await ben.empire_hl_like({ p_id: 1 })).toEqual({ you_got: 0, owner_paid: 0 });
  expect((await cem.empire_hl_like({ p_id: 1 })).owner_paid).toBeGreaterThan(0);
  expect(await winners(anna, ben, cem)).toEqual([anna, ben, cem]);
});

test.each([
  ['two newcomers at a library', 1, 0, 0, false],
  ['a weekend at a friend’s', 2, 0, 0, false],
  ['three days together', 3, 0, 0, true],
  ['three days, and as many elsewhere', 3, 3, 3, true],
  ['three days of a rare visitor', 3, 11, 0, true],
  ['the same for the other one', 3, 0, 11, true],
  ['more days elsewhere, for both', 3, 4, 4, false],
])('%s: %i days on one network, and %i and %i apart', async (_, together, annas, bens, isHome) => {
  await city.atomic((call) => call.all`delete from whereabouts`);
  await shareHome(city, [anna, ben], together);
  const travel = ({ id }: Caller, days: number) =>
    city.atomic(
      (
        call,
      ) => call.all`insert into whereabouts select ${id}, ${dayOf(call.now)}::date - 4 - day, ${id}, false
        from generate_series(1, ${days}::int) day`,
    );
  await travel(anna, annas);
  await travel(ben, bens);
  expect([await living(anna, ben), await living(ben, anna)]).toEqual([isHome, isHome]);
});

test('deletes networks and devices after two weeks', async () => {
  await shareHome(city, [anna, ben]);
  city.wait(24 * 14);
  await city.atomic(forgottenWhereabouts.run);
  expect(await city.atomic((call) => call.all`select player from whereabouts`)).toEqual([]);
});
