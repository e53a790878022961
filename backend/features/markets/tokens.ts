/** Asks the chain who holds a token, and what is asked and offered for it. It decides who owns what. */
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

/** Each contract whose tokens players trade, with its market. */
const MARKETS = { deeds: 'nftMarket', creations: 'creationMarket' } satisfies Partial<Record<Role, Role>>;

type Traded = keyof typeof MARKETS;
type Listing = ReadContractReturnType<typeof NftMarketAbi, 'listings'>;

/** What the chain said at once. */
export interface Answer {
  contract: Traded | 'palaces';
  token: number;
  block: bigint;
  /** None while nobody has bought it. */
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

/** Whoever gives a token away leaves their offer behind, which no longer holds. */
export function priceOf(holder: string | null, [seller, price]: Listing) {
  return price && seller.toLowerCase() === holder ? price : null;
}

/** Reads a token again, with the offer of one bidder. */
export async function askAbout(
  { chain: { client }, settings }: ServerContext,
  contract: Traded,
  token: number,
  bidder?: string,
) {
  const address = settings[contract] as Hex;
  const marketAddress = settings[MARKETS[contract]] as Hex;
  const block = await client.getBlockNumber();
  // All of them answer this alike.
  const holder = await client
    .readContract({ address, abi: CreationsAbi, functionName: 'ownerOf', args: [BigInt(token)] })
    .then((owner) => owner.toLowerCase(), revertedToNull);
  const answer: Answer = { contract, token, block, holder, price: null };
  if (!marketAddress) return answer;
  const market = { address: marketAddress, abi: NftMarketAbi } as const;
  const thing = [address, BigInt(token)] as const;
  answer.price = priceOf(
    holder,
    await client.readContract({ ...market, functionName: 'listings', args: thing }),
  );
  if (bidder) {
    const args = [...thing, bidder as Hex] as const;
    const amount = await client.readContract({ ...market, functionName: 'offers', args });
    answer.offer = { bidder: bidder.toLowerCase(), amount };
  }
  return answer;
}

/** Whether a seller has taken an offer: buyers send what they buy themselves. */
export async function isAccepted(
  { args, transactionHash: hash }: { args: { seller: Hex }; transactionHash: Hex },
  { chain }: ServerContext,
) {
  const { from } = await chain.client.getTransaction({ hash });
  return from.toLowerCase() === args.seller.toLowerCase();
}

const SCREENS = { deeds: 'deeds', palaces: 'palace', creations: 'works' };

/** Older markets still know what somebody once asked for a token that has come back to them. */
async function warnOfPrice(call: Call, { contract, token, holder, price }: Answer) {
  const owner = await call.one<{ player: string }>`select player from wallets where address = ${holder}`;
  if (!owner || !price) return;
  const asked = inKorl(Number(formatEther(price)));
  await inform(call, [owner.player], {
    about: `old price of ${contract} ${token}`,
    text: `⚠️ NFT ${token} is back in your wallet, and for sale at your old price of ${asked}. Stop selling it if you want to keep it.`,
    screen: SCREENS[contract],
  });
}

/** Notes an answer, unless a newer one was noted before. */
async function note(call: Call, answer: Answer) {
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
  if (amount) await call.fill('token_offers', [{ contract, token, bidder, amount: String(amount) }]);
}

/** Gives the buildings or works of these tokens to those who hold them now. */
export async function settle(call: Call, contract: Answer['contract'], tokens: number[]) {
  if (contract === 'deeds') return settleDeeds(call, tokens);
  if (contract === 'palaces') return settlePalaces(call);
  await settleMints(call, tokens);
  await settleSales(call, tokens);
  await settleWorks(call, tokens);
}

/** The same for what a player holds by the wallet that they have linked now, and for what they had by another one. */
export async function settleWallet(call: Call, player: string) {
  const all = await call.all<{ contract: Traded; token: number }>`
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
  const of = (wanted: Traded) => all.flatMap(({ contract, token }) => (contract === wanted ? token : []));
  await settle(call, 'deeds', of('deeds'));
  await settlePalaces(call);
  await settle(call, 'creations', of('creations'));
  await settleAgents(call, player);
}

/** What the city makes of an answer. */
export function outcomeOf(answer: Answer) {
  return async (call: Call) => {
    await note(call, answer);
    await settle(call, answer.contract, [answer.token]);
    return 'read';
  };
}
