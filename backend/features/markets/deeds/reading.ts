/** Reads the holders and prices of deeds and palaces from the chain, which decides who owns them. */
import type { Hex } from 'viem';
import { DeedsAbi, PalaceAbi } from '../../../../contracts/abi.ts';
import { deedLots } from '../../../city/wallet/deeds.ts';
import { deedKinds } from '../../../content/shops/deeds.ts';
import { tryOrLog } from '../../../database/batches.ts';
import { everyWithContext, type ServerContext } from '../../../define.ts';
import { outcomeOf, priceOf, readToken, revertedToNull, type TokenState } from '../tokens.ts';

async function askAboutPalace(
  { chain: { client }, settings }: ServerContext,
  token: number,
): Promise<TokenState> {
  const contract = { address: settings.palaces as Hex, abi: PalaceAbi, args: [BigInt(token)] } as const;
  const block = await client.getBlockNumber();
  const holder = await client
    .readContract({ ...contract, functionName: 'ownerOf' })
    .then((address) => address.toLowerCase(), revertedToNull);
  const listing = await client.readContract({ ...contract, functionName: 'listings' });
  return { contract: 'palaces', token, block, holder, price: priceOf(holder, listing) };
}

/** Reads a deed and one bidder's offer. Bids can name tokens that don't exist. Returns a function that saves them. */
export async function readDeed(context: ServerContext, token: number, bidder?: string) {
  if (!deedLots.some((lot) => lot.token === token)) return async () => 'unknown deed';
  return outcomeOf(await readToken(context, 'deeds', token, bidder));
}

export async function readPalace(context: ServerContext, token: number) {
  return outcomeOf(await askAboutPalace(context, token));
}

/** Skips all kinds of which none was sold. */
async function soldDeeds({ chain: { client }, settings }: ServerContext) {
  const contract = { address: settings.deeds as Hex, abi: DeedsAbi } as const;
  const sold = new Map<number, bigint>();
  for (const { id } of deedKinds)
    sold.set(id, (await client.readContract({ ...contract, functionName: 'kinds', args: [id] }))[2]);
  return deedLots.filter(({ kind }) => sold.get(kind.id));
}

async function soldPalaces({ chain: { client }, settings, atomic }: ServerContext) {
  const contract = { address: settings.palaces as Hex, abi: PalaceAbi } as const;
  const avax = await client.readContract({ ...contract, functionName: 'avaxPrice' });
  const korl = await client.readContract({ ...contract, functionName: 'korlPrice' });
  await atomic(async (call) => {
    await call.all`delete from palace_prices`;
    await call.insert('palace_prices', [{ avax: String(avax), korl: String(korl) }]);
  });
  return Number(await client.readContract({ ...contract, functionName: 'minted' }));
}

/** Reads everything again hourly, for older sales, price changes without events, and land that a deed waits for. */
export const tokenReading = everyWithContext(3600, async (context) => {
  const { atomic, settings } = context;
  if (settings.deeds)
    for (const { token } of await soldDeeds(context))
      await tryOrLog(`read deed ${token}`, atomic(await readDeed(context, token)));
  if (!settings.palaces) return;
  const minted = await soldPalaces(context);
  for (let token = 1; token <= minted; token++)
    await tryOrLog(`read palace ${token}`, atomic(await readPalace(context, token)));
});
