import { callOf } from '../../../core/wallet/contracts.ts';

/** What players do with each other's tokens at the market, as its contract names it. */
export type Trade =
  | { does: 'list' | 'buy' | 'makeOffer'; wei: bigint }
  | { does: 'acceptOffer'; bidder: string; wei: bigint }
  | { does: 'unlist' | 'cancelOffer' };

export function mktOf() {
  return SETTINGS.nftMarket.toLowerCase();
}

/** A trade as the market takes it, with a token of any contract. */
export function tradeCall(contract: string, token: bigint, trade: Trade) {
  if ('bidder' in trade) return callOf('nftMarket', trade.does, contract, token, trade.bidder, trade.wei);
  if ('wei' in trade) return callOf('nftMarket', trade.does, contract, token, trade.wei);
  return callOf('nftMarket', trade.does, contract, token);
}

/** The market has to be allowed to move what is sold. */
export function movesToken({ does }: Trade) {
  return does === 'list' || does === 'acceptOffer';
}

/** The $KORL that a trade takes from whoever makes it. */
export function costOf(trade: Trade) {
  return trade.does === 'buy' || trade.does === 'makeOffer' ? trade.wei : 0n;
}
