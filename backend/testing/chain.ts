/** The city's contracts on a chain in memory. */
import {
  createPublicClient,
  createWalletClient,
  custom,
  defineChain,
  type Hex,
  parseEther,
  publicActions,
} from 'viem';
import { generatePrivateKey, privateKeyToAccount } from 'viem/accounts';
import { readSettings } from '../../settings.ts';
import { followEvents } from '../chain/events.ts';
import type { Block, Blocks } from '../chain/local/blocks.ts';
import { deploy } from '../chain/local/contracts.ts';
import { openMachine } from '../chain/local/machine.ts';
import { nodeOf, WALLET_CODE } from '../chain/local/node.ts';
import type { OwnedContract, ServerContext, Vault } from '../define.ts';
import * as events from '../events.ts';
import type { testCity } from './city.ts';

const id = 4280;
const nativeCurrency = { name: 'AVAX', symbol: 'AVAX', decimals: 18 };
const definition = defineChain({ id, name: 'Test', nativeCurrency, rpcUrls: { default: { http: [] } } });

/** Several machines may share these blocks, like the servers of a city. */
export function blocksInMemory(): Blocks {
  const stored: Block[] = [];
  return {
    since: async (number) => stored.slice(number),
    append: async (number, block) => number === stored.length && stored.push(block) > 0,
    byNumber: async (number) => stored[number],
    byTransaction: async (transaction) =>
      stored.find(({ receipt }) => receipt?.transactionHash === transaction),
    logs: async (from, to) => stored.slice(from, to + 1).flatMap(({ receipt }) => receipt?.logs ?? []),
  };
}

/** The context for background jobs and edge functions in a city that uses this chain. */
export function contextOn(
  { node, contracts, operator, wallet }: Awaited<ReturnType<typeof testChain>>,
  { settings, atomic }: ReturnType<typeof testCity>,
): ServerContext {
  const client = createPublicClient({ transport: custom(node, { retryCount: 0 }), cacheTime: 0 });
  Object.assign(settings, contracts, { chainId: id, korlWallet: WALLET_CODE });
  const context = { settings: Object.assign(settings, readSettings({}).server), atomic, chain: { client } };
  const owner = wallet(operator);
  function owned(to: Hex): OwnedContract {
    return {
      owner: owner.account.address,
      send: (data, value = 0n) => owner.sendTransaction({ to, data, value, gas: 2_000_000n }),
    };
  }
  const vault: Vault = { ...owned(contracts.prizeVault), weekly: parseEther('10') };
  const pots = owned(contracts.tournaments);
  const hires = owned(contracts.hireEscrow);
  const gallery = { creations: owned(contracts.creations), market: owned(contracts.creationMarket) };
  return {
    ...context,
    chain: { client, vault, pots, hires, gallery, exchange: owned, ...followEvents(context, events) },
  };
}

export async function testChain(blocks = blocksInMemory()) {
  let ahead = 0;
  const machine = await openMachine(blocks, id, () => Date.now() + ahead);
  const node = nodeOf(machine, id);
  const operator = generatePrivateKey();
  const treasury = privateKeyToAccount(generatePrivateKey()).address;
  const contracts = await deploy(machine, id, operator, { treasury });
  await node.fund(privateKeyToAccount(operator).address, 10n ** 21n);

  return {
    node,
    operator,
    contracts,
    /** The chain's time in seconds. */
    now: () => Math.floor((Date.now() + ahead) / 1000),
    /** Advances the clock, to unlock something. */
    advance(seconds: number) {
      ahead += 1000 * seconds;
    },
    wallet(key: Hex = generatePrivateKey()) {
      return createWalletClient({
        account: privateKeyToAccount(key),
        chain: definition,
        transport: custom(node, { retryCount: 0 }),
      }).extend(publicActions);
    },
  };
}
