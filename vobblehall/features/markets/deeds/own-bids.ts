import { rpc } from '../../../core/backend.ts';
import { shortAddress } from '../../../shared/format.ts';
import type { ChainBid } from '../bids/on-chain.ts';
import { dSend } from './deed-deals.ts';
import { dLoad } from './deed-state.ts';

/** What the player has offered for deeds. */
export async function bidsForDeeds(): Promise<ChainBid[]> {
  const bids = await rpc('empire_deed_bids');
  return bids.map(({ token, name, item, korl, handle, holder }) => ({
    what: `${name} #${token}`,
    pic: item,
    korl,
    to: handle ?? shortAddress(holder),
    async takeBack(button) {
      // It names the contract.
      await dLoad();
      return dSend(token, { does: 'cancelOffer' }, button, 'Offer cancelled, your $KORL is back');
    },
  }));
}
