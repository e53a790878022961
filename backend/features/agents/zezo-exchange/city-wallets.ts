/** The city trades through its own agent, whose wallet holds enough $KORL to buy back all shares. */
import { encodeFunctionData, type Hex, maxUint256, parseEther, toHex } from 'viem';
import { AgentWalletAbi, AgentWalletsAbi, ExchangeAbi, KorlAbi } from '../../../../contracts/abi.ts';
import { requiredReserve } from '../../../city/economy/markets/zezo-exchange.ts';
import { firstPrices } from '../../../content/zezo-exchange/listings.ts';
import type { Chain, Reading, ServerContext } from '../../../define.ts';
import { issuedShares } from './shares.ts';

export const EXCHANGE_AGENT = 'Ledger Lou';
/** The smallest surplus that is worth a transaction to the treasury, in $KORL. */
const MIN_TRANSFER = 1000;

const opened = new WeakMap<Chain, Map<string, Promise<Hex>>>();

/** The wallet that the city trades shares with. */
export function exchangeWallet(context: ServerContext) {
  return cityWallet(context, EXCHANGE_AGENT);
}

/** The wallet of one of the city's own agents. Creates it if needed. */
export function cityWallet(context: ServerContext, agent: string) {
  const wallets = opened.get(context.chain) ?? new Map<string, Promise<Hex>>();
  opened.set(context.chain, wallets);
  const wallet = wallets.get(agent) ?? openWallet(context, agent);
  wallets.set(agent, wallet);
  wallet.catch(() => wallets.delete(agent));
  return wallet;
}

async function openWallet({ chain, settings }: ServerContext, agent: string) {
  const wallets = settings.agentWallets as Hex;
  const factory = chain.exchange?.(wallets);
  if (!factory) throw new Error('The city has no key for the exchange');
  const salt = toHex(agent, { size: 32 });
  const wallet = await chain.client.readContract({
    address: wallets,
    abi: AgentWalletsAbi,
    functionName: 'predict',
    args: [factory.owner, salt],
  });
  const [, , until] = await chain.client.readContract({
    address: settings.agentExchange as Hex,
    abi: ExchangeAbi,
    functionName: 'mandates',
    args: [wallet],
  });
  if (until) return wallet;
  const args = [salt, agent, maxUint256, maxUint256, maxUint256] as const;
  await factory.send(encodeFunctionData({ abi: AgentWalletsAbi, functionName: 'create', args }));
  return wallet;
}

/** Reads the reserve before and after the balance, and keeps the larger one, as shares may be traded in between. */
export async function payTreasury(context: ServerContext) {
  const wallet = await exchangeWallet(context);
  const before = await context.atomic(reserveNeeded);
  const balance = await balanceOf(context, wallet);
  const left = balance - parseEther(String(Math.max(before, await context.atomic(reserveNeeded))));
  await sendToTreasury(context, wallet, left);
}

export function balanceOf({ chain, settings }: ServerContext, wallet: Hex) {
  const korl = { address: settings.korlToken as Hex, abi: KorlAbi } as const;
  return chain.client.readContract({ ...korl, functionName: 'balanceOf', args: [wallet] });
}

/** Sends the earnings of one of the city's agents to the treasury. */
export async function sendToTreasury({ chain, settings }: ServerContext, wallet: Hex, amount: bigint) {
  if (amount < parseEther(String(MIN_TRANSFER))) return;
  const args = [settings.korlToken as Hex, settings.treasury as Hex, amount] as const;
  const data = encodeFunctionData({ abi: AgentWalletAbi, functionName: 'withdraw', args });
  await chain.exchange?.(wallet).send(data);
}

async function reserveNeeded(call: Reading) {
  const shares = await issuedShares(call);
  const sums = [...shares].map(([code, count]) => requiredReserve(firstPrices[code] ?? 0, count));
  return Math.ceil(sums.reduce((sum, korl) => sum + korl, 0));
}
