/** Asks the chain who holds deeds and palaces, and what they ask for them. It decides who owns what. */
import { BaseError, ContractFunctionRevertedError, type Hex, type ReadContractReturnType } from 'viem';
import { DeedsAbi, NftMarketAbi, PalaceAbi } from '../../../../contracts/abi.ts';
import { settleWorks } from '../../../city/creations/standing.ts';
import { settlePalaces } from '../../../city/palace.ts';
import { deedLots, settleDeeds } from '../../../city/wallet/deeds.ts';
import { deedKinds } from '../../../content/shops/deeds.ts';
import { type Call, type Errand, everyRound } from '../../../define.ts';

type Listing = ReadContractReturnType<typeof NftMarketAbi, 'listings'>;

/** What the chain said at once. */
interface Answer {
  contract: 'deeds' | 'palaces';
  token: number;
  block: bigint;
  /** None while nobody has bought it. */
  holder: string | null;
  price: bigint | null;
  offer?: { bidder: string; amount: bigint };
}

function revertedToNull(error: unknown) {
  const isRefused =
    error instanceof BaseError && error.walk((at) => at instanceof ContractFunctionRevertedError);
  if (isRefused) return null;
  throw error;
}

/** Whoever gives a token away leaves their offer behind, which no longer holds. */
function priceOf(holder: string | null, [seller, price]: Listing) {
  return price && seller.toLowerCase() === holder ? price : null;
}

async function askAboutDeed({ chain: { client }, settings }: Errand, token: number, bidder?: string) {
  const deeds = settings.deeds as Hex;
  const nftMarket = settings.nftMarket as Hex;
  const block = await client.getBlockNumber();
  const holder = await client
    .readContract({ address: deeds, abi: DeedsAbi, functionName: 'ownerOf', args: [BigInt(token)] })
    .then((address) => address.toLowerCase(), revertedToNull);
  const answer: Answer = { contract: 'deeds', token, block, holder, price: null };
  if (!nftMarket) return answer;
  const market = { address: nftMarket, abi: NftMarketAbi } as const;
  const thing = [deeds, BigInt(token)] as const;
  answer.price = priceOf(
    holder,
    await client.readContract({ ...market, functionName: 'listings', args: thing }),
  );
  if (bidder) {
    const args = [...thing, bidder as Hex] as const;
    const amount = await client.readContract({ ...market, functionName: 'offers', args });
    answer.offer = { bidder, amount };
  }
  return answer;
}

async function askAboutPalace({ chain: { client }, settings }: Errand, token: number): Promise<Answer> {
  const contract = { address: settings.palaces as Hex, abi: PalaceAbi, args: [BigInt(token)] } as const;
  const block = await client.getBlockNumber();
  const holder = await client
    .readContract({ ...contract, functionName: 'ownerOf' })
    .then((address) => address.toLowerCase(), revertedToNull);
  const listing = await client.readContract({ ...contract, functionName: 'listings' });
  return { contract: 'palaces', token, block, holder, price: priceOf(holder, listing) };
}

/** Notes an answer, unless a newer one was noted before. */
async function note(call: Call, { contract, token, block, holder, price, offer }: Answer) {
  if (holder) {
    await call.all`insert into tokens values (${contract}, ${token}, ${holder}, ${price?.toString()}, ${String(block)})
      on conflict (contract, token) do update
        set holder = excluded.holder, price = excluded.price, block = excluded.block
        where tokens.block <= excluded.block`;
  }
  if (!offer) return;
  const { bidder, amount } = offer;
  await call.all`delete from deed_offers where token = ${token} and bidder = ${bidder}`;
  if (amount) await call.fill('deed_offers', [{ token, bidder, amount: String(amount) }]);
}

/** Gives buildings to those who hold their tokens now, and takes works away from those who no longer do. */
export async function settle(call: Call) {
  await settleDeeds(call);
  await settlePalaces(call);
  await settleWorks(call);
}

/**
 * Reads again what an event was about, with the offer of one bidder, and answers what the city makes of it. Anybody can
 * bid for tokens that don't exist.
 */
export async function readDeed(errand: Errand, token: number, bidder?: string) {
  if (!deedLots.some((lot) => lot.token === token)) return async () => 'no deed';
  return outcomeOf(await askAboutDeed(errand, token, bidder?.toLowerCase()));
}

export async function readPalace(errand: Errand, token: number) {
  return outcomeOf(await askAboutPalace(errand, token));
}

function outcomeOf(answer: Answer) {
  return async (call: Call) => {
    await note(call, answer);
    await settle(call);
    return 'read';
  };
}

/** Those of a kind of which none was sold needn't be asked about one by one. */
async function soldDeeds({ chain: { client }, settings }: Errand) {
  const contract = { address: settings.deeds as Hex, abi: DeedsAbi } as const;
  const sold = new Map<number, bigint>();
  for (const { id } of deedKinds)
    sold.set(id, (await client.readContract({ ...contract, functionName: 'kinds', args: [id] }))[2]);
  return deedLots.filter(({ kind }) => sold.get(kind.id));
}

async function soldPalaces({ chain: { client }, settings, atomic }: Errand) {
  const contract = { address: settings.palaces as Hex, abi: PalaceAbi } as const;
  const avax = await client.readContract({ ...contract, functionName: 'avaxPrice' });
  const korl = await client.readContract({ ...contract, functionName: 'korlPrice' });
  await atomic(async (call) => {
    await call.all`delete from palace_prices`;
    await call.fill('palace_prices', [{ avax: String(avax), korl: String(korl) }]);
  });
  return Number(await client.readContract({ ...contract, functionName: 'minted' }));
}

/**
 * What was sold before the city began to follow the chain, prices, of which no event tells, and land that has become free
 * for the holder of its deed.
 */
export const tokenReading = everyRound(3600, async (errand) => {
  const { atomic, settings } = errand;
  if (settings.deeds)
    for (const { token } of await soldDeeds(errand)) await atomic(await readDeed(errand, token));
  if (!settings.palaces) return;
  const minted = await soldPalaces(errand);
  for (let token = 1; token <= minted; token++) await atomic(await readPalace(errand, token));
});
