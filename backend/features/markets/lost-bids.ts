import { aboutAuction, aboutBid } from '../../city/coins/agreements/bids.ts';
import { thingOf } from '../../city/markets/wares/wares.ts';
import { informEach } from '../../city/players/notices.ts';
import { type BidsEnded, unlessRefused } from '../../define.ts';

/** Notifies bidders that they won't get an item, except for the one who has it now. */
export const notifyLosers: BidsEnded = async (call, subject, bids) => {
  const thing = await unlessRefused(thingOf(call, subject.kind, subject.thing));
  const losers = new Map(bids.map((bid) => [bid.bidder, bid]));
  losers.delete(thing?.owner.id ?? '');
  const news = [...losers.values()].map(({ bidder: player, owner, item, auction }) => {
    const isSold = thing && thing.owner.id !== owner;
    const outcome = isSold ? 'went to somebody else' : 'can’t be had any more';
    return {
      player,
      about: auction ? aboutAuction(auction) : aboutBid({ ...subject, bidder: player }),
      text: `📨 ${item.name} ${outcome}. Your bid has ended.`,
      screen: auction ? 'auction' : 'offers',
    };
  });
  await informEach(call, news);
};
