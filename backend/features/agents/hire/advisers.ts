import { encodeFunctionData, type Hex, hexToBigInt, stringToHex } from 'viem';
import { HireEscrowAbi } from '../../../../contracts/abi.ts';
import { type Adviser, advisers } from '../../../content/agents/for-hire.ts';
import { everyStart, need, type ServerContext } from '../../../define.ts';
import { sendToEscrow } from './escrow.ts';
import { findings } from './findings.ts';

export const advisersForHire = everyStart(async (call) => {
  await call.all`delete from advisers`;
  const rows = advisers.map(({ finds, ...adviser }, sort) => {
    const looks_inside = finds.some((finding) => findings[finding].isPrivate);
    return { ...adviser, looks_inside, sort };
  });
  await call.insert('advisers', rows);
});

export function adviserBy(slug: string) {
  const adviser = advisers.find((each) => each.slug === slug);
  need(adviser, 'no_adviser');
  return adviser;
}

/** An adviser's number in the escrow contract. Made of the slug's letters, so that the list may change. */
export function numberOf({ slug }: Pick<Adviser, 'slug'>) {
  return hexToBigInt(stringToHex(slug));
}

/** Registers an adviser with the escrow contract, which refuses payments for unknown ones. */
export async function registerAdviser({ chain, settings }: ServerContext, adviser: Adviser) {
  const contract = { address: settings.hireEscrow as Hex, abi: HireEscrowAbi } as const;
  const [number, treasury] = [numberOf(adviser), settings.treasury as Hex];
  const [wallet] = await chain.client.readContract({
    ...contract,
    functionName: 'agents',
    args: [number],
  });
  if (wallet.toLowerCase() === treasury.toLowerCase()) return;
  const args = [number, treasury, true, true] as const;
  await sendToEscrow(chain, encodeFunctionData({ abi: HireEscrowAbi, functionName: 'setAgent', args }));
}
