/** Events on the chain: players mint works, and trade them. */
import { formatEther } from 'viem';
import { CreationsAbi, NftMarketAbi } from '../../../contracts/abi.ts';
import { notifyOfAcceptedWork, notifyOfWorkOffer } from '../../city/creations/sales.ts';
import type { Call, ServerContext } from '../../define.ts';
import { onChain } from '../../on-chain.ts';
import { isAccepted, outcomeOf, readToken, settle } from '../markets/tokens.ts';

/** Bids can name any token, but there will never be more than this. */
const MAX_TOKEN = 2n ** 31n - 1n;

async function readWork(context: ServerContext, token: bigint, bidder?: string) {
  if (token > MAX_TOKEN) return async () => 'unknown work';
  return outcomeOf(await readToken(context, 'creations', Number(token), bidder));
}

export const workCreated = onChain('creations', CreationsAbi, 'Created', ({ args }) => async (call: Call) => {
  const { token, creation, maker } = args;
  await call.all`insert into creation_mints values (${Number(token)}, ${String(creation)}, ${maker.toLowerCase()})
    on conflict do nothing`;
  await settle(call, 'creations', [Number(token)]);
  return 'read';
});

export const workMoved = onChain('creations', CreationsAbi, 'Transfer', ({ args }, context) =>
  readWork(context, args.tokenId, args.to),
);

interface TradedToken {
  nft: string;
  token: bigint;
  bidder?: string;
}

/** The market also has tokens of other contracts. */
function readTraded({ args: { nft, token, bidder } }: { args: TradedToken }, context: ServerContext) {
  const isWork = nft.toLowerCase() === context.settings.creations.toLowerCase();
  return isWork ? readWork(context, token, bidder) : async () => 'unknown work';
}

export const workListed = onChain('creationMarket', NftMarketAbi, 'Listed', readTraded);
export const workUnlisted = onChain('creationMarket', NftMarketAbi, 'Unlisted', readTraded);

export const workOffered = onChain('creationMarket', NftMarketAbi, 'Offered', async (event, context) => {
  const { token, bidder, amount } = event.args;
  const read = await readTraded(event, context);
  return async (call: Call) => {
    const outcome = await read(call);
    if (outcome === 'read')
      await notifyOfWorkOffer(call, Number(token), bidder.toLowerCase(), Number(formatEther(amount)));
    return outcome;
  };
});

export const workSold = onChain('creationMarket', NftMarketAbi, 'Sold', async (event, context) => {
  const { nft, token, seller, buyer, price } = event.args;
  if (nft.toLowerCase() !== context.settings.creations.toLowerCase()) return async () => 'unknown work';
  const wasOffer = await isAccepted(event, context);
  return async (call: Call) => {
    await call.insert('creation_sales', [
      {
        ...{ token: Number(token), seller: seller.toLowerCase(), buyer: buyer.toLowerCase() },
        ...{ price: String(price), at: call.now },
      },
    ]);
    await settle(call, 'creations', [Number(token)]);
    if (wasOffer)
      await notifyOfAcceptedWork(call, Number(token), buyer.toLowerCase(), Number(formatEther(price)));
    return 'read';
  };
});
