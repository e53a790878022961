import { encodeFunctionData, type Hex, parseEventLogs, type TransactionReceipt } from 'viem';
import { KorlAbi } from '../../../contracts/abi.ts';
import type { Role } from '../../../contracts/roles.ts';
import { BURN } from '../../../records/wallet/payments.ts';
import type { ServerContext } from '../../define.ts';

/** Hex digits of a code. */
export const CODE = 32;

/** They burn a share of what goes through them, which has bought something already. */
const shops: Role[] = ['cityPay', 'oldCityPay', 'nftMarket', 'creationMarket', 'tournaments'];

interface Burn {
  transactionHash: Hex;
  logIndex: number;
  args: { value: bigint };
}

/** Whose burn it is, by the code that its player's page put behind the call; nothing for what a payment burned. */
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
  // One that wallets wrote down and didn't carry out would shift the others.
  return codes.length === equal.length || new Set(codes).size === 1 ? codes[place] : undefined;
}

/** Whether a purse has bought something there, or is such a shop's own. */
function hasPaid(purse: Hex, paying: TransactionReceipt['logs']) {
  return paying.some(({ address, topics }) =>
    [address, ...topics].some((word) => BigInt(word) === BigInt(purse)),
  );
}

/** Each code ends a call to the token, which some wallets make from within a contract of their own. */
function codesIn(input: Hex, korl: bigint) {
  const args = [BURN, korl] as const;
  const transfer = encodeFunctionData({ abi: KorlAbi, functionName: 'transfer', args }).slice(2);
  const [, ...after] = input.toLowerCase().split(transfer);
  return after.map((text) => text.slice(0, CODE));
}
