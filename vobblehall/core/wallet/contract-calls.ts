/** Encodes calls to the city's contracts, and decodes their answers. */
import { type Abi, decodeFunctionResult, encodeFunctionData, type Hex } from 'viem';
import {
  AgentWalletAbi,
  AgentWalletsAbi,
  CityLockAbi,
  CityPayAbi,
  CreationsAbi,
  DeedsAbi,
  ExchangeAbi,
  HireEscrowAbi,
  KorlAbi,
  NftMarketAbi,
  PalaceAbi,
  PrizeVaultAbi,
  TournamentsAbi,
} from '../../../contracts/abi.ts';

export const CONTRACTS = {
  agentWallet: AgentWalletAbi,
  agentWallets: AgentWalletsAbi,
  cityLock: CityLockAbi,
  cityPay: CityPayAbi,
  creations: CreationsAbi,
  deeds: DeedsAbi,
  exchange: ExchangeAbi,
  hireEscrow: HireEscrowAbi,
  korl: KorlAbi,
  nftMarket: NftMarketAbi,
  palace: PalaceAbi,
  prizeVault: PrizeVaultAbi,
  tournaments: TournamentsAbi,
};

type Contract = keyof typeof CONTRACTS;

/** In lower case, addresses need no valid checksum. */
export function encode(contract: Contract, functionName: string, values: readonly unknown[]) {
  const args = values.map((arg) => (typeof arg === 'string' ? arg.toLowerCase() : arg));
  return encodeFunctionData({ abi: CONTRACTS[contract] as Abi, functionName, args });
}

export function decode(contract: Contract, functionName: string, data: string) {
  return decodeFunctionResult({ abi: CONTRACTS[contract] as Abi, functionName, data: data as Hex });
}
