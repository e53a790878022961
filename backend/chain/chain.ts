import {
  createPublicClient,
  createWalletClient,
  custom,
  defineChain,
  fallback,
  type Hex,
  http,
  type Transport,
} from 'viem';
import { privateKeyToAccount } from 'viem/accounts';
import type { PublicSettings } from '../../settings.ts';
import type { Chain, OwnedContract } from '../define.ts';
import { awaitService } from '../outages.ts';
import type { Keys } from './checks.ts';
import type { LocalChain } from './local/local-chain.ts';

/** Closes contracts that the server can't run on a public chain. */
export function closedWithoutKeys({ chainRpc }: PublicSettings, { exchangeKey, hireKey }: Keys) {
  if (!chainRpc) return {};
  return {
    // Its fixed price only works with play money.
    korlSwap: '',
    ...(!exchangeKey && { agentExchange: '', agentWallets: '' }),
    ...(!hireKey && { hireEscrow: '' }),
  };
}

/** Other errors are a node's refusals, not outages. */
function isOutage(error: unknown) {
  return ['HttpRequestError', 'TimeoutError'].includes((error as Error).name);
}

/** Logs when no endpoint responds, and when one does again. */
function reportOutages(transport: Transport): Transport {
  return (options) => {
    const opened = transport(options);
    const request: typeof opened.request = (call) =>
      awaitService('The chain', opened.request(call), isOutage) as never;
    return { ...opened, request };
  };
}

/** Connects to the chain in the settings, or to the city's own. */
export function connectChain(
  { chainId, chainRpc, prizeVault, tournaments, hireEscrow }: PublicSettings,
  { vaultKey, tournamentsKey, exchangeKey, hireKey }: Keys,
  local?: LocalChain,
): Pick<Chain, 'client' | 'givePlayMoney' | 'vault' | 'pots' | 'gallery' | 'exchange' | 'hires'> {
  const endpoints = chainRpc.split(',').map((address) => http(address.trim()));
  const transport = local ? custom(local.node, { retryCount: 0 }) : reportOutages(fallback(endpoints));
  const nativeCurrency = { name: 'AVAX', symbol: 'AVAX', decimals: 18 };
  const chain = defineChain({
    id: chainId,
    name: 'Avalanche',
    nativeCurrency,
    rpcUrls: { default: { http: [] } },
  });
  const client = createPublicClient({ chain, transport, cacheTime: 0 });
  if (local) {
    const { givePlayMoney, vault, pots, gallery, exchange, hires } = local;
    return { client, givePlayMoney, vault, pots, gallery, exchange, hires };
  }

  function owned(contract: string, key: string): OwnedContract {
    const account = privateKeyToAccount(key as Hex);
    const wallet = createWalletClient({ account, chain, transport });
    return {
      owner: account.address,
      async send(data, value = 0n) {
        // Replaces a pending transaction, so that it isn't sent twice.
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
