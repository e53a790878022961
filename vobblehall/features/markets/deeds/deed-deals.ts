import { confetti } from '../../../core/confetti.ts';
import { toast } from '../../../core/message.ts';
import { callOf, readOf } from '../../../core/wallet/contracts.ts';
import { GE } from '../../../core/wallet/provider.ts';
import { allow, sendUntil } from '../../wallet/transactions.ts';
import { dealOnChain } from './chain-deal.ts';
import { DEED, dLoad, myWallet } from './deed-state.ts';
import { costOf, mktOf, movesToken, type Trade, tradeCall } from './nft-market.ts';

/** A new deed is bought from the city, for AVAX. */
type DeedDeal = Trade | { does: 'mint'; avax: bigint };

/**
 * Buys or trades a deed. Resolves once the city knows what came of it; with null when nothing was done, and the player
 * has been told why.
 */
export async function dSend(
  id: number | string,
  deal: DeedDeal,
  button: HTMLButtonElement | null,
  success: string,
) {
  const contract = DEED.d?.contract ?? '';
  const token = BigInt(id);
  const isNew = deal.does === 'mint';
  const isBought = isNew || costOf(deal) > 0n;
  // Whatever pays nothing is for the holder alone, but for taking back one's own offer.
  const isHolders = !isBought && deal.does !== 'cancelOffer';
  return dealOnChain({
    thing: `deed ${id} ${deal.does}`,
    button,
    success,
    refusal: whyNot(contract, isNew),
    ...(isHolders && { holder: myWallet() }),
    ...(isBought && { bought: { thing: 'deed', use: 'own the building in the game' } }),
    async prepare(from) {
      if (isNew) {
        const data = await callOf('deeds', 'buyWithAvax', token);
        return { to: contract, data, value: `0x${deal.avax.toString(16)}` };
      }
      await mktPrep(from, contract, deal);
      return { to: mktOf(), data: await tradeCall(contract, token, deal) };
    },
    isDone: (from) => isDone(contract, token, deal, from),
    follow: 'zezo-deeds',
    celebrate: () => /Bought|yours/.test(success) && confetti(),
    readAgain: () => dLoad(true),
  });
}

function whyNot(contract: string, isNew: boolean) {
  if (!contract) return 'The deeds open as soon as the contract is live.';
  if (!GE()) return 'Open Korl Zezo in your wallet app (MetaMask, Core, Rabby) to trade deeds.';
  return isNew || mktOf() ? '' : 'Trading deeds in the new $KORL opens in a moment. Try again soon.';
}

/** Has the market allowed to take what a trade needs: the token, or some $KORL. */
export async function mktPrep(from: string, contract: string, trade: Trade) {
  const market = mktOf();
  const isAllowed = () => readOf(contract, 'deeds', 'isApprovedForAll', from, market);
  if (movesToken(trade) && !(await isAllowed())) {
    toast('Step 1: allow the KORLAN market to move this NFT when it sells…');
    const data = await callOf('deeds', 'setApprovalForAll', market, true);
    await sendUntil({ from, to: contract, data }, isAllowed);
  }
  const cost = costOf(trade);
  if (cost)
    await allow(from, market, cost, () => toast('Step 1 of 2: allow the KORLAN market to use this $KORL…'));
}

/** Whether the chain shows what a deal was to do. Wallets don't always tell that they have sent it. */
async function isDone(contract: string, token: bigint, deal: DeedDeal, from: string) {
  const market = mktOf();
  const price = async () => (await readOf(market, 'nftMarket', 'listings', contract, token))[1];
  const offer = () => readOf(market, 'nftMarket', 'offers', contract, token, from);
  const isMine = async () => (await readOf(contract, 'deeds', 'ownerOf', token)).toLowerCase() === from;
  switch (deal.does) {
    case 'list':
      return (await price()) === deal.wei;
    case 'unlist':
      return (await price()) === 0n;
    case 'makeOffer':
      return (await offer()) === deal.wei;
    case 'cancelOffer':
      return (await offer()) === 0n;
    case 'acceptOffer':
      return !(await isMine());
    default:
      return isMine();
  }
}
