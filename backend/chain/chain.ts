import { createPublicClient, custom, defineChain, fallback, http } from 'viem';
import type { PublicSettings } from '../../settings.ts';
import type { Chain } from '../define.ts';
import type { LocalChain } from './local/local-chain.ts';

/** The chain that the settings name, or the city's own. */
export function chainOf({ chainId, chainRpc }: PublicSettings, local?: LocalChain): Chain {
  const endpoints = chainRpc.split(',').map((address) => http(address.trim()));
  const transport = local ? custom(local.node, { retryCount: 0 }) : fallback(endpoints);
  const nativeCurrency = { name: 'AVAX', symbol: 'AVAX', decimals: 18 };
  const chain = defineChain({
    id: chainId,
    name: 'Avalanche',
    nativeCurrency,
    rpcUrls: { default: { http: [] } },
  });
  const client = createPublicClient({ chain, transport, cacheTime: 0 });
  return { client, ...(local && { givePurse: local.givePurse }) };
}
