/** An error with a code, as defined for wallets by EIP-1193. */
export function failure(code: number, message: string) {
  return Object.assign(new Error(message), { code });
}

/** The first account in a wallet's answer. Undefined if it isn't an address. */
export function firstAccount(answer: unknown) {
  const [address] = [answer].flat();
  return typeof address === 'string' && /^0x[\da-f]{40}$/i.test(address) ? address : undefined;
}

export function short(address: string) {
  return `${address.slice(0, 6)}…${address.slice(-4)}`;
}
