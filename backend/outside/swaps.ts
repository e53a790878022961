import { encodeFunctionData, type Hex, isAddress, zeroAddress } from 'viem';
import { KorlSwapAbi } from '../../contracts/abi.ts';
import type { PublicSettings } from '../../settings.ts';
import { ETHEREUM, LOCAL_CHAIN } from '../chain/local/local-chain.ts';
import { coinPrices } from '../city/coin-prices.ts';
import { type HttpResponse, json, type Routes } from '../http/http.ts';
import type { Store } from '../store.ts';
import type { exchangeKeeper } from './exchange-keeper.ts';
import { avaxFor, ETH_IN_AVAX, type openRelay } from './relay.ts';
import { GIFT } from './token-sales.ts';

const SUPPLY = 1e9;
const GAS = 300_000;

/** LI.FI's status by the outcome of an order with Relay. */
const endings = new Map([
  ['done', { status: 'DONE', substatus: 'COMPLETED' }],
  ['in AVAX', { status: 'DONE', substatus: 'PARTIAL' }],
  ['paid back', { status: 'FAILED', substatus: 'REFUNDED' }],
]);

function refusal(message: string, status = 404): HttpResponse {
  return json({ message }, { status });
}

/** Stands in for LI.FI, and swaps AVAX and ETH into $KORL. Relay handles the part between two chains. */
export function swapRoutes(
  store: Store,
  settings: PublicSettings,
  { korlFor }: ReturnType<typeof exchangeKeeper>,
  { order, orderOf }: ReturnType<typeof openRelay>,
): Routes {
  const { korlSwap, korlToken } = settings as Record<'korlSwap' | 'korlToken', Hex>;

  async function dollars() {
    const { korl, avax } = await store.reading((call) => coinPrices(call, settings));
    return { korl, avax, eth: avax * Number(ETH_IN_AVAX) };
  }

  function chainOf(id: number, name: string, coin: string, priceUSD: number, rpc: string) {
    return {
      id,
      name,
      coin,
      logoURI: null,
      nativeToken: { symbol: coin, logoURI: null, priceUSD: String(priceUSD) },
      metamask: {
        chainName: id === LOCAL_CHAIN ? 'KORL Zezo test chain' : name,
        nativeCurrency: { name: coin, symbol: coin, decimals: 18 },
        rpcUrls: [rpc],
        blockExplorerUrls: id === LOCAL_CHAIN ? [settings.chainExplorer] : [],
      },
    };
  }

  return {
    async 'GET /outside/lifi/chains'() {
      const { avax, eth } = await dollars();
      return json({
        chains: [
          chainOf(LOCAL_CHAIN, 'Avalanche', 'AVAX', avax, settings.chainRpc),
          chainOf(ETHEREUM, 'Ethereum', 'ETH', eth, '/outside/ethereum'),
        ],
      });
    },

    async 'GET /outside/lifi/tokens'() {
      const { korl } = await dollars();
      const token = { address: korlToken, symbol: 'KORL', name: 'KORL', decimals: 18, logoURI: null };
      const worth = { priceUSD: String(korl), marketCapUSD: String(korl * SUPPLY), volumeUSD24H: '0' };
      return json({ tokens: { [LOCAL_CHAIN]: [{ ...token, ...worth }], [ETHEREUM]: [] } });
    },

    async 'GET /outside/lifi/token'({ address: { searchParams } }) {
      const { korl, avax, eth } = await dollars();
      const isKorl = searchParams.get('token')?.toLowerCase() === korlToken.toLowerCase();
      const coin = Number(searchParams.get('chain')) === ETHEREUM ? eth : avax;
      return json({ priceUSD: String(isKorl ? korl : coin) });
    },

    async 'GET /outside/lifi/quote'({ from: visitor, address: { searchParams } }) {
      const query = Object.fromEntries(searchParams);
      const { fromAddress = '', toAddress = '', fromAmount = '', slippage = '0.01' } = query;
      const from = Number(query.fromChain);
      const isForKorl =
        Number(query.toChain) === LOCAL_CHAIN && query.toToken?.toLowerCase() === korlToken.toLowerCase();
      if (query.fromToken !== zeroAddress || !isForKorl || ![LOCAL_CHAIN, ETHEREUM].includes(from))
        return refusal('No available quotes for the requested transfer');
      if (!isAddress(fromAddress) || !isAddress(toAddress) || !/^[1-9]\d{0,29}$/.test(fromAmount))
        return refusal('An address or the amount is wrong.', 400);
      if (!(Math.abs(Number(slippage)) <= 1)) return refusal('The slippage is a share, such as 0.01.', 400);
      if (toAddress.toLowerCase() !== fromAddress.toLowerCase()) return refusal(GIFT, 400);
      const paid = BigInt(fromAmount);
      const value = from === ETHEREUM ? avaxFor(paid) : paid;
      const toAmount = await korlFor(value);
      const least = (toAmount * BigInt(Math.round(10_000 * (1 - Number(slippage))))) / 10_000n;
      const data = encodeFunctionData({ abi: KorlSwapAbi, functionName: 'buy', args: [toAddress, least] });
      const trade = { to: korlSwap, data, value: String(value) };
      const transactionRequest =
        from === ETHEREUM
          ? await order(visitor, fromAddress, paid, { ...trade, fallbackReceiver: toAddress })
          : { ...trade, value: hex(paid), chainId: from };
      return json({
        action: { fromAmount, fromChainId: from, toChainId: LOCAL_CHAIN },
        estimate: {
          fromAmount,
          toAmount: String(toAmount),
          toAmountMin: String(least),
          approvalAddress: korlSwap,
          executionDuration: from === ETHEREUM ? 30 : 2,
        },
        transactionRequest: { ...transactionRequest, gasLimit: hex(GAS) },
      });
    },

    async 'GET /outside/lifi/status'({ address: { searchParams } }) {
      const order = await orderOf(searchParams.get('txHash') ?? '');
      if (!order) return refusal('Not an EVM Transaction');
      const wait = { status: 'PENDING', substatusMessage: 'waiting for the other chain' };
      return json(endings.get(order.outcome ?? '') ?? wait);
    },
  };
}

function hex(value: bigint | number) {
  return `0x${value.toString(16)}`;
}
