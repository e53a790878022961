import { expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';
import { claimChain } from './chain-notes.ts';

const city = testCity();
const [play, fuji, mainnet] = [0x4b4f524c, 43113, 43114];

function start(chain: number) {
  return city.atomic((call) => claimChain(call, chain, chain !== play));
}

function happens(chain: number | null) {
  return city.atomic((call) =>
    call.insert('chain_events', [
      { tx: `0x${chain}`, log: 0, seen_at: call.now, outcome: 'credited', chain },
    ]),
  );
}

/** Stores notes like an older server. */
function leave(...chains: number[]) {
  return city.atomic((call) =>
    call.insert(
      'chain_notes',
      chains.map((chain) => ({ chain, name: 'payment', up_to: 7 })),
    ),
  );
}

test("a city with transactions can't change to another chain", async () => {
  await start(play);
  // The chain can still change, as nothing has been bought yet.
  await start(fuji);
  await happens(fuji);
  for (const other of [play, mainnet]) await expect(start(other)).rejects.toThrow('stays on the chain');
  for (const _ of [1, 2]) await start(fuji);
});

test.each([
  ['played with play money', [play], play, mainnet],
  ['were on a public chain before it had a number', [0], mainnet, play],
  ['named a real chain after play money', [play, mainnet], mainnet, fuji],
])('older cities that %s stay on their chain', async (_, chains, own, other) => {
  await leave(...chains);
  await happens(null);
  await expect(start(other)).rejects.toThrow('stays on the chain');
  await start(own);
  for (const chain of [play, fuji, mainnet])
    if (chain !== own) await expect(start(chain)).rejects.toThrow('stays on the chain');
});
