/*
 * Reads what an account holds on several chains, and turns it into one list with amounts and
 * dollar values. `balances` returns a cached list or starts `read`, which asks all chains with an
 * RPC address at the same time. For each of them, `holdingsOn` joins the coin with the tokens from
 * one multicall. Failures are tolerated as long as something was found elsewhere. `balanceOf` and
 * `tokenAt` make single reads past the cache.
 */
import { decodeFunctionResult, encodeFunctionData, type Hex, hexToString, trim, zeroAddress } from 'viem';
import { KorlAbi, Multicall3Abi } from '../../contracts/abi.ts';
import type { PayAsset, PayChain, PayToken, WalletHolding } from '../../records/wallet/routes.ts';
import { readAt } from '../../vobblehall/shared/read-chain.ts';
import { chains, tokens } from './market.ts';

const MAX_AGE_MS = 120_000;
const TIMEOUT_MS = 12_000;

function addressOf({ rpc = '' }: PayChain) {
  return new URL(rpc, location.href).href;
}

function call(chain: PayChain, to: Hex, data: Hex) {
  return readAt<Hex>(addressOf(chain), 'eth_call', { to, data }, 'latest');
}

async function nativeOn(chain: PayChain, me: string) {
  return BigInt(await readAt<Hex>(addressOf(chain), 'eth_getBalance', me, 'latest'));
}

function balanceCall(me: string) {
  return encodeFunctionData({ abi: KorlAbi, functionName: 'balanceOf', args: [me as Hex] });
}

/** Reads all token balances of a chain at once. Returns an empty list after a timeout. */
async function tokensOn(chain: PayChain, list: PayToken[], me: string) {
  if (!list.length) return [];
  const callData = balanceCall(me);
  // Lets a faulty token fail alone. It then counts as zero, and the rest of the batch is kept.
  const calls = list.map(({ a: target }) => ({ target, allowFailure: true, callData }));
  const many = { abi: Multicall3Abi, functionName: 'aggregate3' } as const;
  const data = encodeFunctionData({ ...many, args: [calls] });
  const late = new Promise<null>((done) => setTimeout(() => done(null), TIMEOUT_MS));
  const answer = await Promise.race([call(chain, SETTINGS.multicall as Hex, data), late]).catch(() => null);
  if (!answer || answer === '0x') return [];
  // A balance is the first 32-byte word, so `0x` and 64 digits make 66 characters. The results
  // keep the order of `list`, which `holdingsOn` relies on.
  return decodeFunctionResult({ ...many, data: answer }).map(({ success, returnData }) =>
    success && returnData !== '0x' ? BigInt(returnData.slice(0, 66)) : 0n,
  );
}

function holding(c: PayChain, raw: bigint, { a, s, d, l, p }: Omit<PayToken, 'n'>): WalletHolding {
  // A raw amount of 1500000 with 6 decimals gives 1.5. This can be rounded, while `raw` stays
  // exact.
  const amt = Number(raw) / 10 ** d;
  return { c, a, s, d, l, p, raw, amt, val: amt * p };
}

async function holdingsOn(chain: PayChain, list: PayToken[], me: string): Promise<WalletHolding[]> {
  const [coins, amounts] = await Promise.all([
    nativeOn(chain, me).catch((failure: Error) => failure),
    tokensOn(chain, list, me),
  ]);
  // An unreadable coin is tolerated if the multicall gave amounts. With neither, the chain counts
  // as unreadable, and `read` notes the error.
  if (coins instanceof Error && !amounts.length) throw coins;
  const native = coins instanceof Error ? 0n : coins;
  const coin = { a: zeroAddress, s: chain.nat, d: 18, l: chain.natLogo, p: chain.natP };
  const own = native ? [{ ...holding(chain, native, coin), nat: true }] : [];
  const others = list.flatMap((token, index) => {
    const raw = amounts[index];
    return raw ? [{ ...holding(chain, raw, token), n: token.n }] : [];
  });
  return [...own, ...others];
}

async function read(me: string) {
  // Without the token lists, the coins can still be shown. Without the chains, there is nothing to
  // read, so that failure is passed on.
  const [all, lists] = await Promise.all([
    chains(),
    tokens().catch(() => ({}) as Record<string, PayToken[]>),
  ]);
  const readable = all.filter(({ rpc }) => rpc);
  let failure: unknown;
  const found = await Promise.all(
    readable.map((chain) =>
      holdingsOn(chain, lists[chain.id] ?? [], me).catch((error) => {
        failure = error;
        return [];
      }),
    ),
  );
  const holdings = found.flat().sort((one, other) => other.val - one.val);
  // An empty list would be wrong, as the unreadable chain may have everything.
  if (failure && !holdings.length) throw failure;
  return holdings;
}

/**
 * By account in lower case. It holds promises, so calls during a read share it, and the age counts
 * from the start of the read.
 */
const known = new Map<string, { at: number; list: Promise<WalletHolding[]> }>();

/** All coins and tokens in a wallet, highest value first. */
export function balances(me: string) {
  const key = me.toLowerCase();
  const old = known.get(key);
  if (old && Date.now() - old.at < MAX_AGE_MS) return old.list;
  const list = read(key);
  known.set(key, { at: Date.now(), list });
  // Otherwise, a failed read would be returned again until it is two minutes old.
  list.catch(() => known.delete(key));
  return list;
}

/** The balance in the smallest unit. Null if the chain can't be read. */
export async function balanceOf({ chain, a, nat }: PayAsset, me: string) {
  if (!chain.rpc) return null;
  return nat ? nativeOn(chain, me) : BigInt(await call(chain, a, balanceCall(me)));
}

/** Reads a token that isn't on the chain's list. */
export async function tokenAt(chain: PayChain, a: Hex): Promise<PayToken> {
  const ask = (functionName: 'symbol' | 'decimals') =>
    call(chain, a, encodeFunctionData({ abi: KorlAbi, functionName }));
  const [symbol, decimals] = await Promise.all([ask('symbol'), ask('decimals')]);
  return { a, s: textOf(symbol), d: Number(decimals), p: 0, l: null, n: 'pasted' };
}

/** Some old tokens return `bytes32` instead of a string. */
function textOf(data: Hex) {
  // 66 characters are `0x` and a single 32-byte word. An ABI string is longer, as it has at least
  // an offset and a length. The zero bytes that pad the text on the right are trimmed.
  if (data.length === 66) return hexToString(trim(data, { dir: 'right' }));
  return decodeFunctionResult({ abi: KorlAbi, functionName: 'symbol', data });
}
