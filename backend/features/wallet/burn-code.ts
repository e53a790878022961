import { encodeFunctionData, type Hex, parseEventLogs, type TransactionReceipt } from 'viem';
import { KorlAbi } from '../../../contracts/abi.ts';
import type { Role } from '../../../contracts/roles.ts';
import { BURN } from '../../../records/wallet/payments.ts';
import type { ServerContext } from '../../define.ts';

/** Hex digits of a code. */
export const CODE_LENGTH = 32;

/** Contracts that burn a share of each payment. That share has already bought something. */
const shops: Role[] = ['cityPay', 'oldCityPay', 'nftMarket', 'creationMarket', 'tournaments'];

interface Burn {
  transactionHash: Hex;
  logIndex: number;
  args: { value: bigint };
}

/** The code of a burn, which the player's page has added to the call. Undefined for what a payment has burned. */
export async function codeOf({ chain, settings }: ServerContext, burn: Burn) {
  const { transactionHash: hash, logIndex, args } = burn;
  const [{ input }, { logs }] = await Promise.all([
    chain.client.getTransaction({ hash }),
    chain.client.getTransactionReceipt({ hash }),
  ]);
  const isAt = (role: Role) => (log: { address: Hex }) =>
    log.address.toLowerCase() === settings[role].toLowerCase();
  const paying = logs.filter((log) => shops.some((role) => isAt(role)(log)));
  const equal = parseEventLogs({
    abi: KorlAbi,
    eventName: 'Transfer',
    args: { to: BURN },
    logs: logs.filter(isAt('korlToken')),
  }).filter((other) => other.args.value === args.value && !hasPaid(other.args.from, paying));
  const place = equal.findIndex((other) => other.logIndex === logIndex);
  const codes = codesIn(input, args.value);
  // Codes are matched by their order. That fails if a wallet contains calls that it hasn't carried out.
  return codes.length === equal.length || new Set(codes).size === 1 ? codes[place] : undefined;
}

/** Whether a wallet has paid in one of these contracts, or is one of them. */
function hasPaid(wallet: Hex, paying: TransactionReceipt['logs']) {
  return paying.some(({ address, topics }) =>
    [address, ...topics].some((word) => BigInt(word) === BigInt(wallet)),
  );
}

/** A code follows each call to the token. Some wallets make these calls within a contract of their own. */
function codesIn(input: Hex, korl: bigint) {
  const args = [BURN, korl] as const;
  const transfer = encodeFunctionData({ abi: KorlAbi, functionName: 'transfer', args }).slice(2);
  const [, ...after] = input.toLowerCase().split(transfer);
  return after.map((text) => text.slice(0, CODE_LENGTH));
}
