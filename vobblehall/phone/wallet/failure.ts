/** A refusal with its number, as wallets give them (EIP-1193). */
export function failure(code: number, message: string) {
  return Object.assign(new Error(message), { code });
}

/** The first account of a wallet's answer; none if it is no address. */
export function firstAccount(answer: unknown) {
  const [address] = [answer].flat();
  return typeof address === 'string' && /^0x[\da-f]{40}$/i.test(address) ? address : undefined;
}

export function short(address: string) {
  return `${address.slice(0, 6)}…${address.slice(-4)}`;
}
