import { isPlayMoney } from './real.ts';

/** A wallet's interface, as defined by EIP-1193. Errors have a `code`, which is 4001 if the player declines. */
export interface WalletProvider {
  request(asked: { method: string; params?: unknown[] }): Promise<unknown>;
  on(event: string, listener: (value: unknown) => void): WalletProvider;
  removeListener(event: string, listener: (value: unknown) => void): WalletProvider;
  isMetaMask?: boolean;
  isKorlanTessel?: boolean;
  selectedAddress?: string | null | undefined;
}

/** Extra parameters for a confirmed transaction, so that a play-money wallet doesn't ask again. */
export const agreed = () => (isPlayMoney() ? [true] : []);
