/** Pays along a route, and follows the payment to its end. */
import { encodeFunctionData, type Hex } from 'viem';
import { KorlAbi } from '../../contracts/abi.ts';
import {
  type Aim,
  type End,
  isNat,
  type PayAsset,
  type PayChain,
  type Route,
} from '../../records/wallet/routes.ts';
import type { WalletProvider } from '../../vobblehall/shared/wallet-provider.ts';
import { ask, chainById } from './market.ts';

/**
 * There is no pause before the first poll, so `follow` gives up after at least 89 × 5 s = 445 s.
 */
const POLL_INTERVAL_MS = 5_000;
const MAX_POLLS = 90;
const BLOCK_PAUSE = 2_000;
/**
 * 150 requests for a receipt with 149 pauses of 2 s take at least 298 s.
 */
const BLOCKS_ASKED = 150;
const REFUNDED = 'The route failed. Your funds are refunded by the route.';

export interface Payment extends Aim {
  pay: PayAsset;
  /** The account that the route was made for. */
  me: string;
  /** Called when the transaction is sent, before it is confirmed. */
  sent?(tx: string): void;
}

type Say = (text: string) => void;

const pause = (time: number) => new Promise((done) => setTimeout(done, time));

/** Pays with the wallet that `choose` returns at that time. */
export function wallet(choose: () => WalletProvider | undefined) {
  // Asks `choose` again for every request, so a change of wallet in the middle of a payment
  // affects the next request.
  async function request<Answer>(method: string, ...params: unknown[]) {
    const provider = choose();
    if (!provider) throw new Error('There is no wallet in this browser.');
    return (await provider.request(params.length ? { method, params } : { method })) as Answer;
  }

  /** Switches the wallet to a chain, and adds the chain if necessary. */
  async function goTo({ id, n, nat, rpc, mm }: PayChain) {
    // The wallet answers in hexadecimal, such as `0x38`, which `Number` turns into 56.
    const isThere = async () => Number(await request('eth_chainId')) === id;
    if (await isThere()) return;
    const chainId = `0x${id.toString(16)}`;
    try {
      await request('wallet_switchEthereumChain', { chainId });
    } catch (error) {
      // 4001 is the code for a request that the user rejected, so the wallet isn't asked to add
      // the chain then. After any other error, the wallet may just not know the chain, and adding
      // it is tried.
      if ((error as { code?: number }).code === 4001) throw error;
      const plain = {
        chainName: n,
        nativeCurrency: { name: nat, symbol: nat, decimals: 18 },
        rpcUrls: rpc ? [rpc] : [],
        blockExplorerUrls: [],
      };
      const { rpcUrls, blockExplorerUrls = [], ...description } = mm ?? plain;
      // Makes relative addresses absolute, as the wallet doesn't know which page they belong to.
      const whole = (list: string[]) => list.map((address) => new URL(address, location.href).href);
      const sites = blockExplorerUrls.length ? { blockExplorerUrls: whole(blockExplorerUrls) } : {};
      await request('wallet_addEthereumChain', {
        chainId,
        ...description,
        rpcUrls: whole(rpcUrls),
        ...sites,
      });
    }
    // Checked again after switching or adding, as a request can succeed without a change of the
    // chain. Otherwise, the payment could be sent on the wrong one.
    if (!(await isThere())) throw new Error(`Your wallet is still on another network. Change it to ${n}.`);
  }

  /** Waits until the transaction is in a block. Returns false after a timeout. */
  async function isMined(hash: string) {
    for (let asked = 0; asked < BLOCKS_ASKED; asked++) {
      if (asked) await pause(BLOCK_PAUSE);
      type Receipt = { blockNumber: string | null; status?: string };
      // A failed request counts as not mined yet, so a short network fault only costs one round.
      // The error for a reverted transaction is thrown outside this `catch`, and ends the wait.
      const receipt = await request<Receipt | null>('eth_getTransactionReceipt', hash).catch(() => null);
      if (!receipt?.blockNumber) continue;
      if (receipt.status === '0x0') throw new Error('The payment failed on the chain. Nothing was swapped.');
      return true;
    }
    return false;
  }

  /** Approves exactly the amount that the route needs. */
  async function allow({ action, estimate }: Route, { a, s }: PayAsset, me: string, say: Say) {
    const needed = BigInt(action?.fromAmount ?? estimate?.fromAmount ?? 0);
    const spender = estimate?.approvalAddress;
    if (!spender || !needed) return;
    const allowance = { abi: KorlAbi, functionName: 'allowance', args: [me as Hex, spender] } as const;
    const data = encodeFunctionData(allowance);
    const allowed = BigInt(await request<Hex>('eth_call', { to: a, data }, 'latest'));
    if (allowed >= needed) return;
    say(`Allow the route to use your ${s} (one time)…`);
    // Waits for the block, because the next approval or the payment itself relies on the allowance
    // that this one sets.
    const approve = async (most: bigint) => {
      const data = encodeFunctionData({ abi: KorlAbi, functionName: 'approve', args: [spender, most] });
      const tx = await request<string>('eth_sendTransaction', { from: me, to: a, data });
      if (!(await isMined(tx)))
        throw new Error('Your permission is still on its way. Try again in a minute.');
    };
    // Resets an approval that an interrupted payment has left. Tokens such as USDT require that.
    if (allowed) await approve(0n);
    await approve(needed);
  }

  /** Pays, and returns the outcome. Throws if nothing was bought. */
  async function execute(route: Route, payment: Payment, say: Say): Promise<{ tx: string; end: End }> {
    const { pay, me, chainId, sent } = payment;
    const { chain } = pay;
    // Otherwise, one account would pay, and another one would get the purchase.
    const [account = ''] = await request<string[]>('eth_requestAccounts');
    if (account.toLowerCase() !== me.toLowerCase())
      throw new Error('Your wallet is on another account now. Ask for a new price.');
    say(`Switch your wallet to ${chain.n}…`);
    // Prefers the chain from the loaded list. If the list fails or lacks the chain, the one in the
    // asset has to do.
    await goTo((await chainById(chain.id).catch(() => null)) ?? chain);
    if (!isNat(pay.a)) await allow(route, pay, account, say);
    say('Confirm the payment in your wallet…');
    const { to, data, value, gasLimit } = route.transactionRequest;
    // Absent or empty values are left out, and `gasLimit` is renamed to `gas`, the name that
    // `eth_sendTransaction` takes.
    const more = { ...(value && { value }), ...(gasLimit && { gas: gasLimit }) };
    const tx = await request<string>('eth_sendTransaction', { from: account, to, data, ...more });
    // Comes before the wait, so that the caller has the hash even if the wait throws or the page
    // is closed.
    sent?.(tx);
    say(`Sent. Waiting for confirmation on ${chain.n}…`);
    const isDone = await isMined(tx);
    // Across chains, a timeout of `isMined` doesn't matter, since `follow` finds the end from the
    // bridge's status. On a single chain, the receipt alone decides. A reverted transaction has
    // already thrown in both cases.
    if (chain.id !== chainId) return { tx, end: await follow(tx, chain.id, payment, say) };
    say(isDone ? doneIn(payment) : STILL);
    return { tx, end: isDone ? 'arrived' : 'late' };
  }

  return { execute };
}

