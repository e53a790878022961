import { expect, test, vi } from 'vitest';
import { testCity } from '../testing/city.ts';
import { createNetworkLog } from './networks.ts';

const city = testCity();

async function visit(networks: ReturnType<typeof createNetworkLog>, { id }: { id: string }, from: string) {
  const player = await city.atomic(
    (call) => call.one<{ account: string }>`select account from players where id = ${id}`,
  );
  return networks.record({ id: '', account: player?.account ?? '' }, from);
}

test('players with the same address share a network, stored as a hash', async () => {
  const [anna, ben, cem] = await city.players('@Anna', '@Ben', '@Cem');
  const networks = createNetworkLog(city, 'secret');
  for (const from of ['203.0.113.7', '203.0.113.7', '198.51.100.1']) await visit(networks, anna, from);
  await visit(networks, ben, '203.0.113.7');
  await visit(networks, cem, '192.0.2.1');
  const rows = await city.atomic(
    (call) => call.all<{
      place: string;
      players: string[];
    }>`select place, array_agg(handle order by handle) as players
      from whereabouts join players on id = player where not is_device group by place order by players`,
  );
  expect(rows.map(({ players }) => players)).toEqual([['@Anna'], ['@Anna', '@Ben'], ['@Cem']]);
  expect(JSON.stringify(rows)).not.toMatch(/113|100\.1|192/);
});

test('warns once if all players seem to have the same address', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const players = await city.players(
    ...Array.from({ length: 12 }, (_, index): `@${string}` => `@Player${index}`),
  );
  const [hidden, open] = [createNetworkLog(city, 'secret'), createNetworkLog(city, 'secret')];
  for (const [index, player] of players.entries()) {
    await visit(hidden, player, '127.0.0.1');
    await visit(open, player, index ? '127.0.0.1' : '203.0.113.7');
  }
  expect(warn.mock.calls).toEqual([[expect.stringContaining('All 10 players of today came from 127.0.0.1')]]);
  warn.mockRestore();
});
