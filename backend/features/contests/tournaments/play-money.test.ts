import { parseEther } from 'viem';
import { expect, test } from 'vitest';
import type { Errand } from '../../../define.ts';
import { testCity } from '../../../testing/city.ts';
import { shareHome } from '../../../testing/homes.ts';
import { waitForMonday } from '../../../testing/week.ts';
import { tournamentEnd } from './closing.ts';
import { tournamentWeek } from './scoring.ts';

const city = testCity({ isPlayMoney: true });
const walletOf = (index: number) => `0x${String(index + 10).repeat(20)}`;
const stake = parseEther('3500');

/** Everybody on one network enters, and the first one grows most. Answers what the first wins, in whole $KORL. */
async function playWeek(players: { id: string }[]) {
  await waitForMonday(city, 1);
  await city.atomic(tournamentWeek.run);
  await city.atomic((call) => call.all`delete from whereabouts`);
  await shareHome(city, players);
  const { list } = await city.guest.tourney_list();
  const { id = 0 } = list.find(({ kind, status }) => kind === 'growth' && status === 'open') ?? {};
  await city.atomic(async (call) => {
    const entry = { tournament: id, outcome: 'in', stake: String(stake), at: call.now, worth: 1000 };
    await call.fill(
      'tournament_entries',
      players.map((player, index) => ({
        ...{ ...entry, player: player.id, wallet: walletOf(index), ref: `${id} ${index}` },
        played: index ? 0 : 5000,
        invested: index ? 0 : 5000,
      })),
    );
  });
  city.wait(7 * 24 - 2);
  const pot = stake * BigInt(players.length);
  await tournamentEnd.go({
    ...{ atomic: city.atomic, settings: { ...city.settings, tournaments: '0x1' } },
    chain: {
      pots: { send: async () => '0x' },
      catchUp: async () => {},
      client: { readContract: async () => pot },
    },
  } as unknown as Errand);
  const dues = await city.atomic(
    (call) => call.all<{ wallet: string; korl: number }>`update tournament_entries set settled_tx = 'paid'
      where tournament = ${id} returning wallet, (due / 1e18)::float as korl`,
  );
  expect(dues.reduce((sum, { korl }) => sum + korl, 0)).toBe(3500 * players.length);
  return dues.find(({ wallet }) => wallet === walletOf(0))?.korl ?? 0;
}

test('strangers on one network play for the whole pot, but nobody wins the purses of twenty accounts', async () => {
  const names = Array.from({ length: 20 }, (_, index): `@${string}` => `@Ada${index}`);
  const players = await city.players(...names);
  city.settings.tournaments = '0x1';
  const strangers = players.slice(10);
  for (let week = 0; week < 3; week++) expect(await playWeek(strangers)).toBe(10 * 3500);
  let won = 0;
  for (let week = 0; week < 6; week++) won += await playWeek(players);
  expect(won).toBeLessThan(250_000);
});
