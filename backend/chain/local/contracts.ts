import { encodeDeployData, type Hex } from 'viem';
import { generatePrivateKey, privateKeyToAccount } from 'viem/accounts';
import bytecode from '../../../contracts/bytecode.json' with { type: 'json' };
import { type Contracts, roles } from '../../../contracts/roles.ts';
import type { Call } from '../../define.ts';
import { blocksIn } from './blocks.ts';
import { GAS_PRICE } from './gas.ts';
import { type Machine, openMachine } from './machine.ts';

export interface DeployedChain {
  /** The private key of the city's own account, which holds the first $KORL. It never leaves the server. */
  operator: Hex;
  contracts: Contracts;
}

const DEPLOY_GAS = 5_000_000n;
/** Wei. Enough for the gas of any transaction of the city's own account. */
export const GIFT = DEPLOY_GAS * GAS_PRICE;

export function signed(
  key: Hex,
  chainId: number,
  nonce: bigint,
  transaction: { to?: Hex; data: Hex; value?: bigint },
) {
  const common = { type: 'legacy', gas: DEPLOY_GAS, gasPrice: GAS_PRICE } as const;
  return privateKeyToAccount(key).signTransaction({
    ...common,
    chainId,
    nonce: Number(nonce),
    ...transaction,
  });
}

export async function deploy(machine: Machine, id: number, operator: Hex, existing: Partial<Contracts>) {
  const { address } = privateKeyToAccount(operator);
  const contracts: Record<string, Hex> = { treasury: address, ...existing };
  await machine.catchUp();
  for (const [role, contract] of Object.entries(roles)) {
    if (contracts[role]) continue;
    const data = encodeDeployData({
      abi: contract.abi,
      bytecode: bytecode[contract.code as keyof typeof bytecode] as Hex,
      args: 'needs' in contract ? contract.needs.map((other) => contracts[other]) : [],
    } as Parameters<typeof encodeDeployData>[0]);
    const gift = { to: address, wei: GIFT };
    const sign = (nonce: bigint) => signed(operator, id, nonce, { data });
    const { contractAddress, status } = await machine.sendAs(address, sign, { gift });
    if (!contractAddress || status !== '0x1') throw new Error(`${contract.code} could not be deployed`);
    contracts[role] = contractAddress;
  }
  return contracts as Contracts;
}

/** Returns the chain's contracts, after deploying missing ones. New versions of the game may add some. */
export async function found(call: Call, id: number): Promise<DeployedChain> {
  // Only one of several starting servers may deploy.
  await call.all`select pg_advisory_xact_lock(3)`;
  const rows = await call.all<{ role: string; address: Hex }>`select role, address from chain_contracts`;
  const stored = await call.one<{ key: Hex }>`select key from chain_operator`;
  const operator = stored?.key ?? generatePrivateKey();
  const before: Partial<Contracts> = Object.fromEntries(rows.map(({ role, address }) => [role, address]));
  if (Object.keys(roles).every((role) => role in before)) return { operator, contracts: before as Contracts };
  if (!stored) await call.all`insert into chain_operator values (${operator})`;
  const contracts = await deploy(await openMachine(blocksIn(call, id), id), id, operator, before);
  const added = Object.entries(contracts).filter(([role]) => !(role in before));
  await call.insert(
    'chain_contracts',
    added.map(([role, address]) => ({ role, address })),
  );
  return { operator, contracts };
}
