import { type Hex, isHash, numberToHex, toHex } from 'viem';
import type { Enqueue } from '../../database/queue.ts';
import type { CityUpdate, Log } from './blocks.ts';
import { RpcError } from './failures.ts';
import { BLOCK_GAS, GAS_PRICE } from './gas.ts';
import type { CallRequest, Extras, Machine } from './machine.ts';

interface LogFilter {
  fromBlock?: string;
  toBlock?: string;
  address?: Hex | Hex[];
  topics?: (Hex | Hex[] | null)[];
}

/** The limit of public chains for logs. Reading more would block the server. */
const MAX_BLOCKS = 2000;
const NO_LOGS = toHex(0, { size: 256 });

/** Every account seems to be a KORL Wallet: a minimal proxy contract for this address. */
export const WALLET_CODE: Hex = `0x${'11'.repeat(20)}`;
const KORL_WALLET = `0x363d3d373d3d3d363d73${WALLET_CODE.slice(2)}5af43d82803e903d91602b57fd5bf3`;

/** Answers the JSON-RPC methods that wallets, pages and the server use. Errors have `code` and `data`. */
export function nodeOf(machine: Machine, id: number, enqueue: Enqueue = (work) => work(() => {})) {
  const { stored, newest, account } = machine;
  let lastTask: Promise<unknown> = Promise.resolve();

  /** Runs one task at a time, as calls to the machine must not overlap. */
  function enqueueTask<T>(work: () => Promise<T>) {
    return enqueue((begun) => {
      const task = lastTask.then(() => {
        begun();
        return work();
      });
      lastTask = task.catch(() => {});
      return task;
    });
  }

  function placeOf(tag: string) {
    if (tag === 'earliest') return 0;
    return /^0x/.test(tag) ? Number(tag) : newest();
  }

  let read = { range: '', logs: [] as Log[] };

  /** Caches the last range, since each kind of event is queried on its own. */
  async function logsIn(from: number, to: number) {
    const range = `${from} ${to}`;
    if (read.range !== range) read = { range, logs: await stored.logs(from, to) };
    return read.logs;
  }

  async function blockAt(tag: string) {
    const number = placeOf(tag);
    const block = number <= newest() && (await stored.byNumber(number));
    if (!block) return null;
    return {
      number: numberToHex(number),
      hash: block.hash,
      parentHash: (await stored.byNumber(number - 1))?.hash ?? toHex(0, { size: 32 }),
      timestamp: numberToHex(block.time),
      gasLimit: numberToHex(BLOCK_GAS),
      gasUsed: block.receipt?.gasUsed ?? '0x0',
      baseFeePerGas: numberToHex(GAS_PRICE),
      transactions: block.receipt ? [block.receipt.transactionHash] : [],
    };
  }

  async function logs({ fromBlock = 'latest', toBlock = 'latest', address, topics = [] }: LogFilter) {
    const addresses = [address ?? []].flat().map((one) => one.toLowerCase());
    const [from, to] = [placeOf(fromBlock), Math.min(placeOf(toBlock), newest())];
    if (from > to) return [];
    if (!(to - from < MAX_BLOCKS)) throw new RpcError(-32602, `ask about ${MAX_BLOCKS} blocks at most`);
    return (await logsIn(from, to))
      .filter((log) => !addresses.length || addresses.includes(log.address))
      .filter((log) =>
        topics.every((topic, index) => !topic || [topic].flat().includes(log.topics[index] ?? '0x')),
      );
  }

  async function blockWith(hash: unknown) {
    return typeof hash === 'string' && isHash(hash) ? stored.byTransaction(hash) : undefined;
  }

  async function receipt(hash: unknown) {
    const found = await blockWith(hash);
    if (!found?.receipt) return null;
    const { gasUsed } = found.receipt;
    return { blockHash: found.hash, cumulativeGasUsed: gasUsed, logsBloom: NO_LOGS, ...found.receipt };
  }

  async function transaction(hash: unknown) {
    const found = await blockWith(hash);
    if (!found?.receipt) return null;
    const { from, to, type, blockNumber, transactionIndex } = found.receipt;
    return { hash, from, to, type, blockHash: found.hash, blockNumber, transactionIndex, ...found.tx };
  }

  async function codeOf(address: Hex) {
    const code = await machine.code(address);
    return code.length ? toHex(code) : KORL_WALLET;
  }

  // biome-ignore lint/suspicious/noExplicitAny: each method knows its own parameters
  const methods = new Map<string, (...params: any[]) => unknown>([
    ['eth_chainId', () => numberToHex(id)],
    ['net_version', () => String(id)],
    ['eth_blockNumber', () => numberToHex(newest())],
    ['eth_gasPrice', () => numberToHex(GAS_PRICE)],
    ['eth_maxPriorityFeePerGas', () => '0x0'],
    ['eth_getBalance', async (address) => numberToHex((await account(address)).balance)],
    ['eth_getTransactionCount', async (address) => numberToHex((await account(address)).nonce)],
    ['eth_getCode', codeOf],
    ['eth_call', async (call: CallRequest) => (await machine.dryRun(call)).answer],
    // Half as much again as the call used, plus the base cost of a transaction.
    ['eth_estimateGas', async (call) => numberToHex(((await machine.dryRun(call)).gas * 3n) / 2n + 300_000n)],
    ['eth_sendRawTransaction', (raw) => machine.send(raw)],
    ['eth_getTransactionReceipt', receipt],
    ['eth_getTransactionByHash', transaction],
    ['eth_getBlockByNumber', blockAt],
    ['eth_getLogs', logs],
  ]);

  return {
    async request({ method, params }: { method: string; params?: unknown }) {
      const answer = methods.get(method);
      if (!answer) throw new RpcError(-32601, `${method} is not supported`);
      return enqueueTask(async () => {
        await machine.catchUp();
        return answer(...(Array.isArray(params) ? params : []));
      });
    },
    /** The server can update the city in the same transaction, which JSON-RPC doesn't offer. */
    send: (raw: Hex, extras: Extras) => enqueueTask(() => machine.send(raw, extras)),
    sendAs: (...sent: Parameters<Machine['sendAs']>) => enqueueTask(() => machine.sendAs(...sent)),
    fund: (to: Hex, wei: bigint, cityUpdate?: CityUpdate) =>
      enqueueTask(() => machine.fund(to, wei, cityUpdate)),
  };
}

export type Node = ReturnType<typeof nodeOf>;
