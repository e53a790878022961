import { SimpleStateManager } from '@ethereumjs/statemanager';
import { Account, type Address } from '@ethereumjs/util';
import { type Hex, hexToBytes, keccak256, numberToHex, toHex } from 'viem';

/** The changes of one block. Missing accounts and slots are empty strings. */
export interface Changes {
  accounts: Record<string, [nonce: Hex, balance: Hex] | ''>;
  codes: Record<string, Hex>;
  slots: Record<string, Hex>;
}

/** Changes since a checkpoint, on top of the layer below. */
class Layer<Key, Value> extends Map<Key, Value> {
  constructor(private readonly below?: Map<Key, Value>) {
    super();
  }

  override get(key: Key) {
    return this.has(key) ? super.get(key) : this.below?.get(key);
  }
}

function settle<Key, Value>(layers: Map<Key, Value>[]) {
  for (const [key, value] of layers.pop() ?? []) layers.at(-1)?.set(key, value);
}

/** Makes checkpoints cheap. The library copies all accounts and slots for each, and every read-only call makes two. */
export class State extends SimpleStateManager {
  protected override checkpointSync() {
    this.accountStack.push(new Layer(this.topAccountStack()));
    this.codeStack.push(new Layer(this.topCodeStack()));
    this.storageStack.push(new Layer(this.topStorageStack()));
  }

  override async commit() {
    settle(this.accountStack);
    settle(this.codeStack);
    settle(this.storageStack);
  }

  /** Returns a copy, as the EVM changes accounts before it stores them. */
  override async getAccount(address: Address) {
    const stored = await super.getAccount(address);
    return stored && new Account(stored.nonce, stored.balance, stored.storageRoot, stored.codeHash);
  }

  override async clearStorage() {
    // The EVM calls this for new contracts. Their storage is always empty, as no contract here is ever destroyed, and
    // searching for it would take longer with each wallet.
  }

  /** Returns the changes since the last checkpoint. */
  changes() {
    const { accountStack, codeStack, storageStack } = this;
    const changes: Changes = { accounts: {}, codes: {}, slots: {} };
    for (const [address, account] of accountStack.at(-1) ?? []) {
      const old = accountStack.at(-2)?.get(address);
      if (account?.nonce === old?.nonce && account?.balance === old?.balance) continue;
      changes.accounts[address] = account ? [numberToHex(account.nonce), numberToHex(account.balance)] : '';
    }
    for (const [address, code] of codeStack.at(-1) ?? []) changes.codes[address] = toHex(code);
    for (const [slot, value] of storageStack.at(-1) ?? []) changes.slots[slot] = toHex(value);
    return changes;
  }

  /** Applies changes from another process without running any transaction. */
  apply({ accounts, codes, slots }: Changes) {
    for (const [address, code] of Object.entries(codes))
      this.topCodeStack().set(address as Hex, hexToBytes(code));
    for (const [slot, value] of Object.entries(slots)) this.topStorageStack().set(slot, hexToBytes(value));
    for (const [address, account] of Object.entries(accounts)) {
      const code = this.topCodeStack().get(address as Hex);
      const codeHash = code && hexToBytes(keccak256(code));
      const [nonce, balance] = account || [];
      const cached =
        nonce && balance ? new Account(BigInt(nonce), BigInt(balance), undefined, codeHash) : undefined;
      this.topAccountStack().set(address as Hex, cached);
    }
  }
}
