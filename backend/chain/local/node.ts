import { type Hex, numberToHex, toHex } from 'viem';
import type { Also } from './blocks.ts';
import { RpcError } from './failures.ts';
import { BLOCK_GAS, GAS_PRICE } from './gas.ts';
import type { CallRequest, Extras, Machine } from './machine.ts';

interface LogFilter {
  fromBlock?: string;
  toBlock?: string;
  address?: Hex | Hex[];
  topics?: (Hex | Hex[] | null)[];
}

/** Here every account passes for a KORL Wallet: a small proxy that leads to the wallets' own code. */
export const WALLET_CODE: Hex = `0x${'11'.repeat(20)}`;
const KORL_WALLET = `0x363d3d373d3d3d363d73${WALLET_CODE.slice(2)}5af43d82803e903d91602b57fd5bf3`;

/** Answers the JSON-RPC methods that wallets, pages and servers use; errors carry `code` and `data`. */
export function nodeOf(machine: Machine, id: number) {
  const { blocks, transactions, account } = machine;
  let turn: Promise<unknown> = Promise.resolve();

  /** One piece of work at a time touches the machine. */
  function inTurn<T>(work: () => Promise<T>) {
    const mine = turn.then(work);
    turn = mine.catch(() => {});
    return mine;
  }

  function placeOf(tag: string) {
    if (tag === 'earliest') return 0;
    return /^0x/.test(tag) ? Number(tag) : blocks.length - 1;
  }

  function blockAt(tag: string) {
    const number = placeOf(tag);
    const block = blocks[number];
    if (!block) return null;
    return {
      number: numberToHex(number),
      hash: block.hash,
      parentHash: blocks[number - 1]?.hash ?? toHex(0, { size: 32 }),
      timestamp: numberToHex(block.time),
      gasLimit: numberToHex(BLOCK_GAS),
      gasUsed: block.receipt?.gasUsed ?? '0x0',
      baseFeePerGas: numberToHex(GAS_PRICE),
      transactions: block.receipt ? [block.receipt.transactionHash] : [],
    };
  }

  function logs({ fromBlock = 'latest', toBlock = 'latest', address, topics = [] }: LogFilter) {
    const wanted = [address ?? []].flat().map((one) => one.toLowerCase());
    return blocks
      .slice(placeOf(fromBlock), placeOf(toBlock) + 1)
      .flatMap(({ receipt }) => receipt?.logs ?? [])
      .filter((log) => !wanted.length || wanted.includes(log.address))
      .filter((log) =>
        topics.every((topic, index) => !topic || [topic].flat().includes(log.topics[index] ?? '0x')),
      );
  }

  function transaction(hash: string) {
    const found = transactions.get(hash);
    if (!found?.receipt) return null;
    const { from, to, type, blockHash, blockNumber, transactionIndex } = found.receipt;
    return { hash, from, to, type, blockHash, blockNumber, transactionIndex, ...found.tx };
  }

  async function codeOf(address: Hex) {
    const code = await machine.code(address);
    return code.length ? toHex(code) : KORL_WALLET;
  }

  // biome-ignore lint/suspicious/noExplicitAny: each method knows its own parameters
  const methods = new Map<string, (...params: any[]) => unknown>([
    ['eth_chainId', () => numberToHex(id)],
    ['net_version', () => String(id)],
    ['eth_blockNumber', () => numberToHex(blocks.length - 1)],
    ['eth_gasPrice', () => numberToHex(GAS_PRICE)],
    ['eth_maxPriorityFeePerGas', () => '0x0'],
    ['eth_getBalance', async (address) => numberToHex((await account(address)).balance)],
    ['eth_getTransactionCount', async (address) => numberToHex((await account(address)).nonce)],
    ['eth_getCode', codeOf],
    ['eth_call', async (call: CallRequest) => (await machine.dryRun(call)).answer],
    // What a call uses inside, half as much again, and what every transaction costs.
    ['eth_estimateGas', async (call) => numberToHex(((await machine.dryRun(call)).gas * 3n) / 2n + 300_000n)],
    ['eth_sendRawTransaction', (raw) => machine.send(raw)],
    ['eth_getTransactionReceipt', (hash) => transactions.get(hash)?.receipt ?? null],
    ['eth_getTransactionByHash', transaction],
    ['eth_getBlockByNumber', blockAt],
    ['eth_getLogs', logs],
  ]);

  return {
    async request({ method, params }: { method: string; params?: unknown }) {
      const answer = methods.get(method);
      if (!answer) throw new RpcError(-32601, `${method} is not supported`);
      return inTurn(async () => {
        await machine.catchUp();
        return answer(...(Array.isArray(params) ? params : []));
      });
    },
    /** Sends a transaction together with something that only the city itself can do. */
    send: (raw: Hex, extras: Extras) => inTurn(() => machine.send(raw, extras)),
    sendAs: (...sent: Parameters<Machine['sendAs']>) => inTurn(() => machine.sendAs(...sent)),
    fund: (to: Hex, wei: bigint, also?: Also) => inTurn(() => machine.fund(to, wei, also)),
  };
}

export type Node = ReturnType<typeof nodeOf>;