const STILL = 'Still on its way. Check your wallet in a few minutes.';

/**
 * Strips a final period before adding one, so `doneMsg` may come with or without it.
 */
function doneIn({ doneMsg = 'Done! The tokens are in your wallet' }: Aim) {
  return `${doneMsg.replace(/\.$/, '')}.`;
}

interface Status {
  status?: string;
  substatus?: string;
  substatusMessage?: string;
}

/** Follows a payment from one chain to another. Also works on a later visit. */
export async function follow(txHash: string, fromChain: number, aim: Aim, say: Say): Promise<End> {
  const { chainId, chainName, wrappedSym } = aim;
  let isUnknown = false;
  for (let asked = 0; asked < MAX_POLLS; asked++) {
    if (asked) await pause(POLL_INTERVAL_MS);
    const query = { txHash, fromChain, toChain: chainId };
    const { status, substatus, substatusMessage }: Status = await ask<Status>('/status', query).catch(
      () => ({}),
    );
    // Keeps the last status that arrived, since a failed request gives none and changes nothing.
    // The end is `unknown` if that status was NOT_FOUND, and otherwise `late`.
    if (status) isUnknown = status === 'NOT_FOUND';
    if (status === 'FAILED' || substatus === 'REFUNDED') throw new Error(REFUNDED);
    if (status === 'DONE' && substatus === 'COMPLETED') {
      say(`${doneIn(aim).slice(0, -1)} on ${chainName}.`);
      return 'arrived';
    }
    // COMPLETED and REFUNDED have been handled above, so here something arrived, but not the
    // planned token.
    if (status === 'DONE') {
      say(
        wrappedSym
          ? `Arrived, but the buy did not go through (price moved). You received ${wrappedSym} on ${chainName} instead.`
          : `Arrived on ${chainName}, as a different token than planned (see your wallet).`,
      );
      return 'other';
    }
    say(`Bridging to ${chainName}… (${substatusMessage ?? 'in progress'})`);
  }
  say(STILL);
  return isUnknown ? 'unknown' : 'late';
}
