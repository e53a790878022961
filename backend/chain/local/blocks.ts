import type { Hex } from 'viem';
import type { Call } from '../../define.ts';
import type { Store } from '../../store.ts';
import type { Changes } from './state.ts';
import { readState, updateState } from './stored-state.ts';

export interface Log {
  address: Hex;
  topics: Hex[];
  data: Hex;
  blockHash: Hex;
  blockNumber: Hex;
  transactionHash: Hex;
  transactionIndex: Hex;
  logIndex: Hex;
  removed: boolean;
}

/** Leaves out what the block itself contains. */
export interface Receipt extends Pick<Log, 'blockNumber' | 'transactionHash' | 'transactionIndex'> {
  from: Hex;
  to: Hex | null;
  contractAddress: Hex | null;
  status: '0x0' | '0x1';
  type: Hex;
  gasUsed: Hex;
  effectiveGasPrice: Hex;
  /** Missing if there are no logs. */
  logsBloom?: Hex;
  logs: Log[];
}

/** Contains one transaction, or none if it only creates coins. */
export interface Block {
  hash: Hex;
  time: number;
  tx?: { nonce: Hex; value: Hex; input: Hex; gas: Hex };
  receipt?: Receipt;
  changes: Changes;
}

/** Runs in the transaction that stores the block, so that both succeed or neither. */
export type CityUpdate = (call: Call) => Promise<unknown>;

export interface Blocks {
  /** All blocks from this number on. From 0 on, starts with the stored state instead of the oldest blocks. */
  since(number: number): Promise<(Block & { number?: number })[]>;
  /** Stores the next block. Returns false if another server stored one first. */
  append(number: number, block: Block, cityUpdate?: CityUpdate): Promise<boolean>;
  byNumber(number: number): Promise<Block | undefined>;
  /** Finds a block by the hash of its transaction. */
  byTransaction(transaction: Hex): Promise<Block | undefined>;
  logs(from: number, to: number): Promise<Log[]>;
}

/** Blocks between two updates of the stored state. */
const STATE_INTERVAL = 100;

export function blocksIn(call: Call, chain: number): Blocks {
  return {
    async since(number) {
      const before = number ? undefined : await readState(call, chain);
      const rows = await call.all<{ block: Block }>`select block from chain_blocks
        where chain = ${chain} and number >= ${before ? before.number + 1 : number} order by number`;
      const blocks = rows.map(({ block }) => block);
      return before ? [before, ...blocks] : blocks;
    },
    async append(number, block, cityUpdate) {
      const inserted = await call.one`insert into chain_blocks (chain, number, block)
        values (${chain}, ${number}, ${JSON.stringify(block)})
        on conflict do nothing returning number`;
      if (inserted) await cityUpdate?.(call);
      if (inserted && number % STATE_INTERVAL === 0) await updateState(call, chain);
      return Boolean(inserted);
    },
    async byNumber(number) {
      const row = await call.one<{ block: Block }>`select block from chain_blocks
        where chain = ${chain} and number = ${number}`;
      return row?.block;
    },
    async byTransaction(transaction) {
      const row = await call.one<{ block: Block }>`select block from chain_blocks
        where chain = ${chain} and block->'receipt'->>'transactionHash' = ${transaction}`;
      return row?.block;
    },
    async logs(from, to) {
      const rows = await call.all<{ log: Log }>`select log
        from chain_blocks, json_array_elements(block->'receipt'->'logs') with ordinality as logs (log, place)
        where chain = ${chain} and number between ${from} and ${to} order by number, place`;
      return rows.map(({ log }) => log);
    },
  };
}

/** Keeps the blocks in the city's database, so that all its servers share one chain and backups include it. */
export function blocksOf(store: Store, chain: number): Blocks {
  const read = <T>(work: (blocks: Blocks) => Promise<T>) =>
    store.reading((call) => work(blocksIn(call, chain)));
  const write = <T>(work: (blocks: Blocks) => Promise<T>) =>
    store.atomic((call) => work(blocksIn(call, chain)));
  return {
    // From the first block on, it also stores the state for the next start.
    since: (number) => (number ? read : write)((blocks) => blocks.since(number)),
    append: (number, block, cityUpdate) => write((blocks) => blocks.append(number, block, cityUpdate)),
    byNumber: (number) => read((blocks) => blocks.byNumber(number)),
    byTransaction: (transaction) => read((blocks) => blocks.byTransaction(transaction)),
    logs: (from, to) => read((blocks) => blocks.logs(from, to)),
  };
}
