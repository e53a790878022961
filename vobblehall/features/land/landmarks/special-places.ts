import { isQuay, LAND, type Zone, zoneXY } from '../../../../records/plots.ts';
import type { Plot } from '../../../map/state.ts';
import type { LandmarkInfo } from './registry.ts';

const BOATS = {
  sub: 'Buy a boat in the Cars tab and it sails here',
  tab: '',
  btn: [{ icon: '🚤', title: 'Buy a boat', target: 'cars' }],
};

const studio: LandmarkInfo = {
  title: '🖼️ KORL NFT Studio',
  sub: 'Wall Street · Downtown',
  item: 'nftstudio',
  tab: 'nft',
  text: 'Draw or upload art, mint it as an NFT (half of the $KORL fee is burned) and trade it with other players for $KORL.',
  btn: [{ icon: '🖼️', title: 'Enter the studio', target: 'nft' }],
};
const rentals: LandmarkInfo = {
  title: '🏄 Divo Beach Rentals',
  sub: 'Jet skis and kayaks',
  item: 'beachhut',
  tab: 'water',
  btn: [{ icon: '🏄', title: 'Rent a jet ski or kayak', target: 'water' }],
};
const beach: LandmarkInfo = { title: '🏖️ Divo Beach', ...BOATS };
const quay: LandmarkInfo = { title: '⚓ The quay', ...BOATS };
const ZONES: Partial<Record<Zone, LandmarkInfo>> = {
  sea: { title: '🌊 The sea', ...BOATS },
  lake: { title: '🦆 Lake Park', sub: 'The green heart of the city', tab: '' },
  stadium: {
    title: '🏟️ Divo Stadium',
    sub: 'Home of the Big Game',
    item: 'stadium',
    tab: 'game',
    text: 'Bet coins on Bulls or Bears for the Nasdaq week. Winners share the pot.',
    btn: [
      { icon: '🏟️', title: 'Enter the stadium', target: 'game' },
      { icon: '📈', title: 'Buy shares in Divo Arena', target: 'shares:ARENA' },
    ],
  },
};

/** Returns the card of a place that is open to everyone, if the plot has one. */
export function specialPlace({ x, y }: Plot) {
  if (x === 33 && y === 35) return studio;
  if (x === 64 && y === 28) return rentals;
  if (isQuay(x, y)) return quay;
  const zone = zoneXY(x, y);
  return zone === 'sea' && x <= LAND + 1 ? beach : ZONES[zone];
}
