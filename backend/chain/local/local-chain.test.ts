import { encodeFunctionData, type Hex, parseEther } from 'viem';
import { afterAll, expect, test } from 'vitest';
import { KorlAbi } from '../../../contracts/abi.ts';
import { openStore, type Store } from '../../store.ts';
import { copyOfTheCity } from '../../testing/founded-city.ts';
import { type Block, blocksOf } from './blocks.ts';
import { LOCAL_CHAIN, type LocalChain, openLocalChain } from './local-chain.ts';
import { openMachine } from './machine.ts';
import { type Node, nodeOf } from './node.ts';

const city = await copyOfTheCity();
const database = await city.open();
afterAll(async () => {
  await database.close();
  await city.remove();
});

test('several servers can send play money at the same time', async () => {
  const chains: { store: Store; chain: LocalChain }[] = [];
  for (let server = 0; server < 4; server++) {
    const store = openStore(database);
    chains.push({ store, chain: await openLocalChain(store) });
  }
  const moves = Array.from({ length: 40 }, async (_, index) => {
    const { store, chain } = chains[index % 4] as (typeof chains)[number];
    const player = await store.atomic(async (call) => {
      const created = await call.one<{ id: string }>`insert into players (handle)
        values (${`@two${index}`}) returning id`;
      await call.all`insert into whereabouts values (${created?.id}, ${call.now}, ${String(index)}, true)`;
      return created?.id ?? '';
    });
    await chain.givePlayMoney(player, `0x${String(10 + index).repeat(20)}`);
  });
  await Promise.all(moves);
  const purses = await database.pool.query('select count(*) from purses where ether');
  expect(purses.rows).toEqual([{ count: 40 }]);
});

test('a start skips old blocks, which remain available, also on older servers', async () => {
  const store = openStore(database);
  const { node, send, contracts } = await openLocalChain(store);
  const friend: Hex = `0x${'f'.repeat(40)}`;
  const data = encodeFunctionData({ abi: KorlAbi, functionName: 'transfer', args: [friend, 5n] });
  const { transactionHash, blockNumber } = await send({ to: contracts.korlToken, data }, {});
  // Older versions stored only blocks, not the state.
  await database.pool.query('delete from chain_state');
  for (let block = 0; block < 120; block++) await node.fund(friend, 1n);

  const blocks = blocksOf(store, LOCAL_CHAIN);
  const all = async (from: number) => {
    const sql = 'select block from chain_blocks where chain = $1 and number >= $2 order by number';
    const { rows } = await database.pool.query<{ block: Block }>(sql, [LOCAL_CHAIN, from]);
    return rows.map(({ block }) => block);
  };
  const later = nodeOf(await openMachine(blocks, LOCAL_CHAIN), LOCAL_CHAIN);
  const older = nodeOf(await openMachine({ ...blocks, since: all }, LOCAL_CHAIN), LOCAL_CHAIN);
  await Promise.all([node, later, older].map((one) => one.fund(friend, parseEther('1'))));
  expect(await blocks.since(0), 'one that stands for all').toHaveLength(1);

  const balanceCall = `0x70a08231${friend.slice(2).padStart(64, '0')}`;
  const logs = { fromBlock: blockNumber, toBlock: blockNumber, address: contracts.korlToken };
  const questions: [method: string, ...params: unknown[]][] = [
    ['eth_getBalance', friend],
    ['eth_call', { to: contracts.korlToken, data: balanceCall }],
    ['eth_getCode', contracts.korlToken],
    ['eth_getTransactionReceipt', transactionHash],
    ['eth_getTransactionByHash', transactionHash],
    ['eth_getBlockByNumber', blockNumber],
    ['eth_getLogs', logs],
    ['eth_blockNumber'],
  ];
  const answers = (target: Node) =>
    Promise.all(questions.map(([method, ...params]) => target.request({ method, params })));
  const expected = await answers(node);
  expect(expected[0]).toBe(`0x${(parseEther('3') + 120n).toString(16)}`);
  expect(BigInt(expected[1] as Hex)).toBe(5n);
  expect(expected[3]).toMatchObject({ status: '0x1', transactionHash, logs: expected[6] });
  expect(expected[6]).toHaveLength(1);
  expect(await answers(later)).toEqual(expected);
  expect(await answers(older)).toEqual(expected);
});
