import { type Hex, pad, toHex } from 'viem';
import { blocksOf } from '../../backend/chain/local/blocks.ts';
import { LOCAL_CHAIN, type LocalChain, openLocalChain } from '../../backend/chain/local/local-chain.ts';
import type { Changes } from '../../backend/chain/local/state.ts';
import { openStore, type Store } from '../../backend/store.ts';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { onBothDatabases } from './databases.ts';
import { milliseconds, percentiles } from './times.ts';

const TIMES = 200;
const friend: Hex = `0x${'f'.repeat(40)}`;

/** The time that the city's own chain takes to open, to answer and to write a block, with few and with many wallets. */
export function chain() {
  return onBothDatabases(async () => {
    for (const wallets of [100, 10_000]) await withWallets(wallets);
  });
}

async function withWallets(wallets: number) {
  const city = await copyOfTheCity();
  const database = await city.open();
  const store = openStore(database);
  const addresses = Array.from({ length: wallets }, (_, index) => toHex(index + 1, { size: 20 }));
  const { node: first, contracts } = await fillWallets(store, addresses);

  let opened: LocalChain | undefined;
  const start = await milliseconds(async () => {
    opened = await openLocalChain(store);
  });
  const node = opened?.node ?? first;
  const data = `0x70a08231${friend.slice(2).padStart(64, '0')}`;
  const call = { method: 'eth_call', params: [{ to: contracts.korlToken, data }] };
  const question = await often(() => node.request(call));
  // Creates contracts until it runs out of gas.
  const greedy = { method: 'eth_call', params: [{ data: '0x5b6000600060006000f050600056' }] };
  const longest = await often(() => node.request(greedy).catch(() => {}));
  const block = await often(() => node.fund(friend, 1n));
  console.log(
    `  ${wallets} wallets: opened in ${start.toFixed()} ms, a question ${question}, the longest one ${longest}, a block ${block}`,
  );
  await database.close();
  await city.remove();
}

/** Adds wallets to the city's own chain, each with some AVAX and $KORL. */
export async function fillWallets(store: Store, wallets: Hex[]) {
  const chain = await openLocalChain(store);
  const changes: Changes = { accounts: {}, codes: {}, slots: {} };
  for (const wallet of wallets) {
    changes.accounts[wallet] = ['0x1', '0x53444835ec580000'];
    changes.slots[`${chain.contracts.korlToken}_${pad(wallet)}`] = '0x34f086f3b33b68400000';
  }
  const newest = Number(await chain.node.request({ method: 'eth_blockNumber' }));
  const head = { hash: toHex(1, { size: 32 }), time: Math.floor(Date.now() / 1000) };
  const blocks = blocksOf(store, LOCAL_CHAIN);
  await blocks.append(newest + 1, { ...head, changes });
  // The last blocks are read repeatedly. They are never as large as the one before.
  const none: Changes = { accounts: {}, codes: {}, slots: {} };
  for (let more = 2; more < 25; more++) await blocks.append(newest + more, { ...head, changes: none });
  return chain;
}

async function often(work: () => Promise<unknown>) {
  const times: number[] = [];
  while (times.length < TIMES) times.push(await milliseconds(work));
  return percentiles(times);
}
