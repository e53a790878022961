import { rpc } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { callOf, readOf } from '../../../core/wallet/contracts.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { korlWei } from '../../../shared/wei.ts';
import { allow, sendUntil } from '../../wallet/transactions.ts';
import { hasWallet } from '../../wallet/wallet-here.ts';

/** `does` is the name of the contract's function. */
export type Trade =
  | { does: 'list' | 'buy' | 'makeOffer'; wei: bigint }
  | { does: 'acceptOffer'; bidder: string; wei: bigint }
  | { does: 'unlist' | 'cancelOffer' };

export function mktOf() {
  return SETTINGS.nftMarket.toLowerCase();
}

export interface Token {
  contract: string;
  market: string;
  id: bigint;
}

export function tradeCall(contract: string, token: bigint, trade: Trade) {
  if ('bidder' in trade) return callOf('nftMarket', trade.does, contract, token, trade.bidder, trade.wei);
  if ('wei' in trade) return callOf('nftMarket', trade.does, contract, token, trade.wei);
  return callOf('nftMarket', trade.does, contract, token);
}

/** Whether the market needs the approval to move the token. */
function movesToken({ does }: Trade) {
  return does === 'list' || does === 'acceptOffer';
}

/** Returns the $KORL that the player pays, in wei. */
export function costOf(trade: Trade) {
  return trade.does === 'buy' || trade.does === 'makeOffer' ? trade.wei : 0n;
}

type TradedContract = 'creations' | 'deeds' | 'palaces';

/** Throws if the server would refuse the purchase, or if the owner couldn't accept this offer. */
export function needMayBuy(contract: TradedContract, token: number, offer?: bigint) {
  const p_korl = offer === undefined ? null : Number(offer / korlWei(1));
  return rpc('empire_token_may_buy', { p_contract: contract, p_token: token, p_korl });
}

/** Like `needMayBuy`, but tells the player the reason and returns false. */
export async function mayBuy(...args: Parameters<typeof needMayBuy>) {
  if (!hasWallet()) return false;
  try {
    await needMayBuy(...args);
    return true;
  } catch (refusal) {
    refuse(refusal);
    return false;
  }
}

/** Returns the player's bid, whose $KORL is in the market's contract. */
function offerOf(from: string, { contract, market, id }: Token) {
  return readOf(market, 'nftMarket', 'offers', contract, id, from);
}

/** Cancels the player's bid on a token that they own or are about to buy. Its next holder could accept it. */
async function endOffer(from: string, token: Token) {
  if (!(await offerOf(from, token))) return;
  toast('Step 1: take back what you once offered for it…');
  const data = await tradeCall(token.contract, token.id, { does: 'cancelOffer' });
  await sendUntil({ from, to: token.market, data }, async () => !(await offerOf(from, token)));
}

/** Returns the owner's price in wei. 0 if the token isn't for sale. */
async function priceOf({ contract, market, id }: Token) {
  return (await readOf(market, 'nftMarket', 'listings', contract, id))[1];
}

/** Sends the approvals that a trade needs, for the token or for $KORL. */
export async function mktPrep(from: string, token: Token, trade: Trade) {
  const { contract, market } = token;
  // If the wallet has switched to another account, the chain would show the bid as cancelled.
  if (trade.does === 'cancelOffer' && !(await offerOf(from, token))) throw new Error('no_offer_here');
  // Checked before the player's own bid is cancelled, which should stay if they are too late.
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
  // A higher bid only costs the difference.
  const cost = trade.does === 'makeOffer' ? trade.wei - (await offerOf(from, token)) : costOf(trade);
  if (cost > 0n)
    await allow(from, market, cost, () => toast('Step 1 of 2: allow the KORLAN market to use this $KORL…'));
}

/** Whether the chain shows the result of a trade. */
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
