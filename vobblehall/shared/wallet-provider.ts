export interface WalletRequest {
  method: string;
  params?: unknown[];
  /** What a transaction pays for. Only the wallet for play money gets and shows it. */
  label?: string | undefined;
}

/** What a wallet offers to the page, as EIP-1193 has it. Refusals carry a `code`, 4001 for the player's own. */
export interface WalletProvider {
  request(asked: WalletRequest): Promise<unknown>;
  on(event: string, listener: (value: unknown) => void): WalletProvider;
  removeListener(event: string, listener: (value: unknown) => void): WalletProvider;
  isMetaMask?: boolean;
  isKorlanTessel?: boolean;
  selectedAddress?: string | null | undefined;
}
