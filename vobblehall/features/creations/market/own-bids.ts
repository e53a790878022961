import { rpc } from '../../../core/backend.ts';
import type { ChainBid } from '../../markets/bids/on-chain.ts';
import { withPicture } from '../state.ts';
import { cancelOffer } from './buying.ts';

export async function bidsForWorks(): Promise<ChainBid[]> {
  const works = (await rpc('empire_cr_bids')).map(withPicture);
  return works.map((work) => ({
    what: work.name,
    pic: work.thumb,
    korl: work.my_offer ?? 0,
    to: work.owner ?? work.creator,
    takeBack: (button) => cancelOffer(work, button),
  }));
}
