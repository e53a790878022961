import type { Abi } from 'viem';
import * as abi from './abi.ts';

interface Contract {
  /** The name in Solidity. */
  code: string;
  /** The display name. */
  title: string;
  abi: Abi;
  /** The constructor's arguments: addresses of roles that are deployed earlier, or of the treasury. */
  needs?: string[];
}

/**
 * The city's contracts by their settings, in deployment order. On a public chain, deploy them with any tool:
 * - The code is in `bytecode.json`, by the names in `code`. Constructors take the addresses in `needs`, in this order.
 * - The token and Multicall3 exist before the city. A new city needs no old contracts.
 * - A contract belongs to the account that deploys it. Deploy the prize vault, the tournaments, the hire escrow, and
 *   the exchange with its agent wallets from separate accounts. Their keys are VAULT_KEY, TOURNAMENTS_KEY, HIRE_KEY and
 *   EXCHANGE_KEY, and each needs some AVAX for fees.
 * - The deployer of deeds and palaces opens their sale with the calls in `backend/chain/local/sales.ts`.
 */
export const roles = {
  korlToken: { code: 'Korl', title: '$KORL token', abi: abi.KorlAbi },
  cityPay: {
    code: 'CityPay',
    title: 'City pay contract',
    abi: abi.CityPayAbi,
    needs: ['korlToken', 'treasury'],
  },
  oldCityPay: {
    code: 'CityPay',
    title: 'Old pay contract',
    abi: abi.CityPayAbi,
    needs: ['korlToken', 'treasury'],
  },
  cityLock: { code: 'CityLock', title: 'City lock', abi: abi.CityLockAbi, needs: ['korlToken'] },
  oldCityLock: { code: 'CityLock', title: 'Old city lock', abi: abi.CityLockAbi, needs: ['korlToken'] },
  deeds: { code: 'Deeds', title: 'City deeds', abi: abi.DeedsAbi, needs: ['treasury'] },
  creations: { code: 'Creations', title: 'City creations', abi: abi.CreationsAbi },
  nftMarket: {
    code: 'NftMarket',
    title: 'NFT market',
    abi: abi.NftMarketAbi,
    needs: ['korlToken', 'treasury'],
  },
  creationMarket: {
    code: 'NftMarket',
    title: 'Market of creations',
    abi: abi.NftMarketAbi,
    needs: ['korlToken', 'treasury'],
  },
  prizeVault: { code: 'PrizeVault', title: 'Prize vault', abi: abi.PrizeVaultAbi },
  tournaments: {
    code: 'Tournaments',
    title: 'Tournaments',
    abi: abi.TournamentsAbi,
    needs: ['korlToken', 'treasury'],
  },
  hireEscrow: {
    code: 'HireEscrow',
    title: 'Agent hires',
    abi: abi.HireEscrowAbi,
    needs: ['korlToken', 'treasury'],
  },
  agentExchange: {
    code: 'Exchange',
    title: 'Zezo Exchange',
    abi: abi.ExchangeAbi,
    needs: ['korlToken', 'treasury'],
  },
  agentWallets: {
    code: 'AgentWallets',
    title: 'Agent wallets',
    abi: abi.AgentWalletsAbi,
    needs: ['agentExchange'],
  },
  palaces: { code: 'Palace', title: 'City palaces', abi: abi.PalaceAbi, needs: ['korlToken', 'treasury'] },
  korlSwap: {
    code: 'KorlSwap',
    title: '$KORL exchange',
    abi: abi.KorlSwapAbi,
    needs: ['korlToken', 'treasury'],
  },
  multicall: { code: 'Multicall3', title: 'Many questions at once', abi: abi.Multicall3Abi },
} satisfies Record<string, Contract>;

export type Role = keyof typeof roles;
/** The address of each contract, and of the account that receives the city's income. */
export type Contracts = Record<Role | 'treasury', `0x${string}`>;

const known = new Map<string, Contract>(Object.entries(roles));

export function contractOf(role: string) {
  return known.get(role);
}
