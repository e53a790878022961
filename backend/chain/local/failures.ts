import { decodeErrorResult, type Hex, parseAbi } from 'viem';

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

/** Translates the EVM's errors into messages that wallets and pages know. */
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
