import { type Hex, parseEther, toHex } from 'viem';
import { generatePrivateKey, privateKeyToAccount } from 'viem/accounts';
import { expect, test } from 'vitest';
import { KorlAbi } from '../../../contracts/abi.ts';
import { Unavailable } from '../../database/unavailable.ts';
import type { HttpRequest } from '../../http/http.ts';
import { blocksInMemory, testChain } from '../../testing/chain.ts';
import { deploy } from './contracts.ts';
import { openMachine } from './machine.ts';
import { nodeOf } from './node.ts';
import { chainRoutes } from './routes.ts';
import type { Changes } from './state.ts';

const friend: Hex = '0x00000000000000000000000000000000000000aa';

test('two servers write one chain, and a third one that opens it finds all of it', async () => {
  const blocks = blocksInMemory();
  const { node: one, contracts, operator, wallet } = await testChain(blocks);
  const other = nodeOf(await openMachine(blocks, 4280), 4280);
  const key = generatePrivateKey();
  await other.fund(privateKeyToAccount(key).address, parseEther('1'));
  const transfer = { address: contracts.korlToken, abi: KorlAbi, functionName: 'transfer' } as const;
  const hash = await wallet(operator).writeContract({ ...transfer, args: [friend, 5n] });
  // One of two concurrent writers has to start over, on top of the other's block.
  await Promise.all([one, other, one, other].map((node) => node.fund(friend, 1n)));

  const third = nodeOf(await openMachine(blocks, 4280), 4280);
  for (const node of [one, other, third]) {
    const ask = (method: string, ...params: unknown[]) => node.request({ method, params });
    expect(await ask('eth_getBalance', friend)).toBe('0x4');
    expect(await ask('eth_getTransactionReceipt', hash)).toMatchObject({ status: '0x1' });
    const data = `0x70a08231${friend.slice(2).padStart(64, '0')}`;
    expect(BigInt((await ask('eth_call', { to: contracts.korlToken, data }, 'latest')) as Hex)).toBe(5n);
  }
});

test('the next start adds new contracts to an older chain, and keeps the others', async () => {
  const blocks = blocksInMemory();
  const { contracts, operator } = await testChain(blocks);
  const { oldCityLock, ...known } = contracts;
  const machine = await openMachine(blocks, 4280);
  const later = await deploy(machine, 4280, operator, known);
  expect(later).toMatchObject(known);
  expect(later.oldCityLock).not.toBe(oldCityLock);
  expect(await machine.code(later.oldCityLock)).toEqual(await machine.code(oldCityLock));
});

test('refusals say why, as pages and wallets expect', async () => {
  const { node, contracts, operator, wallet } = await testChain();
  const to = contracts.treasury;
  await expect(wallet().sendTransaction({ to, value: parseEther('1'), gas: 21_000n })).rejects.toThrow(
    /insufficient funds/,
  );
  const call = { to: contracts.hireEscrow, data: `0x19b05f49${'0'.repeat(64)}` as Hex };
  await expect(node.request({ method: 'eth_call', params: [call, 'latest'] })).rejects.toMatchObject({
    code: 3,
    message: 'execution reverted: not delivered',
  });
  const hash = await wallet(operator).sendTransaction({ ...call, gas: 100_000n });
  expect((await wallet().getTransactionReceipt({ hash })).status).toBe('reverted');
});

test('tells wallets to try again while the database is down', async () => {
  const away = () => Promise.reject(new Unavailable(false, 'busy'));
  const ask = chainRoutes(away, away)['POST /outside/chain'];
  const answer = await ask?.({ body: Buffer.from('{"method":"eth_chainId"}') } as HttpRequest);
  expect(answer?.body).toContain('could not connect');
});

test('a request takes no longer with 10,000 wallets', async () => {
  const blocks = blocksInMemory();
  const changes: Changes = { accounts: {}, codes: {}, slots: {} };
  for (let wallet = 1; wallet <= 10_000; wallet++) {
    changes.accounts[toHex(wallet, { size: 20 })] = ['0x1', toHex(parseEther('6'))];
    changes.slots[`${friend}_${toHex(wallet, { size: 32 })}`] = '0x1';
  }
  await blocks.append(0, { hash: toHex(1, { size: 32 }), time: 1, changes });
  const node = nodeOf(await openMachine(blocks, 4280), 4280);
  const before = process.cpuUsage();
  for (let question = 0; question < 100; question++)
    await node.request({ method: 'eth_call', params: [{ to: friend }, 'latest'] });
  expect(process.cpuUsage(before).user / 1000).toBeLessThan(1000);
});

test('a request that never ends is soon refused', async () => {
  const { node } = await testChain();
  // Stores a signature in memory and verifies it in an endless loop.
  const words = ['11'.repeat(32), '1b', '22'.repeat(32), '33'.repeat(32)];
  const stored = words.map(
    (word, at) => `7f${word.padStart(64, '0')}${toHex(32 * at, { size: 1 }).replace('0x', '60')}52`,
  );
  const start = toHex(36 * stored.length, { size: 1 }).slice(2);
  const data = `0x${stored.join('')}5b604060006080600060015afa5060${start}56`;
  const before = process.cpuUsage();
  await expect(node.request({ method: 'eth_call', params: [{ data }, 'latest'] })).rejects.toThrow(
    'out of gas',
  );
  expect(process.cpuUsage(before).user / 1000).toBeLessThan(1000);
});
