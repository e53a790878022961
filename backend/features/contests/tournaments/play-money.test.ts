import { parseEther } from 'viem';
import { beforeEach, expect, test } from 'vitest';
import { MAX_WON_AT_HOME } from '../../../../records/contests/tournaments.ts';
import type { ServerContext } from '../../../define.ts';
import { testCity } from '../../../testing/city.ts';
import { shareHome } from '../../../testing/homes.ts';
import { waitForMonday } from '../../../testing/week.ts';
import { tournamentEnd } from './closing.ts';
import { tournamentWeek } from './scoring.ts';

const city = testCity({ isPlayMoney: true });
const walletOf = (index: number) => `0x${String(index + 10).repeat(20)}`;
const stake = parseEther('3500');

const neighbours = (count: number) => {
  const names = Array.from({ length: count }, (_, index): `@${string}` => `@Ada${index}`);
  return city.players(...names);
};

beforeEach(() => {
  city.settings.tournaments = '0x1';
});

/** Opens next week's tournaments. No players share a home until a test says so. */
async function nextWeek() {
  await waitForMonday(city, 1);
  await city.atomic(tournamentWeek.run);
  await city.atomic((call) => call.all`delete from whereabouts`);
}

/** Lets players earn these coins until Sunday, and returns what each wins, in whole $KORL. */
async function playWeek(players: { id: string }[], coins: number[]) {
  const { list } = await city.guest.tourney_list();
  const { id = 0 } = list.find(({ kind, status }) => kind === 'growth' && status === 'open') ?? {};
  await city.atomic(async (call) => {
    const entry = { tournament: id, outcome: 'in', stake: String(stake), at: call.now, worth: 1000 };
    await call.insert(
      'tournament_entries',
      players.map((player, index) => ({
        ...{ ...entry, player: player.id, wallet: walletOf(index), ref: `${id} ${index}` },
        played: coins[index] ?? 0,
        invested: coins[index] ?? 0,
      })),
    );
  });
  city.wait(7 * 24 - 2);
  let pot = stake * BigInt(players.length);
  const context = {
    ...{ atomic: city.atomic, settings: { ...city.settings, tournaments: '0x1' } },
    chain: {
      pots: { send: async () => '0x' },
      catchUp: async () => {},
      client: { readContract: async () => pot },
    },
  } as unknown as ServerContext;
  await tournamentEnd.runWithContext(context);
  const dues = await city.atomic(
    (call) => call.all<{ wallet: string; korl: number }>`update tournament_entries set settled_tx = 'paid'
      where tournament = ${id} and due > 0 returning wallet, (due / 1e18)::float as korl`,
  );
  pot = 0n;
  await tournamentEnd.runWithContext(context);
  expect(dues.reduce((sum, { korl }) => sum + korl, 0)).toBe(3500 * players.length);
  return players.map((_, index) => dues.find(({ wallet }) => wallet === walletOf(index))?.korl ?? 0);
}

test('one of ten players on a network wins for eight weeks, and the others keep their places', async () => {
  const players = await neighbours(10);
  for (let week = 0; week < 8; week++) {
    await nextWeek();
    await shareHome(city, players, 14);
    const won = await playWeek(players, [4000, 3000, 2000, 1000]);
    expect(won).toEqual([17_500, 10_500, 7_000, ...Array(7).fill(0)]);
  }
});

test("winnings from housemates are limited, without changing others' places or prizes", async () => {
  const [anna, ben, cem] = await city.players('@Anna', '@Ben', '@Cem');
  const players = [anna, ben, ...(await neighbours(7)), cem];
  await city.atomic(async (call) => {
    const id = await call.one<{ id: number }>`insert into tournaments (week, kind, fee_usd, status)
      values ('2020-01-06', 'growth', 2, 'paid') returning id`;
    const before = { tournament: id?.id, wallet: walletOf(0), ref: 'before', outcome: 'in', stake: '0' };
    const won = String(parseEther(String(MAX_WON_AT_HOME)));
    await call.insert('tournament_entries', [{ ...before, player: anna.id, at: call.now, at_home: won }]);
  });
  await nextWeek();
  await shareHome(city, [anna, ben, cem], 14);
  const won = await playWeek(players, [4000, 3000, 2000, 1000]);
  expect(won).toEqual([15_500, 10_500, 7_000, ...Array(6).fill(0), 2_000]);
  const [last] = (await cem.tourney_list()).list.filter(({ me }) => me?.result);
  expect(last?.me?.result).toEqual({ rank: 10, prize: 0 });
  const notes = await city.atomic(
    (call) => call.all<{ text: string }>`select text from notices where player = ${cem.id}`,
  );
  expect(notes.map(({ text }) => text)).toContain(
    '🏆 The growth tournament is over: you took place 10. 2,000 $KORL of your entry came back',
  );
});

test.each([
  ['every day', 1],
  ['every third day', 3],
])('winning against twenty own accounts brings little if these come %s', async (_, each) => {
  const [main] = await city.players('@Main');
  const spares = await neighbours(19);
  let won = 0;
  for (let week = 0; week < 6; week++) {
    await nextWeek();
    await shareHome(city, [main], 14);
    await shareHome(city, spares, 14, { each });
    const [korl = 0] = await playWeek([main, ...spares], [5000]);
    won += korl - 3500;
  }
  expect(won).toBeLessThanOrEqual(MAX_WON_AT_HOME);
});
