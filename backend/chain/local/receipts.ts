import type { Block as Head } from '@ethereumjs/block';
import type { TypedTransaction } from '@ethereumjs/tx';
import type { RunTxResult } from '@ethereumjs/vm';
import { numberToHex, toHex } from 'viem';
import type { Block } from './blocks.ts';
import { GAS_PRICE } from './gas.ts';

/** Returns what a block stores of its transaction. */
export function toStoredTransaction(
  tx: TypedTransaction,
  { execResult, totalGasSpent, bloom, receipt, createdAddress }: RunTxResult,
  block: Head,
): Required<Pick<Block, 'tx' | 'receipt'>> {
  const place = {
    blockNumber: numberToHex(block.header.number),
    transactionHash: toHex(tx.hash()),
    transactionIndex: '0x0',
  } as const;
  return {
    tx: {
      nonce: numberToHex(tx.nonce),
      value: numberToHex(tx.value),
      input: toHex(tx.data),
      gas: numberToHex(tx.gasLimit),
    },
    receipt: {
      ...place,
      status: execResult.exceptionError ? '0x0' : '0x1',
      from: tx.getSenderAddress().toString(),
      to: tx.to?.toString() ?? null,
      contractAddress: tx.to ? null : (createdAddress?.toString() ?? null),
      type: numberToHex(tx.type),
      gasUsed: numberToHex(totalGasSpent),
      effectiveGasPrice: numberToHex(GAS_PRICE),
      ...(receipt.logs.length > 0 && { logsBloom: toHex(bloom.bitvector) }),
      logs: receipt.logs.map(([address, topics, data], index) => ({
        ...place,
        blockHash: toHex(block.hash()),
        address: toHex(address),
        topics: topics.map((topic) => toHex(topic)),
        data: toHex(data),
        logIndex: numberToHex(index),
        removed: false,
      })),
    },
  };
}
