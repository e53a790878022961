/** Agent wallets are contracts. The player's own wallet creates them, and only it can withdraw from them. */

import type { NetAgent } from '../../../../records/agents/network.ts';
import { truncate } from '../../../../records/text.ts';
import { once } from '../../../core/backend.ts';
import { avaxChain } from '../../../core/wallet/chain.ts';
import { callOf, readOf } from '../../../core/wallet/contracts.ts';
import { GE, pzWallet } from '../../../core/wallet/provider.ts';
import { korlAddr, readChain, v3Call } from '../../../core/wallet/reads.ts';
import { shortAddress } from '../../../shared/format.ts';
import { shortenUrl, siteOf } from '../../../shared/sharing.ts';
import { korlWei } from '../../../shared/wei.ts';
import { sendUntil } from '../../wallet/transactions.ts';
import { type ReportProgress, sent } from '../confirmed-by-wallet.ts';
import { hasMandate, inKorl, mandateOf, type Spending } from '../zezo-exchange/limits.ts';

/** The longest name that is passed to the contract. */
const MAX_NAME_LENGTH = 32;
/** The bytecode of a KORL Wallet: a minimal proxy of 45 bytes. */
const KORL_WALLET = /^0x363d3d373d3d3d363d73.{70}$/i;

/** Returns the owner's address. Null if the wallet isn't deployed yet. */
export async function ownerOf(wallet: string) {
  const answer = await v3Call(wallet, await callOf('agentWallet', 'owner'));
  return answer === '0x' ? null : `0x${answer.slice(-40)}`;
}

/** Returns the balance in $KORL, to four decimals. */
export async function korlBalance(wallet: string) {
  return inKorl(await balanceOf(wallet));
}

function balanceOf(wallet: string) {
  return readOf(korlAddr(), 'korl', 'balanceOf', wallet);
}

/**
 * Deploys an agent's wallet. Registers its address, which is known in advance, with the server first: so an interrupted
 * attempt can be continued.
 */
export async function deployWallet(agent: NetAgent, linked: string, spending: Spending, say: ReportProgress) {
  const { perTrade, perDay } = spending;
  if (perTrade > perDay) throw new Error('The max per trade cannot be more than the max per day.');
  if (perDay && !perTrade) throw new Error('Say how much one trade may cost, too.');
  const factory = SETTINGS.agentWallets;
  if (!factory) throw new Error('Agent wallets open as soon as the contract is live.');
  const from = await linkedAccount(linked);
  if (!(await isKorlWallet(from))) {
    const advice = `Open Korl Zezo in the KORL app or with the tessel wallet on ${shortenUrl(siteOf())}`;
    throw new Error(`This must be sent from your KORL Tessel Wallet. ${advice}, and link that wallet.`);
  }
  const salt = agent.salt as `0x${string}`;
  const wallet = (await readOf(factory, 'agentWallets', 'predict', from, salt)).toLowerCase();
  await once('net_wallet', { p_id: agent.id, p_wallet: wallet });
  const isMade = async () => Boolean(await ownerOf(wallet));
  if (await isMade()) return;
  await avaxChain();
  say('Confirm in your Tessel Wallet…');
  const args = [salt, truncate(agent.name, MAX_NAME_LENGTH), ...mandateOf(spending)] as const;
  const data = await callOf('agentWallets', 'create', ...args);
  await sendUntil({ from, to: factory, data }, isMade, sent(say));
  if (!(await isMade()))
    throw new Error(
      `Your wallet sent it from another account. Change to ${shortAddress(from)} and try again.`,
    );
}

export async function depositKorl(wallet: string, linked: string, korl: number, say: ReportProgress) {
  const from = await ready(linked);
  const wei = korlWei(korl);
  if ((await balanceOf(from)) < wei) throw new Error('short_of_korl');
  const before = await balanceOf(wallet);
  say('Confirm in your wallet…');
  const data = await callOf('korl', 'transfer', wallet, wei);
  const hasArrived = async () => (await balanceOf(wallet)) >= before + wei;
  await sendUntil({ from, to: korlAddr(), data }, hasArrived, sent(say));
}

/** `owner` may be a wallet that the player linked earlier. */
export async function withdrawKorl(wallet: string, owner: string, korl: number, say: ReportProgress) {
  const message = `Your wallet is on another account. Change to ${shortAddress(owner)} there and try again.`;
  const from = await ready(owner, message);
  const wei = korlWei(korl);
  const before = await balanceOf(wallet);
  if (before < wei) throw new Error('That is more than the agent has.');
  say('Confirm in your wallet…');
  const data = await callOf('agentWallet', 'withdraw', korlAddr(), from, wei);
  await sendUntil(
    { from, to: wallet, data },
    async () => (await balanceOf(wallet)) <= before - wei,
    sent(say),
  );
}

/** Sets what the agent may spend at the exchange. Zero stops it at once. */
export async function setSpending(wallet: string, linked: string, spending: Spending, say: ReportProgress) {
  const exchange = SETTINGS.agentExchange;
  if (!exchange) throw new Error('The exchange contract is not live yet.');
  const from = await ready(linked);
  const mandate = mandateOf(spending);
  const inner = (await callOf('exchange', 'setMandate', ...mandate)) as `0x${string}`;
  const data = await callOf('agentWallet', 'exec', exchange, 0n, inner);
  say('Confirm in your wallet…');
  const isSet = () => hasMandate(exchange, wallet, mandate);
  await sendUntil({ from, to: wallet, data }, isSet, sent(say));
}

async function ready(...args: Parameters<typeof linkedAccount>) {
  const from = await linkedAccount(...args);
  await avaxChain();
  return from;
}

/**
 * Throws if the wallet uses another account. That one would own new agent wallets, and couldn't withdraw from existing
 * ones.
 */
async function linkedAccount(
  linked: string,
  message = `Use the wallet linked to your game (${shortAddress(linked)}).`,
) {
  if (!GE()) {
    const apps = `KORL app, or the tessel wallet on ${shortenUrl(siteOf())}`;
    throw new Error(`Open Korl Zezo with your KORL Tessel Wallet (${apps}).`);
  }
  const from = await pzWallet();
  if (from !== linked) throw new Error(message);
  return from;
}

async function isKorlWallet(account: string) {
  return KORL_WALLET.test(await readChain<string>('eth_getCode', account, 'latest'));
}
