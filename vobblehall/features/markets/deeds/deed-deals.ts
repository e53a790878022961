import { confetti } from '../../../core/confetti.ts';
import { callOf } from '../../../core/wallet/contracts.ts';
import { GE } from '../../../core/wallet/provider.ts';
import { isPlayMoney } from '../../../shared/real.ts';
import { dealOnChain } from './chain-deal.ts';
import { DEED, dLoad, myWallet } from './deed-state.ts';
import { costOf, isTraded, mktOf, mktPrep, needMayBuy, type Trade, tradeCall } from './nft-market.ts';

/** `mint` buys a new deed from the city. */
type DeedDeal = Trade | { does: 'mint'; avax: bigint };

/** Buys or trades a deed. Returns null if nothing was done, and reports failures itself. */
export async function dSend(
  id: number | string,
  deal: DeedDeal,
  button: HTMLButtonElement | null,
  success: string,
) {
  const contract = DEED.d?.contract ?? '';
  const token = { contract, market: mktOf(), id: BigInt(id) };
  const isNew = deal.does === 'mint';
  const isBought = isNew || costOf(deal) > 0n;
  // Only the holder can do what costs nothing, except for cancelling one's own bid.
  const isHolders = !isBought && deal.does !== 'cancelOffer';
  return dealOnChain({
    thing: `deed ${id} ${deal.does}`,
    label: `Deed #${id}`,
    button,
    success,
    refusal: whyNot(contract, isNew),
    ...(isHolders && { holder: myWallet() }),
    ...(isBought && { bought: { name: 'deed', use: 'to own the building in the game' } }),
    async prepare(from) {
      if (isNew) {
        const data = await callOf('deeds', 'buyWithAvax', token.id);
        return { to: contract, data, value: `0x${deal.avax.toString(16)}` };
      }
      if (deal.does === 'buy') await needMayBuy('deeds', Number(id));
      // Otherwise, the contract would hold $KORL for a bid that the owner can't accept.
      if (deal.does === 'makeOffer' && isPlayMoney()) await needMayBuy('deeds', Number(id), deal.wei);
      await mktPrep(from, token, deal);
      return { to: token.market, data: await tradeCall(contract, token.id, deal) };
    },
    isDone: (from) => isTraded(from, token, isNew ? { does: 'buy', wei: deal.avax } : deal),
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
