import { encodeFunctionData, type Hex, parseEther } from 'viem';
import { privateKeyToAccount } from 'viem/accounts';
import { KorlAbi } from '../../../contracts/abi.ts';
import type { PublicSettings } from '../../../settings.ts';
import type { Call } from '../../define.ts';
import type { Store } from '../../store.ts';
import { blocksOf } from './blocks.ts';
import { found, signed } from './contracts.ts';
import { openMachine } from './machine.ts';
import { nodeOf } from './node.ts';

/** "KORL" in letters. No public chain has this number, or a wallet could send real coins to contracts of ours. */
export const LOCAL_CHAIN = 0x4b4f524c;

const KORL = parseEther('250000');
const AVAX = parseEther('5');

/** A chain with play money inside the game's own database, while the settings name no other. */
export async function openLocalChain(store: Store) {
  const { operator, contracts } = await store.atomic((call) => found(call, LOCAL_CHAIN));
  const machine = await openMachine(blocksOf(store), LOCAL_CHAIN);
  const node = nodeOf(machine, LOCAL_CHAIN);
  const settings: Partial<PublicSettings> = {
    chainNetwork: 'local',
    chainId: LOCAL_CHAIN,
    chainRpc: '/outside/chain',
    chainExplorer: '/outside/explorer',
    ...contracts,
  };

  /** Something to play with, once for each player. */
  async function givePurse(player: string, address: Hex) {
    const known = () => store.reading((call) => call.one`select from purses where player = ${player}`);
    const { address: from } = privateKeyToAccount(operator);
    const data = encodeFunctionData({ abi: KorlAbi, functionName: 'transfer', args: [address, KORL] });
    for (let tries = 1; !(await known()); tries++) {
      const nonce = BigInt(
        (await node.request({ method: 'eth_getTransactionCount', params: [from] })) as Hex,
      );
      const raw = await signed(operator, LOCAL_CHAIN, nonce, { to: contracts.korlToken, data });
      const extras = {
        gift: { to: address, wei: AVAX },
        also: (call: Call) => call.all`insert into purses values (${player}, ${address}, ${call.now})`,
      };
      await node.send(raw, extras).catch((error) => {
        // Another purse has come between, perhaps the same player's.
        if (tries === 9) throw error;
      });
    }
  }

  return { node, settings, givePurse };
}

export type LocalChain = Awaited<ReturnType<typeof openLocalChain>>;
