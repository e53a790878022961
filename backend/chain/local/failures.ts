import { decodeErrorResult, type Hex, parseAbi } from 'viem';

/** What a node answers instead of a result. */
export class RpcError extends Error {
  constructor(
    readonly code: number,
    message: string,
    readonly data?: Hex,
  ) {
    super(message);
  }
}

const reasons = parseAbi(['error Error(string reason)']);

/** The engine's own words for a refused transaction, as wallets and pages expect them. */
export function refused({ message }: Error) {
  if (/enough funds/.test(message)) return new RpcError(-32000, 'insufficient funds for gas * price + value');
  if (/correct nonce/.test(message)) return new RpcError(-32000, 'nonce too low or too high');
  return new RpcError(-32000, message.split(' (')[0] ?? message);
}

export function reverted(engine: string, data: Hex) {
  if (engine !== 'revert') return new RpcError(-32000, engine);
  try {
    const { args } = decodeErrorResult({ abi: reasons, data });
    return new RpcError(3, `execution reverted: ${args[0]}`, data);
  } catch {
    return new RpcError(3, 'execution reverted', data);
  }
}
