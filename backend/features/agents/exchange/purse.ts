/**
 * The city trades through an agent of its own, whose wallet keeps what it will have to give for every share that is out.
 */
import { encodeFunctionData, type Hex, maxUint256, parseEther, toHex } from 'viem';
import { AgentWalletAbi, AgentWalletsAbi, ExchangeAbi, KorlAbi } from '../../../../contracts/abi.ts';
import { mustKeep } from '../../../city/economy/markets/exchange.ts';
import { firstPrices } from '../../../content/exchange/listings.ts';
import type { Chain, Errand, Reading } from '../../../define.ts';
import { sharesOut } from './shares.ts';

const NAME = 'Ledger Lou';
const SALT = toHex(NAME, { size: 32 });
/** What is too much goes to the treasury once it is worth a transaction. */
const WORTH_IT = 1000;

const purses = new WeakMap<Chain, Promise<Hex>>();

/** The wallet's address. The first trade of a city makes it. */
export function purseOf(errand: Errand) {
  const known = purses.get(errand.chain);
  if (known) return known;
  const opened = openPurse(errand);
  purses.set(errand.chain, opened);
  opened.catch(() => purses.delete(errand.chain));
  return opened;
}

async function openPurse({ chain, settings }: Errand) {
  const wallets = settings.agentWallets as Hex;
  const factory = chain.exchange?.(wallets);
  if (!factory) throw new Error('The city has no key for the exchange');
  const purse = await chain.client.readContract({
    address: wallets,
    abi: AgentWalletsAbi,
    functionName: 'predict',
    args: [factory.owner, SALT],
  });
  const [, , until] = await chain.client.readContract({
    address: settings.agentExchange as Hex,
    abi: ExchangeAbi,
    functionName: 'mandates',
    args: [purse],
  });
  if (until) return purse;
  const args = [SALT, NAME, maxUint256, maxUint256, maxUint256] as const;
  await factory.send(encodeFunctionData({ abi: AgentWalletsAbi, functionName: 'create', args }));
  return purse;
}

/** Shares may be sold or come back meanwhile: the larger count is the safe one. */
export async function payTreasury(errand: Errand) {
  const { chain, settings, atomic } = errand;
  const purse = await purseOf(errand);
  const before = await atomic(kept);
  const korl = settings.korlToken as Hex;
  const read = { address: korl, abi: KorlAbi, functionName: 'balanceOf', args: [purse] } as const;
  const balance = await chain.client.readContract(read);
  const left = balance - parseEther(String(Math.max(before, await atomic(kept))));
  if (left < parseEther(String(WORTH_IT))) return;
  const args = [korl, settings.treasury as Hex, left] as const;
  const data = encodeFunctionData({ abi: AgentWalletAbi, functionName: 'withdraw', args });
  await chain.exchange?.(purse).send(data);
}

async function kept(call: Reading) {
  const out = await sharesOut(call);
  const sums = [...out].map(([code, count]) => mustKeep(firstPrices[code] ?? 0, count));
  return Math.ceil(sums.reduce((sum, korl) => sum + korl, 0));
}
