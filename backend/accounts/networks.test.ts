import { expect, test } from 'vitest';
import { areHousemates } from '../city/hall/households.ts';
import { testCity } from '../testing/city.ts';
import { networksOf } from './networks.ts';

const city = testCity();

test('players who come from one address share a network, which nobody can read', async () => {
  const [anna, ben, cem] = await city.players('@Anna', '@Ben', '@Cem');
  const networks = networksOf(city, 'secret');
  const visit = async ({ id }: { id: string }, from: string) => {
    const player = await city.atomic(
      (call) => call.one<{ account: string }>`select account from players where id = ${id}`,
    );
    return networks.note({ id: '', account: player?.account ?? '' }, from);
  };
  for (const from of ['203.0.113.7', '203.0.113.7', '198.51.100.1']) await visit(anna, from);
  await visit(ben, '203.0.113.7');
  await visit(cem, '192.0.2.1');
  const living = (other: { id: string }) => city.atomic((call) => areHousemates(call, anna, other));
  expect([await living(ben), await living(cem)]).toEqual([true, false]);
  const kept = await city.atomic((call) => call.all<{ network: string }>`select network from networks`);
  expect(kept).toHaveLength(4);
  expect(JSON.stringify(kept)).not.toMatch(/113|100\.1|192/);
});
