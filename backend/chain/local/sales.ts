import { createPublicClient, custom, encodeFunctionData, type Hex, parseEther } from 'viem';
import { DeedsAbi, PalaceAbi } from '../../../contracts/abi.ts';
import type { Contracts } from '../../../contracts/roles.ts';
import { deedKinds } from '../../content/shops/deeds.ts';
import type { Node } from './node.ts';

const KORL_FOR_AVAX = 60_000n;
const PALACE = { avax: parseEther('5'), korl: parseEther('300000') };

/** Returns the calls that open missing sales: all in a new city, later those that a new version adds. */
export async function missingSales(node: Node, { deeds, palaces }: Contracts) {
  const client = createPublicClient({ transport: custom(node) });
  const calls: { to: Hex; data: Hex }[] = [];
  for (const { id, lots, price } of deedKinds) {
    const read = { address: deeds, abi: DeedsAbi, functionName: 'kinds', args: [id] } as const;
    const [, supply] = await client.readContract(read);
    if (supply) continue;
    const korl = parseEther(String(price));
    const args = [id, BigInt(lots.length), korl, korl / KORL_FOR_AVAX] as const;
    calls.push({ to: deeds, data: encodeFunctionData({ abi: DeedsAbi, functionName: 'setKind', args }) });
  }
  if (!(await client.readContract({ address: palaces, abi: PalaceAbi, functionName: 'avaxPrice' }))) {
    const args = [PALACE.avax, PALACE.korl] as const;
    calls.push({ to: palaces, data: encodeFunctionData({ abi: PalaceAbi, functionName: 'openSale', args }) });
  }
  return calls;
}
