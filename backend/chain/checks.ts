import { type Hex, isAddress } from 'viem';
import { privateKeyToAddress } from 'viem/accounts';
import { contractOf } from '../../contracts/roles.ts';
import { type PublicSettings, type ServerSettings, variableOf } from '../../settings.ts';
import { OperatorError } from '../operator-error.ts';

export type Keys = Pick<ServerSettings, 'vaultKey' | 'tournamentsKey' | 'exchangeKey' | 'hireKey'>;

/** Some exchanges identify pools by 64 digits instead of an address. */
const POOLS = ['korlPool', 'peakPool'];
const OTHER_ADDRESSES = ['treasury', 'korlWallet', 'payZap', ...POOLS];

/** Finds wrong settings at the start, instead of when a player first pays. */
export function checkChain(
  settings: PublicSettings,
  { vaultKey, tournamentsKey, exchangeKey, hireKey }: Keys,
) {
  checkKeys({ vaultKey, tournamentsKey, exchangeKey, hireKey });
  if (settings.chainRpc && settings.tournaments && !tournamentsKey)
    throw new OperatorError('Set TOURNAMENTS_KEY too: without it nobody could pay the winners.');
  if (!['mainnet', 'fuji'].includes(settings.chainNetwork))
    throw new OperatorError('CHAIN_NETWORK has to be mainnet or fuji.');
  const endpoints = settings.chainRpc.split(',').map((address) => address.trim());
  if (
    settings.chainRpc &&
    !endpoints.every((address) => /^https?:\/\//.test(address) && URL.canParse(address))
  )
    throw new OperatorError(
      'CHAIN_RPC has to look like https://chain.example, or several such with commas between.',
    );
  for (const [name, value] of Object.entries(settings)) {
    const isPlace = contractOf(name) || OTHER_ADDRESSES.includes(name);
    const isPool = POOLS.includes(name) && /^0x[\da-f]{64}$/i.test(String(value));
    if (isPlace && value && !isPool && !isAddress(String(value)))
      throw new OperatorError(`${variableOf(name)} has to be an address on the chain: 0x and 40 digits.`);
  }
  const { chainRpc, cityPay, geckoTerminal, korlPool } = settings;
  if (chainRpc && cityPay && !(geckoTerminal && korlPool))
    throw new OperatorError('Set GECKO_TERMINAL and KORL_POOL too: what costs real money needs real prices.');
}

function isKey(key: string) {
  try {
    return /^0x[\da-f]{64}$/i.test(key) && Boolean(privateKeyToAddress(key as Hex));
  } catch {
    return false;
  }
}

function checkKeys(keys: Record<string, string>) {
  const owners = new Map<string, string>();
  for (const [setting, key] of Object.entries(keys)) {
    const name = variableOf(setting);
    if (!key) continue;
    if (!isKey(key))
      throw new OperatorError(`${name} has to be the private key of an account: 0x and 64 digits.`);
    const other = owners.get(key.toLowerCase());
    if (other)
      throw new OperatorError(
        `${other} and ${name} have to differ, or one could replace what the other sends.`,
      );
    owners.set(key.toLowerCase(), name);
  }
}
