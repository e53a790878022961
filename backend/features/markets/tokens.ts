/** Reads the holder, price and offers of a token from the chain, which decides who owns it. */
import {
  BaseError,
  ContractFunctionRevertedError,
  formatEther,
  type Hex,
  type ReadContractReturnType,
} from 'viem';
import { CreationsAbi, NftMarketAbi } from '../../../contracts/abi.ts';
import type { Role } from '../../../contracts/roles.ts';
import { settleMints } from '../../city/creations/minting.ts';
import { settleSales } from '../../city/creations/sales.ts';
import { settleWorks } from '../../city/creations/standing.ts';
import { inKorl } from '../../city/economy/amounts.ts';
import { settlePalaces } from '../../city/palace.ts';
import { inform } from '../../city/players/notices.ts';
import { settleAgents } from '../../city/wallet/agents.ts';
import { settleDeeds } from '../../city/wallet/deeds.ts';
import type { Call, ServerContext } from '../../define.ts';

/** The market for each contract whose tokens players trade. */
const MARKETS = { deeds: 'nftMarket', creations: 'creationMarket' } satisfies Partial<Record<Role, Role>>;

type TradedContract = keyof typeof MARKETS;
type Listing = ReadContractReturnType<typeof NftMarketAbi, 'listings'>;

/** The state of a token at one block. */
export interface TokenState {
  contract: TradedContract | 'palaces';
  token: number;
  block: bigint;
  /** Null until it is sold. */
  holder: string | null;
  price: bigint | null;
  offer?: { bidder: string; amount: bigint };
}

export function revertedToNull(error: unknown) {
  const isRefused =
    error instanceof BaseError && error.walk((at) => at instanceof ContractFunctionRevertedError);
  if (isRefused) return null;
  throw error;
}

/** Ignores the price of an earlier holder, as that listing no longer counts. */
export function priceOf(holder: string | null, [seller, price]: Listing) {
  return price && seller.toLowerCase() === holder ? price : null;
}

/** Reads a token, with the offer of one bidder. */
export async function readToken(
  { chain: { client }, settings }: ServerContext,
  contract: TradedContract,
  token: number,
  bidder?: string,
) {
  const address = settings[contract] as Hex;
  const marketAddress = settings[MARKETS[contract]] as Hex;
  const block = await client.getBlockNumber();
  // `ownerOf` is the same in all these contracts.
  const holder = await client
    .readContract({ address, abi: CreationsAbi, functionName: 'ownerOf', args: [BigInt(token)] })
    .then((owner) => owner.toLowerCase(), revertedToNull);
  const answer: TokenState = { contract, token, block, holder, price: null };
  if (!marketAddress) return answer;
  const market = { address: marketAddress, abi: NftMarketAbi } as const;
  const tokenArgs = [address, BigInt(token)] as const;
  answer.price = priceOf(
    holder,
    await client.readContract({ ...market, functionName: 'listings', args: tokenArgs }),
  );
  if (bidder) {
    const args = [...tokenArgs, bidder as Hex] as const;
    const amount = await client.readContract({ ...market, functionName: 'offers', args });
    answer.offer = { bidder: bidder.toLowerCase(), amount };
  }
  return answer;
}

/** Whether a sale was an accepted offer, which is sent by the seller. Otherwise, the buyer has sent it. */
export async function isAccepted(
  { args, transactionHash: hash }: { args: { seller: Hex }; transactionHash: Hex },
  { chain }: ServerContext,
) {
  const { from } = await chain.client.getTransaction({ hash });
  return from.toLowerCase() === args.seller.toLowerCase();
}

const SCREENS = { deeds: 'deeds', palaces: 'palace', creations: 'works' };

/** Warns players who got a token back that older markets still offer at their old price. */
async function warnOfPrice(call: Call, { contract, token, holder, price }: TokenState) {
  const owner = await call.one<{ player: string }>`select player from wallets where address = ${holder}`;
  if (!owner || !price) return;
  const oldPrice = inKorl(Number(formatEther(price)));
  await inform(call, [owner.player], {
    about: `old price of ${contract} ${token}`,
    text: `⚠️ NFT ${token} is back in your wallet, and for sale at your old price of ${oldPrice}. Stop selling it if you want to keep it.`,
    screen: SCREENS[contract],
  });
}

/** Saves the state of a token, unless a newer one is known. */
async function saveToken(call: Call, answer: TokenState) {
  const { contract, token, block, holder, price, offer } = answer;
  if (holder) {
    const before = await call.one<{ holder: string }>`select holder from tokens
      where contract = ${contract} and token = ${token} and block < ${String(block)}`;
    if (before && before.holder !== holder) await warnOfPrice(call, answer);
    await call.all`insert into tokens values (${contract}, ${token}, ${holder}, ${price?.toString()}, ${String(block)})
      on conflict (contract, token) do update
        set holder = excluded.holder, price = excluded.price, block = excluded.block
        where tokens.block <= excluded.block`;
  }
  if (!offer) return;
  const { bidder, amount } = offer;
  await call.all`delete from token_offers
    where contract = ${contract} and token = ${token} and bidder = ${bidder}`;
  if (amount) await call.insert('token_offers', [{ contract, token, bidder, amount: String(amount) }]);
}

/** Hands over the buildings or works of these tokens to their current holders. */
export async function settle(call: Call, contract: TokenState['contract'], tokens: number[]) {
  if (contract === 'deeds') return settleDeeds(call, tokens);
  if (contract === 'palaces') return settlePalaces(call);
  await settleMints(call, tokens);
  await settleSales(call, tokens);
  await settleWorks(call, tokens);
}

/** The same for all tokens of a player who has linked another wallet. */
export async function updateOwnerOf(call: Call, player: string) {
  const all = await call.all<{ contract: TradedContract; token: number }>`
    with own as (select address from wallets where player = ${player})
    select contract, token from tokens join own on address = holder where contract in ('deeds', 'creations')
    union select 'creations', token from creation_mints join own on address = maker
    union select 'deeds', deed from plots where owner = ${player} and deed is not null
    union select 'deeds', deed from village_homes where owner = ${player} and deed is not null
    union select 'creations', token from creations join (
      select (design ->> 'cr')::bigint as id from plots where owner = ${player}
      union all select work from village_homes where owner = ${player}
      union all select work from lake_lots where owner = ${player}
    ) standing using (id) where token is not null`;
  const tokensOf = (kind: TradedContract) =>
    all.flatMap(({ contract, token }) => (contract === kind ? token : []));
  await settle(call, 'deeds', tokensOf('deeds'));
  await settlePalaces(call);
  await settle(call, 'creations', tokensOf('creations'));
  await settleAgents(call, player);
}

/** Returns a function that updates the city with the state of a token. */
export function outcomeOf(answer: TokenState) {
  return async (call: Call) => {
    await saveToken(call, answer);
    await settle(call, answer.contract, [answer.token]);
    return 'read';
  };
}
