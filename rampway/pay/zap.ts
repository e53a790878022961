/** Buys a token of the launch site with any coin, in one transaction. */
import { encodeFunctionData, type Hex, parseAbi, toFunctionSelector } from 'viem';
import type { PayAsset, Route } from '../../records/wallet/routes.ts';
import { INTEGRATOR } from './market.ts';

const zapAbi = parseAbi([
  'function zapBuyWrapped(address wrapped, uint256 amount, address target, bytes4 selector, address arg, address token, address buyer, uint256 minOut)',
]);
/** For tokens on the bonding curve, and for those that have moved to a pool. */
const selectors = {
  curve: toFunctionSelector('buyWithAvax(address,uint256,uint256)'),
  pool: toFunctionSelector('buy(address,uint256,uint256)'),
};

/** The contract that unwraps the received coins and buys with them. It has the same address on every chain. */
export const ZAP = SETTINGS.payZap as Hex;

interface ZapBuy {
  pay: PayAsset;
  chainId: number;
  /** The wrapped coin of that chain, and the amount to spend. */
  wrapped: Hex;
  value: bigint;
  target: Hex;
  kind: keyof typeof selectors;
  arg: Hex;
  token: Hex;
  me: Hex;
  minOut: bigint;
  zap?: Hex;
  data?: Hex;
}

export async function quote({ pay, chainId, wrapped, value, me, zap = ZAP, ...buy }: ZapBuy) {
  const { target, kind, arg, token, minOut } = buy;
  const args = [wrapped, value, target, selectors[kind], arg, token, me, minOut] as const;
  const answer = await fetch(`${SETTINGS.lifi}/quote/contractCalls`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({
      fromChain: pay.chain.id,
      fromToken: pay.a,
      fromAddress: me,
      toChain: chainId,
      toToken: wrapped,
      toAmount: String(value),
      integrator: INTEGRATOR,
      slippage: 0.01,
      contractCalls: [
        {
          fromAmount: String(value),
          fromTokenAddress: wrapped,
          toContractAddress: zap,
          toContractCallData:
            buy.data ?? encodeFunctionData({ abi: zapAbi, functionName: 'zapBuyWrapped', args }),
          toContractGasLimit: '900000',
          toFallbackAddress: me,
        },
      ],
    }),
  });
  const route: Route & { message?: string } = await answer.json();
  if (!answer.ok || !route.transactionRequest)
    throw new Error(route.message || 'No route for this payment right now.');
  return route;
}
