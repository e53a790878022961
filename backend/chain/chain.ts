import { createPublicClient, custom, defineChain, fallback, http, isAddress } from 'viem';
import { contractOf } from '../../contracts/roles.ts';
import { type PublicSettings, variableOf } from '../../settings.ts';
import type { Chain } from '../define.ts';
import { Plain } from '../plain.ts';
import type { LocalChain } from './local/local-chain.ts';

/** Finds at the start what would otherwise fail when somebody pays. */
export function checkChain(settings: PublicSettings) {
  const endpoints = settings.chainRpc.split(',').map((address) => address.trim());
  if (
    settings.chainRpc &&
    !endpoints.every((address) => /^https?:\/\//.test(address) && URL.canParse(address))
  )
    throw new Plain('CHAIN_RPC has to look like https://chain.example, or several such with commas between.');
  for (const [name, value] of Object.entries(settings)) {
    const isPlace = contractOf(name) || name === 'treasury';
    if (isPlace && value && !isAddress(String(value)))
      throw new Plain(`${variableOf(name)} has to be an address on the chain: 0x and 40 digits.`);
  }
  const { chainRpc, cityPay, geckoTerminal, korlPool } = settings;
  if (chainRpc && cityPay && !(geckoTerminal && korlPool))
    throw new Plain('Set GECKO_TERMINAL and KORL_POOL too: what costs real money needs real prices.');
}

/** The chain that the settings name, or the city's own. */
export function chainOf(
  { chainId, chainRpc }: PublicSettings,
  local?: LocalChain,
): Pick<Chain, 'client' | 'givePurse'> {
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
