import { rpc } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { callOf, readOf } from '../../../core/wallet/contracts.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { korlWei } from '../../../shared/wei.ts';
import { allow, sendUntil } from '../../wallet/transactions.ts';
import { hasWallet } from '../../wallet/wallet-here.ts';

/** What players do with each other's tokens at the market, as its contract names it. */
export type Trade =
  | { does: 'list' | 'buy' | 'makeOffer'; wei: bigint }
  | { does: 'acceptOffer'; bidder: string; wei: bigint }
  | { does: 'unlist' | 'cancelOffer' };

export function mktOf() {
  return SETTINGS.nftMarket.toLowerCase();
}

/** A token with its contract, and the market where that is traded. */
export interface Token {
  contract: string;
  market: string;
  id: bigint;
}

/** A trade as the market takes it, with a token of any contract. */
export function tradeCall(contract: string, token: bigint, trade: Trade) {
  if ('bidder' in trade) return callOf('nftMarket', trade.does, contract, token, trade.bidder, trade.wei);
  if ('wei' in trade) return callOf('nftMarket', trade.does, contract, token, trade.wei);
  return callOf('nftMarket', trade.does, contract, token);
}

/** The market has to be allowed to move what is sold. */
function movesToken({ does }: Trade) {
  return does === 'list' || does === 'acceptOffer';
}

/** The $KORL that a trade takes from whoever makes it. */
export function costOf(trade: Trade) {
  return trade.does === 'buy' || trade.does === 'makeOffer' ? trade.wei : 0n;
}

type Sold = 'creations' | 'deeds' | 'palaces';

/** Fails where the city would refuse what a player pays for a token, or its owner could never accept what they offer. */
export function needMayBuy(contract: Sold, token: number, offer?: bigint) {
  const p_korl = offer === undefined ? null : Number(offer / korlWei(1));
  return rpc('empire_token_may_buy', { p_contract: contract, p_token: token, p_korl });
}

/** The same as `needMayBuy` before the player is asked anything: they hear why not. */
export async function mayBuy(...asked: Parameters<typeof needMayBuy>) {
  if (!hasWallet()) return false;
  try {
    await needMayBuy(...asked);
    return true;
  } catch (refusal) {
    refuse(refusal);
    return false;
  }
}

/** What a player has bid for a token waits at the market. */
function offerOf(from: string, { contract, market, id }: Token) {
  return readOf(market, 'nftMarket', 'offers', contract, id, from);
}

/** Takes back what a player has bid for a token that they have, or are about to buy: its next holder could accept it. */
async function endOffer(from: string, token: Token) {
  if (!(await offerOf(from, token))) return;
  toast('Step 1: take back what you once offered for it…');
  const data = await tradeCall(token.contract, token.id, { does: 'cancelOffer' });
  await sendUntil({ from, to: token.market, data }, async () => !(await offerOf(from, token)));
}

/** What its owner asks for a token; nothing while it isn't for sale. */
async function priceOf({ contract, market, id }: Token) {
  return (await readOf(market, 'nftMarket', 'listings', contract, id))[1];
}

/** Has the market allowed to take what a trade needs: the token, or some $KORL. */
export async function mktPrep(from: string, token: Token, trade: Trade) {
  const { contract, market } = token;
  // The wallet may be on another account: there, the chain would show the offer as taken back already.
  if (trade.does === 'cancelOffer' && !(await offerOf(from, token))) throw new Error('no_offer_here');
  // Whoever comes too late keeps what they have bid.
  if (trade.does === 'buy') {
    const price = await priceOf(token);
    if (price !== trade.wei) throw new Error(price ? 'price_changed' : 'listing_gone');
  }
  if (movesToken(trade) || trade.does === 'buy') await endOffer(from, token);
  const isAllowed = () => readOf(contract, 'deeds', 'isApprovedForAll', from, market);
  if (movesToken(trade) && !(await isAllowed())) {
    toast('Step 1: allow the KORLAN market to move this NFT when it sells…');
    const data = await callOf('deeds', 'setApprovalForAll', market, true);
    await sendUntil({ from, to: contract, data }, isAllowed);
  }
  // Only what a higher offer adds is taken.
  const cost = trade.does === 'makeOffer' ? trade.wei - (await offerOf(from, token)) : costOf(trade);
  if (cost > 0n)
    await allow(from, market, cost, () => toast('Step 1 of 2: allow the KORLAN market to use this $KORL…'));
}

/** Whether the chain shows what a trade was to do. Wallets don't always tell that they have sent it. */
export async function isTraded(from: string, token: Token, trade: Trade) {
  const { contract, id } = token;
  const offer = () => offerOf(from, token);
  const isMine = async () => (await readOf(contract, 'deeds', 'ownerOf', id)).toLowerCase() === from;
  switch (trade.does) {
    case 'list':
      return (await priceOf(token)) === trade.wei;
    case 'unlist':
      return (await priceOf(token)) === 0n;
    case 'makeOffer':
      return (await offer()) === trade.wei;
    case 'cancelOffer':
      return (await offer()) === 0n;
    case 'acceptOffer':
      return !(await isMine());
    case 'buy':
      return isMine();
  }
}
