import { createBlock } from '@ethereumjs/block';
import { createCustomCommon, Hardfork, Mainnet } from '@ethereumjs/common';
import { createTxFromRLP, type TypedTransaction } from '@ethereumjs/tx';
import { Account, createAddressFromString, createZeroAddress } from '@ethereumjs/util';
import { createVM, runTx } from '@ethereumjs/vm';
import { type Hex, hexToBytes, toHex } from 'viem';
import type { Block, Blocks, CityUpdate, Receipt } from './blocks.ts';
import { refused, reverted } from './failures.ts';
import { BLOCK_GAS, CALL_GAS_LIMIT, chargeForTime, GAS_PRICE } from './gas.ts';
import { toStoredTransaction } from './receipts.ts';
import { State } from './state.ts';

export interface CallRequest {
  from?: Hex;
  to?: Hex;
  data?: Hex;
  input?: Hex;
  value?: Hex;
}

/** `gift` creates AVAX for an account before the transaction. `cityUpdate` updates the city together with it. */
export interface Extras {
  gift?: { to: Hex; wei: bigint };
  cityUpdate?: CityUpdate;
}

/** Runs contracts in this process. Stores each transaction as a block before it responds. Calls must not overlap. */
export async function openMachine(stored: Blocks, id: number, clock = Date.now) {
  const common = createCustomCommon({ chainId: id }, Mainnet, { hardfork: Hardfork.Cancun });
  const state = new State({ common });
  const vm = await createVM({ common, stateManager: state });
  chargeForTime(vm);
  let newest = { number: -1, hash: toHex(0, { size: 32 }), time: 0 };

  /** Applies the blocks of other servers. */
  async function catchUp() {
    for (const block of await stored.since(newest.number + 1)) {
      const { number = newest.number + 1, hash, time, changes } = block;
      state.apply(changes);
      newest = { number, hash, time };
    }
  }

  function nextBlock() {
    const header = {
      number: BigInt(newest.number + 1),
      parentHash: newest.hash,
      timestamp: BigInt(Math.max(Math.floor(clock() / 1000), newest.time)),
      gasLimit: BLOCK_GAS,
      baseFeePerGas: GAS_PRICE,
    };
    return createBlock({ header }, { common });
  }

  async function account(address: Hex) {
    return (await state.getAccount(createAddressFromString(address))) ?? new Account();
  }

  /** Stores the result of `work` as the next block. Starts over if another server stored one first. */
  async function write(
    work: (next: ReturnType<typeof nextBlock>) => Promise<Pick<Block, 'tx' | 'receipt'>>,
    cityUpdate?: CityUpdate,
  ): Promise<Block> {
    await catchUp();
    const next = nextBlock();
    await state.checkpoint();
    let block: Block | undefined;
    try {
      const done = await work(next);
      const number = newest.number + 1;
      const head = { hash: toHex(next.hash()), time: Number(next.header.timestamp) };
      const newBlock = { ...head, ...done, changes: state.changes() };
      if (await stored.append(number, newBlock, cityUpdate)) {
        block = newBlock;
        newest = { number, ...head };
      }
    } finally {
      await (block ? state.commit() : state.revert());
    }
    return block ?? write(work, cityUpdate);
  }

  async function createCoins({ to, wei }: { to: Hex; wei: bigint }) {
    const { nonce, balance, codeHash } = await account(to);
    await state.putAccount(
      createAddressFromString(to),
      new Account(nonce, balance + wei, undefined, codeHash),
    );
  }

  async function run(
    tx: TypedTransaction,
    block: ReturnType<typeof nextBlock>,
    { gift, cityUpdate }: Extras,
  ) {
    if (gift) await createCoins(gift);
    const result = await runTx(vm, { tx, block }).catch((error: Error) => {
      throw refused(error);
    });
    const { exceptionError, returnValue } = result.execResult;
    // A failed transaction must not update the city.
    if (cityUpdate && exceptionError) throw reverted(exceptionError.error, toHex(returnValue));
    return toStoredTransaction(tx, result, block);
  }

  return {
    stored,
    newest: () => newest.number,
    account,
    catchUp,
    code: (address: Hex) => state.getCode(createAddressFromString(address)),

    /** Runs a signed transaction, unless it ran before, and returns its hash. */
    async send(raw: Hex, extras: Extras = {}) {
      const tx = createTxFromRLP(hexToBytes(raw), { common });
      const hash = toHex(tx.hash());
      if (!(await stored.byTransaction(hash)))
        await write((block) => run(tx, block, extras), extras.cityUpdate);
      return hash;
    },

    /** Signs a transaction for an account of the server, and runs it. Other servers can't use its nonce in between. */
    async sendAs(from: Hex, sign: (nonce: bigint) => Promise<Hex>, extras: Extras = {}) {
      const { receipt } = await write(async (block) => {
        const raw = await sign((await account(from)).nonce);
        return run(createTxFromRLP(hexToBytes(raw), { common }), block, extras);
      }, extras.cityUpdate);
      return receipt as Receipt;
    },

    /** Creates AVAX. */
    fund(to: Hex, wei: bigint, cityUpdate?: CityUpdate) {
      return write(async () => {
        await createCoins({ to, wei });
        return {};
      }, cityUpdate);
    },

    /** Runs a call and reverts its changes. */
    async dryRun(call: CallRequest) {
      await state.checkpoint();
      try {
        const { execResult } = await vm.evm.runCall({
          caller: call.from ? createAddressFromString(call.from) : createZeroAddress(),
          ...(call.to && { to: createAddressFromString(call.to) }),
          data: hexToBytes(call.data ?? call.input ?? '0x'),
          value: BigInt(call.value ?? 0),
          gasLimit: CALL_GAS_LIMIT,
          block: nextBlock(),
        });
        const answer = toHex(execResult.returnValue);
        if (execResult.exceptionError) throw reverted(execResult.exceptionError.error, answer);
        return { answer, gas: execResult.executionGasUsed };
      } finally {
        await state.revert();
      }
    },
  };
}

export type Machine = Awaited<ReturnType<typeof openMachine>>;
