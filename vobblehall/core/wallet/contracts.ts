import type {
  AbiStateMutability,
  ContractFunctionArgs,
  ContractFunctionName,
  ContractFunctionReturnType,
} from 'viem';
import { part } from '../parts.ts';
import type { CONTRACTS } from './contract-calls.ts';
import { v3Call } from './reads.ts';

type Contracts = typeof CONTRACTS;
type Contract = keyof Contracts;
type Kind = AbiStateMutability;
type Name<Of extends Contract, Does extends Kind = Kind> = ContractFunctionName<Contracts[Of], Does>;
type Plain<Args> = { [Place in keyof Args]: Args[Place] extends string ? string : Args[Place] };
type Args<Of extends Contract, Does extends Name<Of>> = Plain<
  ContractFunctionArgs<Contracts[Of], Kind, Does>
>;

/** Contains the ABIs of all contracts, so it only loads with the first payment. */
const calls = part(() => import('./contract-calls.ts'));

function load() {
  return calls.load().catch(() => {
    throw new Error('not_arrived');
  });
}

/** Encodes a contract call, for a wallet to send. */
export async function callOf<Of extends Contract, Does extends Name<Of>>(
  contract: Of,
  name: Does,
  ...args: Args<Of, Does> & readonly unknown[]
): Promise<string> {
  const { encode } = await load();
  return encode(contract, name, args);
}

export async function readOf<Of extends Contract, Asked extends Name<Of, 'view'>>(
  address: string,
  contract: Of,
  name: Asked,
  ...args: Args<Of, Asked> & readonly unknown[]
): Promise<ContractFunctionReturnType<Contracts[Of], 'view', Asked>> {
  const { encode, decode } = await load();
  const answer = await v3Call(address, encode(contract, name, args));
  return decode(contract, name, answer) as ContractFunctionReturnType<Contracts[Of], 'view', Asked>;
}
