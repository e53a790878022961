import type { Hex } from 'viem';
import type { Call } from '../../define.ts';
import type { Store } from '../../store.ts';
import type { Changes } from './state.ts';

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

export interface Receipt extends Omit<Log, 'address' | 'topics' | 'data' | 'logIndex' | 'removed'> {
  from: Hex;
  to: Hex | null;
  contractAddress: Hex | null;
  status: '0x0' | '0x1';
  type: Hex;
  gasUsed: Hex;
  cumulativeGasUsed: Hex;
  effectiveGasPrice: Hex;
  logsBloom: Hex;
  logs: Log[];
}

/** A block holds one transaction, or none when coins came out of nowhere. */
export interface Block {
  hash: Hex;
  time: number;
  tx?: { nonce: Hex; value: Hex; input: Hex; gas: Hex };
  receipt?: Receipt;
  changes: Changes;
}

/** Runs in the transaction that keeps a block: both happen, or neither. */
export type Also = (call: Call) => Promise<unknown>;

/** Where the blocks are kept. */
export interface Blocks {
  /** Those from a number on. */
  since(number: number): Promise<Block[]>;
  /** Keeps the next one; false when another server has been faster. */
  keep(number: number, block: Block, also?: Also): Promise<boolean>;
}

export function blocksIn(call: Call, chain: number): Blocks {
  return {
    async since(number) {
      const rows = await call.all<{ block: Block }>`select block from chain_blocks
        where chain = ${chain} and number >= ${number} order by number`;
      return rows.map(({ block }) => block);
    },
    async keep(number, block, also) {
      const kept = await call.one`insert into chain_blocks (chain, number, block)
        values (${chain}, ${number}, ${JSON.stringify(block)})
        on conflict do nothing returning number`;
      if (kept) await also?.(call);
      return Boolean(kept);
    },
  };
}

/** The city's blocks. They lie in its database, so that one chain serves all its servers and goes with its copies. */
export function blocksOf(store: Store, chain: number): Blocks {
  return {
    since: (number) => store.reading((call) => blocksIn(call, chain).since(number)),
    keep: (number, block, also) => store.atomic((call) => blocksIn(call, chain).keep(number, block, also)),
  };
}
