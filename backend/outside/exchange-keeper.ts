import { encodeFunctionData, type Hex, parseEther, parseTransaction } from 'viem';
import { KorlAbi, KorlSwapAbi } from '../../contracts/abi.ts';
import type { PublicSettings } from '../../settings.ts';
import { GAS_PRICE } from '../chain/local/gas.ts';
import type { LocalChain } from '../chain/local/local-chain.ts';
import { coinPrices } from '../city/coin-prices.ts';
import { withoutVisitor } from '../database/request-context.ts';
import type { Chain } from '../define.ts';
import type { Store } from '../store.ts';

const MAX_GAS = 1_000_000n;
/** Amounts to refill the exchange with, when less than a tenth of them is left. */
const KORL = parseEther('50000000');
const AVAX = parseEther('2000');
/**
 * Thousandths by which the price may differ from the market's. Less than the fee, so that trading on it doesn't pay.
 */
const MAX_PRICE_DIFFERENCE = 1n;

interface RpcRequest {
  method: string;
  params?: unknown;
}

/** Stands in for the traders of a public exchange: keeps its price up to date, and both coins in stock. */
export function exchangeKeeper(
  store: Store,
  settings: PublicSettings,
  { client }: Pick<Chain, 'client'>,
  { node, city, send }: LocalChain,
) {
  const { korlSwap, korlToken } = settings as Record<'korlSwap' | 'korlToken', Hex>;
  const exchange = { address: korlSwap, abi: KorlSwapAbi } as const;
  let lastMinute = 0;
  let updating: Promise<void> | undefined;

  function act(to: Hex, data: Hex, value = 0n) {
    return send({ to, data, value }, { gift: { to: city, wei: value + MAX_GAS * GAS_PRICE } });
  }

  async function update() {
    const { korl, avax } = await store.reading((call) => coinPrices(call, settings));
    const price = parseEther((avax / korl).toFixed(9));
    const current = await client.readContract({ ...exchange, functionName: 'korlPerAvax' });
    const distance = current > price ? current - price : price - current;
    if (distance * 1000n > price * MAX_PRICE_DIFFERENCE)
      await act(korlSwap, encodeFunctionData({ abi: KorlSwapAbi, functionName: 'setPrice', args: [price] }));
    const left = await client.readContract({
      address: korlToken,
      abi: KorlAbi,
      functionName: 'balanceOf',
      args: [korlSwap],
    });
    if (left < KORL / 10n)
      await act(
        korlToken,
        encodeFunctionData({ abi: KorlAbi, functionName: 'transfer', args: [korlSwap, KORL] }),
      );
    if ((await client.getBalance({ address: korlSwap })) < AVAX / 10n) await act(korlSwap, '0x', AVAX);
  }

  /** Updates the exchange at most once a minute, as prices don't change more often. */
  async function keepUpdated() {
    const minute = Math.floor(Date.now() / 60_000);
    if (minute === lastMinute) return;
    updating ??= withoutVisitor(update)
      .then(() => {
        lastMinute = minute;
      })
      .finally(() => {
        updating = undefined;
      });
    await updating;
  }

  return {
    /** Converts AVAX to $KORL at the current price. */
    async korlFor(avax: bigint) {
      await keepUpdated();
      return client.readContract({ ...exchange, functionName: 'quoteBuy', args: [avax] });
    },
    async request(request: RpcRequest) {
      if (contractOf(request)?.toLowerCase() === korlSwap.toLowerCase()) await keepUpdated();
      return node.request(request);
    },
  };
}

/** The contract that a JSON-RPC call is for. */
function contractOf({ method, params }: RpcRequest): string | null | undefined {
  const [first] = Array.isArray(params) ? params : [];
  if (method !== 'eth_sendRawTransaction') return typeof first?.to === 'string' ? first.to : undefined;
  try {
    return parseTransaction(first).to;
  } catch {
    // The chain will return the error.
    return undefined;
  }
}
