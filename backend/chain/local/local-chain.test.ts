import { afterAll, expect, test } from 'vitest';
import { openStore, type Store } from '../../store.ts';
import { copyOfTheCity } from '../../testing/founded-city.ts';
import { type LocalChain, openLocalChain } from './local-chain.ts';

const city = await copyOfTheCity();
const database = await city.open();
afterAll(async () => {
  await database.close();
  await city.remove();
});

test('newcomers of several servers get their play money at the same moment', async () => {
  const chains: { store: Store; chain: LocalChain }[] = [];
  for (let server = 0; server < 4; server++) {
    const store = openStore(database);
    chains.push({ store, chain: await openLocalChain(store) });
  }
  const moves = Array.from({ length: 40 }, async (_, index) => {
    const { store, chain } = chains[index % 4] as (typeof chains)[number];
    const player = await store.atomic(async (call) => {
      const made = await call.one<{ id: string }>`insert into players (handle)
        values (${`@two${index}`}) returning id`;
      await call.all`insert into whereabouts values (${made?.id}, ${call.now}, ${String(index)}, true)`;
      return made?.id ?? '';
    });
    await chain.givePurse(player, `0x${String(10 + index).repeat(20)}`);
  });
  await Promise.all(moves);
  const purses = await database.pool.query('select count(*) from purses where ether');
  expect(purses.rows).toEqual([{ count: 40 }]);
});
