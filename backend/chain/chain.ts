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
import type { Chain, Owned } from '../define.ts';
import { Plain } from '../plain.ts';
import type { LocalChain } from './local/local-chain.ts';

type Keys = Pick<ServerSettings, 'vaultKey' | 'tournamentsKey' | 'exchangeKey' | 'hireKey'>;

/** Finds at the start what would otherwise fail when somebody pays. */
export function checkChain(
  settings: PublicSettings,
  { vaultKey, tournamentsKey, exchangeKey, hireKey }: Keys,
) {
  checkKeys({ vaultKey, tournamentsKey, exchangeKey, hireKey });
  if (settings.chainRpc && settings.tournaments && !tournamentsKey)
    throw new Plain('Set TOURNAMENTS_KEY too: without it nobody could pay the winners.');
  const endpoints = settings.chainRpc.split(',').map((address) => address.trim());
  if (
    settings.chainRpc &&
    !endpoints.every((address) => /^https?:\/\//.test(address) && URL.canParse(address))
  )
    throw new Plain('CHAIN_RPC has to look like https://chain.example, or several such with commas between.');
  for (const [name, value] of Object.entries(settings)) {
    const isPlace = contractOf(name) || ['treasury', 'korlWallet'].includes(name);
    if (isPlace && value && !isAddress(String(value)))
      throw new Plain(`${variableOf(name)} has to be an address on the chain: 0x and 40 digits.`);
  }
  const { chainRpc, cityPay, geckoTerminal, korlPool } = settings;
  if (chainRpc && cityPay && !(geckoTerminal && korlPool))
    throw new Plain('Set GECKO_TERMINAL and KORL_POOL too: what costs real money needs real prices.');
}

function checkKeys(keys: Record<string, string>) {
  const owners = new Map<string, string>();
  for (const [setting, key] of Object.entries(keys)) {
    const name = variableOf(setting);
    if (!key) continue;
    if (!(isHex(key) && key.length === 66))
      throw new Plain(`${name} has to be a private key: 0x and 64 digits.`);
    const other = owners.get(key.toLowerCase());
    if (other)
      throw new Plain(`${other} and ${name} have to differ, or one could replace what the other sends.`);
    owners.set(key.toLowerCase(), name);
  }
}

/** What stays closed on a public chain, as nobody could carry it out there. */
export function closedWithoutKeys({ chainRpc }: PublicSettings, { exchangeKey, hireKey }: Keys) {
  if (!chainRpc) return {};
  return {
    ...(!exchangeKey && { agentExchange: '', agentWallets: '' }),
    ...(!hireKey && { hireEscrow: '' }),
  };
}

/** The chain that the settings name, or the city's own. */
export function chainOf(
  { chainId, chainRpc, prizeVault, tournaments, hireEscrow }: PublicSettings,
  { vaultKey, tournamentsKey, exchangeKey, hireKey }: Keys,
  local?: LocalChain,
): Pick<Chain, 'client' | 'givePurse' | 'vault' | 'pots' | 'gallery' | 'exchange' | 'hires'> {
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
  if (local) {
    const { givePurse, vault, pots, gallery, exchange, hires } = local;
    return { client, givePurse, vault, pots, gallery, exchange, hires };
  }

  function owned(contract: string, key: string): Owned {
    const account = privateKeyToAccount(key as Hex);
    const wallet = createWalletClient({ account, chain, transport });
    return {
      owner: account.address,
      async send(data, value = 0n) {
        // What is still waiting is replaced and never done twice.
        const nonce = await client.getTransactionCount({ address: account.address, blockTag: 'latest' });
        const hash = await wallet.sendTransaction({ to: contract as Hex, data, value, nonce });
        const { status } = await client.waitForTransactionReceipt({ hash });
        if (status !== 'success') throw new Error(`The contract ${contract} refused ${hash}`);
        return hash;
      },
    };
  }
  return {
    client,
    ...(vaultKey && { vault: owned(prizeVault, vaultKey) }),
    ...(tournamentsKey && { pots: owned(tournaments, tournamentsKey) }),
    ...(hireKey && { hires: owned(hireEscrow, hireKey) }),
    ...(exchangeKey && { exchange: (contract: Hex) => owned(contract, exchangeKey) }),
  };
}
