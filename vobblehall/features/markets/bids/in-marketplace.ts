import { type AuctionRow, lowestBid } from '../../../../records/markets/auctions.ts';
import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { pts } from '../../../shared/format.ts';
import { lotPicture } from '../../land/lot-picture.ts';
import { timeLeft } from '../marketplace/card.ts';
import { addMarket } from '../marketplace/markets.ts';
import { bidOn } from './bid.ts';

export function install() {
  const openHouse = () => showScreen('auction');
  addMarket<AuctionRow>({
    cat: 'auc',
    title: 'Auctions',
    tag: 'Auction',
    place: 50,
    turn: 10,
    follows: 'auctions',
    read: async () => (verified() ? (await rpc('empire_auctions')).open : []),
    toOffer: ({ id, item, seller, top, start, ends_at, bids, mine, leader }) => ({
      id: `x${id}`,
      name: item.name || 'Item',
      sub: item.sub ?? '',
      by: seller,
      korl: top ?? start,
      coin: 0,
      avax: 0,
      img: item.thumb ?? null,
      // Of all items, only drawings have PNG files.
      isPixelArt: Boolean(item.thumb?.endsWith('.png')),
      ...(item.spr && { picture: () => lotPicture({ x: 0, y: 0, handle: '', item: item.spr ?? null }) }),
      emo: item.icon ?? '📦',
      ends: Date.parse(ends_at),
      bids,
      mine,
      lead: leader,
    }),
    knows: (id) => /^x\d+$/.test(id),
    isForPlayers: true,
    open: openHouse,
    openText: 'Open the Auction House',
    viewText: ({ lead }) => (lead ? 'You lead · view' : '🔨 Bid'),
    buy(row, { raw }, done) {
      const least = lowestBid(raw.start, raw.top);
      v3Btn(row, `🔨 Bid ${pts(least)} $KORL or more`, async (button) => {
        if (await bidOn(raw, button)) done(false);
      });
    },
    manage: openHouse,
    facts: ({ sub, bids = 0, ends = 0, raw: { start, top } }) => [
      ...(sub ? ([['Type', sub]] as [string, string][]) : []),
      ['Bids', bids],
      ['Ends in', timeLeft(ends)],
      ['Next bid from', `${pts(lowestBid(start, top))} $KORL`],
    ],
    sell: { icon: '🔨', title: 'Auction', line: 'Pets, furniture, NFT art', open: openHouse },
  });
}
