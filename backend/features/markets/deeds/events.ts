/** What the city does when deeds and palaces change hands or prices on the chain, whoever did it and wherever. */
import { DeedsAbi, NftMarketAbi, PalaceAbi } from '../../../../contracts/abi.ts';
import type { Errand } from '../../../define.ts';
import { onChain } from '../../../on-chain.ts';
import { readDeed, readPalace } from './reading.ts';

/** Whose offer was accepted holds the deed now, and bids no more. */
export const deedMoved = onChain('deeds', DeedsAbi, 'Transfer', ({ args }, errand) =>
  readDeed(errand, Number(args.tokenId), args.to),
);

interface Traded {
  nft: string;
  token: bigint;
  bidder?: string;
}

/** Other tokens are traded there, too. */
function readTraded({ args: { nft, token, bidder } }: { args: Traded }, errand: Errand) {
  const isDeed = nft.toLowerCase() === errand.settings.deeds.toLowerCase();
  return isDeed ? readDeed(errand, Number(token), bidder) : async () => 'no deed';
}

export const nftListed = onChain('nftMarket', NftMarketAbi, 'Listed', readTraded);
export const nftUnlisted = onChain('nftMarket', NftMarketAbi, 'Unlisted', readTraded);
export const nftOffered = onChain('nftMarket', NftMarketAbi, 'Offered', readTraded);

export const palaceMoved = onChain('palaces', PalaceAbi, 'Transfer', ({ args }, errand) =>
  readPalace(errand, Number(args.tokenId)),
);
export const palaceListed = onChain('palaces', PalaceAbi, 'Listed', ({ args }, errand) =>
  readPalace(errand, Number(args.token)),
);
