import { concat, encodeFunctionData, type Hex, keccak256, parseEther, toHex } from 'viem';
import { privateKeyToAccount } from 'viem/accounts';
import { KorlAbi } from '../../../contracts/abi.ts';
import type { PayChain } from '../../../records/wallet/payments.ts';
import type { PublicSettings } from '../../../settings.ts';
import { getsPlayMoney } from '../../city/economy/persons.ts';
import { type Call, need, type OwnedContract, Refused, type Vault } from '../../define.ts';
import type { Store } from '../../store.ts';
import { blocksOf } from './blocks.ts';
import { found, GIFT, signed } from './contracts.ts';
import { type Extras, openMachine } from './machine.ts';
import { nodeOf, WALLET_CODE } from './node.ts';
import { missingSales } from './sales.ts';

/** "KORL" in ASCII. No public chain may have this id, or wallets could send real coins to these contracts. */
export const LOCAL_CHAIN = 0x4b4f524c;
/** "KORE" in ASCII. Stands in for Ethereum, from which players can pay with ETH. */
export const ETHEREUM = 0x4b4f5245;

/** The price of the most expensive limited building. */
const KORL = parseEther('250000');
/** Enough for a palace, which costs 5 AVAX, and for all fees. */
const AVAX = parseEther('5.1');
/** Enough for the largest pack of coins at 0.0175 ETH, as the wallet reserves half of that for the fee. */
const ETH = parseEther('0.03');

/** The server pays these in itself, as there is no launch site whose fees fill the prize vault. */
const WEEKLY_PRIZES = parseEther('10');

const payChains: PayChain[] = [
  { id: LOCAL_CHAIN, n: 'Avalanche', nat: 'AVAX', t: {} },
  { id: ETHEREUM, n: 'Ethereum', nat: 'ETH', t: {} },
];

/** Opens two chains with play money in the game's database, for cities whose settings name no chain. */
export async function openLocalChain(store: Store) {
  const { operator, contracts } = await store.atomic((call) => found(call, LOCAL_CHAIN));
  const open = async (id: number) => nodeOf(await openMachine(blocksOf(store, id), id), id, store.enqueue);
  const node = await open(LOCAL_CHAIN);
  const ethereum = await open(ETHEREUM);
  const settings: Partial<PublicSettings> = {
    chainNetwork: 'local',
    chainId: LOCAL_CHAIN,
    chainRpc: '/outside/chain',
    chainExplorer: '/outside/explorer',
    relay: '/outside/relay/quote',
    lifi: '/outside/lifi',
    routeChains: `${LOCAL_CHAIN},${ETHEREUM}`,
    payChains: JSON.stringify(payChains),
    korlWallet: WALLET_CODE,
    ...contracts,
  };

  function accountOf(key: Hex) {
    const { address } = privateKeyToAccount(key);
    async function send(transaction: { to: Hex; data: Hex; value?: bigint }, extras: Extras) {
      return node.sendAs(address, (nonce) => signed(key, LOCAL_CHAIN, nonce, transaction), extras);
    }
    return { address, send };
  }

  const { address: city, send } = accountOf(operator);
  /** Runs transactions that strangers ask for. It has no $KORL, and no rights in any contract. */
  const messenger = accountOf(keccak256(concat([operator, toHex('messenger')])));

  function playMoneyOf(player: string) {
    return store.reading(
      (call) => call.one<{ ether: boolean }>`select ether from purses where player = ${player}`,
    );
  }

  /**
   * Each wallet and each person gets play money once. Players who share a device, or have none yet, may be one person.
   */
  async function mayGetPlayMoney(call: Call, player: string, address: string) {
    if (await call.one`select from purses where address = ${address}`) return false;
    const devices = await call.all<{ had: boolean }>`select exists (
        select from whereabouts theirs join purses using (player) where theirs.place = own.place
      ) as had from whereabouts own where player = ${player} and is_device`;
    return getsPlayMoney(devices);
  }

  async function openPlayMoney(player: string, address: Hex) {
    if (!(await store.reading((call) => mayGetPlayMoney(call, player, address)))) return;
    const data = encodeFunctionData({ abi: KorlAbi, functionName: 'transfer', args: [address, KORL] });
    async function cityUpdate(call: Call) {
      need(await mayGetPlayMoney(call, player, address), 'had');
      await call.all`insert into purses values (${player}, ${address}, ${call.now})`;
    }
    await send({ to: contracts.korlToken, data }, { gift: { to: address, wei: AVAX }, cityUpdate }).catch(
      (error) => {
        if (!(error instanceof Refused)) throw error;
      },
    );
  }

  /** Gives a player play money, once. Safe to call concurrently. */
  async function givePlayMoney(player: string, address: Hex) {
    if (!(await playMoneyOf(player))) await openPlayMoney(player, address);
    const playMoney = await playMoneyOf(player);
    if (!playMoney || playMoney.ether) return;
    const cityUpdate = async (call: Call) =>
      need(
        await call.one`update purses set ether = true where player = ${player} and not ether returning player`,
        'had',
      );
    await ethereum.fund(address, ETH, cityUpdate).catch(async (error) => {
      if (!(await playMoneyOf(player))?.ether) throw error;
    });
  }

  function owned(to: Hex): OwnedContract {
    return {
      owner: city,
      async send(data, value = 0n) {
        const gift = { to: city, wei: value + GIFT };
        const { status, transactionHash } = await send({ to, data, value }, { gift });
        if (status !== '0x1') throw new Error(`The contract ${to} refused ${transactionHash}`);
        return transactionHash;
      },
    };
  }
  const vault: Vault = { ...owned(contracts.prizeVault), weekly: WEEKLY_PRIZES };
  const pots = owned(contracts.tournaments);
  const hires = owned(contracts.hireEscrow);
  const gallery = { creations: owned(contracts.creations), market: owned(contracts.creationMarket) };

  const gift = { to: city, wei: GIFT };
  for (const call of await missingSales(node, contracts)) await send(call, { gift });

  return {
    node,
    ethereum,
    city,
    contracts,
    settings,
    send,
    messenger,
    givePlayMoney,
    vault,
    pots,
    hires,
    gallery,
    exchange: owned,
  };
}

export type LocalChain = Awaited<ReturnType<typeof openLocalChain>>;
