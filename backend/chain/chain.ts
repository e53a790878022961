import {
  createPublicClient,
  createWalletClient,
  custom,
  defineChain,
  fallback,
  type Hex,
  http,
  isAddress,
  isHex,
} from 'viem';
import { privateKeyToAccount } from 'viem/accounts';
import { contractOf } from '../../contracts/roles.ts';
import { type PublicSettings, type ServerSettings, variableOf } from '../../settings.ts';
import type { Chain, Vault } from '../define.ts';
import { Plain } from '../plain.ts';
import type { LocalChain } from './local/local-chain.ts';

/** Finds at the start what would otherwise fail when somebody pays. */
export function checkChain(settings: PublicSettings, { vaultKey }: Pick<ServerSettings, 'vaultKey'>) {
  if (vaultKey && !(isHex(vaultKey) && vaultKey.length === 66))
    throw new Plain('VAULT_KEY has to be a private key: 0x and 64 digits.');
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
  { chainId, chainRpc, prizeVault }: PublicSettings,
  { vaultKey }: Pick<ServerSettings, 'vaultKey'>,
  local?: LocalChain,
): Pick<Chain, 'client' | 'givePurse' | 'vault'> {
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
  if (local) return { client, givePurse: local.givePurse, vault: local.vault };
  if (!vaultKey) return { client };

  const account = privateKeyToAccount(vaultKey as Hex);
  const wallet = createWalletClient({ account, chain, transport });
  const vault: Vault = {
    owner: account.address,
    async send(data, value = 0n) {
      // What is still waiting is replaced and never done twice.
      const nonce = await client.getTransactionCount({ address: account.address, blockTag: 'latest' });
      const hash = await wallet.sendTransaction({ to: prizeVault as Hex, data, value, nonce });
      const { status } = await client.waitForTransactionReceipt({ hash });
      if (status !== 'success') throw new Error(`The prize vault refused ${hash}`);
      return hash;
    },
  };
  return { client, vault };
}
