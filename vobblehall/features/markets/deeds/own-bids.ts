import { rpc } from '../../../core/backend.ts';
import { shortAddress } from '../../../shared/format.ts';
import type { ChainBid } from '../bids/on-chain.ts';
import { dSend } from './deed-deals.ts';
import { dLoad } from './deed-state.ts';

export async function bidsForDeeds(): Promise<ChainBid[]> {
  const bids = await rpc('empire_deed_bids');
  return bids.map(({ token, name, item, korl, handle, holder }) => ({
    what: `${name} #${token}`,
    pic: item,
    korl,
    to: handle ?? shortAddress(holder),
    async takeBack(button) {
      // `dSend` needs the contract's address.
      await dLoad();
      return dSend(token, { does: 'cancelOffer' }, button, 'Offer cancelled, your $KORL is back');
    },
  }));
}
