import type { SimpleStateManager } from '@ethereumjs/statemanager';
import { Account } from '@ethereumjs/util';
import { type Hex, hexToBytes, keccak256, numberToHex, toHex } from 'viem';

/** What one block changed; a missing account or slot is empty text. */
export interface Changes {
  accounts: Record<string, [nonce: Hex, balance: Hex] | ''>;
  codes: Record<string, Hex>;
  slots: Record<string, Hex>;
}

/** What has changed since the last checkpoint. */
export function changesIn({ accountStack, codeStack, storageStack }: SimpleStateManager): Changes {
  const changes: Changes = { accounts: {}, codes: {}, slots: {} };
  for (const [address, account] of accountStack.at(-1) ?? []) {
    const old = accountStack.at(-2)?.get(address);
    if (account?.nonce === old?.nonce && account?.balance === old?.balance) continue;
    changes.accounts[address] = account ? [numberToHex(account.nonce), numberToHex(account.balance)] : '';
  }
  for (const [address, code] of codeStack.at(-1) ?? [])
    if (codeStack.at(-2)?.get(address) !== code) changes.codes[address] = toHex(code);
  for (const [slot, value] of storageStack.at(-1) ?? [])
    if (storageStack.at(-2)?.get(slot) !== value) changes.slots[slot] = toHex(value);
  return changes;
}

/** Brings the state to where another process left it: nothing is run again. */
export function apply({ accountStack, codeStack, storageStack }: SimpleStateManager, changes: Changes) {
  const codes = codeStack.at(-1);
  for (const [address, code] of Object.entries(changes.codes)) codes?.set(address as Hex, hexToBytes(code));
  for (const [slot, value] of Object.entries(changes.slots))
    storageStack.at(-1)?.set(slot, hexToBytes(value));
  for (const [address, account] of Object.entries(changes.accounts)) {
    const code = codes?.get(address as Hex);
    const codeHash = code && hexToBytes(keccak256(code));
    const [nonce, balance] = account || [];
    const kept =
      nonce && balance ? new Account(BigInt(nonce), BigInt(balance), undefined, codeHash) : undefined;
    accountStack.at(-1)?.set(address as Hex, kept);
  }
}
