/** Events on the chain: deeds and palaces get other holders or prices, in the game or elsewhere. */
import { DeedsAbi, NftMarketAbi, PalaceAbi } from '../../../../contracts/abi.ts';
import type { Call, ServerContext } from '../../../define.ts';
import { onChain } from '../../../on-chain.ts';
import { isAccepted } from '../tokens.ts';
import { readDeed, readPalace } from './reading.ts';
import { notifyOfDeedOffer, notifyOfDeedSale, notifyOfPalaceSale } from './sales.ts';

/** Also reads the new holder's offer, which has ended if it was accepted. */
export const deedMoved = onChain('deeds', DeedsAbi, 'Transfer', ({ args }, context) =>
  readDeed(context, Number(args.tokenId), args.to),
);

interface TradedToken {
  nft: string;
  token: bigint;
  bidder?: string;
}

/** The market also has tokens of other contracts. */
function isDeed({ nft }: Pick<TradedToken, 'nft'>, { settings }: ServerContext) {
  return nft.toLowerCase() === settings.deeds.toLowerCase();
}

function readTraded({ args }: { args: TradedToken }, context: ServerContext) {
  return isDeed(args, context)
    ? readDeed(context, Number(args.token), args.bidder)
    : async () => 'unknown deed';
}

export const nftListed = onChain('nftMarket', NftMarketAbi, 'Listed', readTraded);
export const nftUnlisted = onChain('nftMarket', NftMarketAbi, 'Unlisted', readTraded);

export const nftOffered = onChain('nftMarket', NftMarketAbi, 'Offered', async (event, context) => {
  const read = await readTraded(event, context);
  return async (call: Call) => {
    const outcome = await read(call);
    if (outcome === 'read') await notifyOfDeedOffer(call, event.args);
    return outcome;
  };
});

export const nftSold = onChain('nftMarket', NftMarketAbi, 'Sold', async (event, context) => {
  if (!isDeed(event.args, context)) return async () => 'unknown deed';
  const wasOffer = await isAccepted(event, context);
  return async (call) => {
    await notifyOfDeedSale(call, event.args, wasOffer);
    return 'told';
  };
});

export const palaceMoved = onChain('palaces', PalaceAbi, 'Transfer', ({ args }, context) =>
  readPalace(context, Number(args.tokenId)),
);
export const palaceListed = onChain('palaces', PalaceAbi, 'Listed', ({ args }, context) =>
  readPalace(context, Number(args.token)),
);
export const palaceSold = onChain('palaces', PalaceAbi, 'Sold', ({ args }) => async (call) => {
  await notifyOfPalaceSale(call, args);
  return 'told';
});
