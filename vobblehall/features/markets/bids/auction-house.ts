import { AUCTION } from '../../../../records/markets/auctions.ts';
import { rpc } from '../../../core/backend.ts';
import { part } from '../../../core/parts.ts';
import { verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { notSuggested } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { pts } from '../../../shared/format.ts';
import { hasEarned } from '../../guide/celebrations.ts';
import { eventSources } from '../../home-screen/happenings.ts';
import { marketParts } from '../marketplace/market-parts.ts';
import { aucLeft } from './time-left.ts';

export function install() {
  CG_IT.auction = {
    icon: '🔨',
    title: 'Auction House',
    subtitle: 'Bid for what players sell',
    words: 'bid sell korl hammer',
    groups: { build: 90 },
    picture: 'pawn',
  };
  marketParts.push(part(() => import('./in-marketplace.ts')));
  V3P.auction = whenOpened(() => import('./auction-screen.ts'));
  // Hidden from new players until their first rent.
  notSuggested.auction = () => !ZEZO.me?.bidding && !hasEarned();
  eventSources.auctions = nextAuctions;
  Object.assign(CERR, {
    auction_over: 'This auction is over.',
    bad_hours: `An auction runs for ${AUCTION.hours.slice(0, -1).join(', ')} or ${AUCTION.hours.at(-1)} hours.`,
    bid_low: `Your bid is too low. It must be at least ${AUCTION.raise}% above the highest bid.`,
    bid_uncovered: 'Your linked wallet doesn’t hold enough $KORL for this bid.',
    bid_unpaid: 'You didn’t pay for what you won. You can bid again a week later.',
    has_bids: 'This auction already has bids, so it can’t be cancelled.',
  });
}

async function nextAuctions() {
  if (!verified() || !ZEZO.me?.bidding) return [];
  const { open } = await rpc('empire_auctions');
  return open.slice(0, 2).map(({ item, ends_at, top, start }) => ({
    icon: '🔨',
    title: `Auction: ${item.name || 'Item'}`,
    line: () => `Ends in ${aucLeft(ends_at)} · ${pts(top ?? start)} $KORL`,
    at: Date.parse(ends_at),
    go: { text: 'Bid', press: () => showScreen('auction') },
  }));
}
