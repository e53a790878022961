/** Rules for deeds, palaces and works that players sell each other on the chain for play money. */
import { createPublicClient, custom, formatEther, type Hex, parseEther } from 'viem';
import { NftMarketAbi, PalaceAbi } from '../../contracts/abi.ts';
import type { CityUpdate } from '../chain/local/blocks.ts';
import { RpcError } from '../chain/local/failures.ts';
import type { LocalChain } from '../chain/local/local-chain.ts';
import { coinsFor } from '../city/coin-prices.ts';
import { explainPlayMoney, recordDeal, saleSides } from '../city/coins/favours.ts';
import { deedKinds } from '../content/shops/deeds.ts';
import { type Call, type Player, type Reading, Refused } from '../define.ts';

export const GIFT = 'Play money pays in the city. It can’t be given away.';

/** A call to one of the city's contracts. All arguments are in lower case. */
export interface ContractCall {
  from: Hex;
  args: string[];
  data: Hex;
}

/**
 * Refuses a transaction with a message for the player, or returns what to record in the city together with the block.
 */
export type Rule = (request: ContractCall) => CityUpdate | undefined | Promise<CityUpdate | undefined>;

type SoldContract = 'deeds' | 'creations' | 'palaces';

interface Deal {
  buyer: string;
  seller: string;
  /** In wei. */
  price: bigint;
  worth: bigint;
}

export function refuse(reason: string): never {
  throw new RpcError(-32000, reason);
}

export const free: Rule = () => undefined;

/** The player who first got play money at an address, or who has linked it. */
export function playerAt(call: Reading, address: string) {
  return call.one<Player>`select players.* from players
      left join purses on purses.player = players.id and purses.address = ${address.toLowerCase()}
      left join wallets on wallets.player = players.id and wallets.address = ${address.toLowerCase()}
    where purses.player is not null or wallets.player is not null
    order by given_at nulls last limit 1`;
}

/** Checks a sale like any other between players, so that its price can't hide a gift. */
async function agreeOn(call: Call, { buyer, seller, price, worth }: Deal) {
  const [to, from] = [await playerAt(call, buyer), await playerAt(call, seller)];
  if (!to || !from) return refuse(GIFT);
  if (to.id === from.id) return;
  const inCoins = (wei: bigint) => coinsFor(call, Number(formatEther(wei)));
  const counts = { worth: await inCoins(worth) };
  const sides = saleSides(
    call,
    { player: to, ...counts },
    { player: from, ...counts },
    await inCoins(price),
    true,
  );
  await recordDeal(call, ...sides)
    .catch(explainPlayMoney(call))
    .catch((error) => {
      // The page has a text for each code.
      throw error instanceof Refused ? new RpcError(-32000, error.code) : error;
    });
}

export function tokenSales({ city, contracts, node }: LocalChain) {
  const client = createPublicClient({ transport: custom(node, { retryCount: 0 }), cacheTime: 0 });
  const palaces = { address: contracts.palaces, abi: PalaceAbi } as const;

  /** The city's price of a token in wei. Works have none, so paying for one counts as a favour for its maker. */
  async function worthOf(sold: SoldContract, token: string) {
    if (sold === 'palaces') return client.readContract({ ...palaces, functionName: 'korlPrice' });
    const kind = sold === 'deeds' && deedKinds.find(({ id }) => id === Math.floor(Number(token) / 1000));
    return kind ? parseEther(String(kind.price)) : 0n;
  }

  async function needWorth(sold: SoldContract, token: string, price: string) {
    const worth = await worthOf(sold, token);
    if (BigInt(price) >= worth) return worth;
    const least = Number(formatEther(worth)).toLocaleString('en-US');
    return refuse(`Play money has bought this: it can’t be sold for less than ${least} $KORL.`);
  }

  /** Sales by the city itself need no check. */
  function dealOf(deal: Deal): CityUpdate | undefined {
    return deal.seller.toLowerCase() === city.toLowerCase() ? undefined : (call) => agreeOn(call, deal);
  }

  function market(role: 'nftMarket' | 'creationMarket', sold: 'deeds' | 'creations') {
    const rules: Record<string, Rule> = {
      unlist: free,
      makeOffer: free,
      cancelOffer: free,
      async list({ args: [, token = '', price = ''] }) {
        await needWorth(sold, token, price);
        return undefined;
      },
      async buy({ from, args: [, token = '', price = ''] }) {
        const args = [contracts[sold], BigInt(token)] as const;
        const listing = { address: contracts[role], abi: NftMarketAbi, functionName: 'listings' } as const;
        const [seller] = await client.readContract({ ...listing, args });
        return dealOf({ buyer: from, seller, price: BigInt(price), worth: await worthOf(sold, token) });
      },
      async acceptOffer({ from, args: [, token = '', buyer = '', price = ''] }) {
        const worth = await needWorth(sold, token, price);
        return dealOf({ buyer, seller: from, price: BigInt(price), worth });
      },
    };
    const isSold = ({ args: [token] }: ContractCall) => token === contracts[sold].toLowerCase();
    return Object.fromEntries(
      Object.entries(rules).map(([name, rule]): [string, Rule] => [
        name,
        (request) => (isSold(request) ? rule(request) : refuse(GIFT)),
      ]),
    );
  }

  const palaceSales: Record<string, Rule> = {
    unlist: free,
    async list({ args: [token = '', price = ''] }) {
      await needWorth('palaces', token, price);
      return undefined;
    },
    async buyListed({ from, args: [token = '', price = ''] }) {
      const [seller] = await client.readContract({
        ...palaces,
        functionName: 'listings',
        args: [BigInt(token)],
      });
      const worth = await worthOf('palaces', token);
      return dealOf({ buyer: from, seller, price: BigInt(price), worth });
    },
  };

  return { market, palaceSales };
}
