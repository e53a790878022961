import { CITY_ACCOUNT, type PlotTile } from '../../../../records/city.ts';
import { bigAnchor } from '../../../map/buildings/large-buildings.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { untilItChanges } from '../../../map/plots/signatures.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { realKorl } from '../../../shared/real.ts';

/** What the card of a place of the city tells. */
export interface Place {
  title: string;
  sub?: string;
  /** The code of what stands there, where nobody owns it. */
  item?: string;
  /** The screen of the place. `text` holds from the day on which it opens. */
  tab: string;
  text?: string;
  btn?: Way[];
}

/** A button, shown as soon as its target opens: a screen, or a way of the menu. */
export interface Way {
  icon: string;
  title: string;
  line?: string;
  target: string;
  /** The screen that makes the line true, where that is another one. */
  needs?: string;
}

/** One of the city's own buildings, with its name over the map. */
export interface Landmark extends Place {
  label: string;
  /** The colour of its sign. */
  col: string;
  /** How high the sign hangs, in world pixels, where the building's picture doesn't tell. */
  h?: number;
}

/** By the building's code; the first ones keep their signs where two have no room. A feature adds its own landmark. */
export const LMK = new Map<string, Landmark>([
  [
    'citybank',
    {
      label: 'KORL ZEZO BANK',
      col: 'rgba(29,78,216,.95)',
      tab: 'bank',
      title: '🏦 Korl Zezo Bank',
      sub: 'Loans and mortgages · owned by the city',
      text: 'Borrow coins to grow faster, or buy a bigger home with a mortgage: pay 20% now and the rest in 8 weekly payments.',
      btn: [
        { icon: '💰', title: 'Borrow coins', line: 'Up to 25% of your empire value', target: 'bank' },
        { icon: '🏠', title: 'Mortgage a home', line: 'Pay 20% now', target: 'build', needs: 'bank' },
      ],
    },
  ],
  [
    'nasdaqtower',
    {
      label: 'NASDAQ TOWER',
      col: 'rgba(4,120,87,.95)',
      tab: 'nasdaq',
      title: '📈 Nasdaq Tower',
      sub: 'Stocks, ETFs and crypto · owned by the city',
      text: 'Trade with your city coins: big tech stocks, ETFs like the S&P 500 and crypto like Bitcoin.',
      btn: [
        { icon: '📈', title: 'Stocks', line: 'Apple, Nvidia, Tesla…', target: 'nasdaq:stock' },
        { icon: '🧺', title: 'ETFs', line: 'S&P 500, Nasdaq 100, gold', target: 'nasdaq:etf' },
        { icon: '🪙', title: 'Crypto', line: 'Bitcoin, Ethereum, AVAX', target: 'nasdaq:crypto' },
        { icon: '💼', title: 'My portfolio', line: 'What you own', target: 'nasdaq:mine' },
      ],
    },
  ],
  [
    'cityhall',
    {
      label: 'ZEZO HALL',
      col: 'rgba(122,90,18,.95)',
      tab: 'cities',
      h: 94,
      title: '🏛️ Zezo Hall',
      sub: "Every player's own city · owned by Korl Zezo",
      text: "The town hall of Korl Zezo. Every player can build a city of their own. Look inside to visit anyone's city and get ideas for yours.",
      btn: [
        { icon: '👑', title: 'Mayor and news', line: 'And the city of the week', target: 'hall' },
        { icon: '🌆', title: 'All player cities', line: "Visit anyone's own city", target: 'cities' },
        { icon: '🏙️', title: 'My city', line: 'Build your own city', target: 'mycityopen' },
      ],
    },
  ],
  [
    'bullparks',
    {
      label: 'RURO REDUR',
      col: 'rgba(232,65,66,.95)',
      tab: 'parks',
      h: 62,
      title: '🎡 Ruro Redur',
      sub: "Every player's theme park · owned by the city",
      text: 'All the theme parks of Korl Zezo in one place. Tap a park to walk through it, ride along and get ideas for your own.',
      btn: [
        { icon: '🎡', title: 'All Ruro Redur', line: "Visit any player's park", target: 'parks' },
        { icon: '🎢', title: 'My Zire Vivi', line: 'Build and run yours', target: 'park' },
      ],
    },
  ],
  [
    'realtor',
    {
      label: 'KORL REALTY',
      col: 'rgba(190,18,60,.95)',
      tab: 'realty',
      title: '🔑 Korl Realty',
      sub: 'The real estate agent · owned by the city',
      text: `Sell your homes, shops and land to other players for ${realKorl()}, paid straight to your wallet. Or find your next home.`,
      btn: [
        { icon: '🔑', title: 'Sell for $KORL', line: 'List your property', target: 'realty' },
        { icon: '🏡', title: 'Homes for sale', line: 'Browse the market', target: 'market' },
      ],
    },
  ],
]);

/** What the cards of the city's smaller places tell, by the code of what stands there. */
export const PLACES = new Map<string, Place>();

/** The record of the city's own building that a plot belongs to, whichever of its plots that is. */
export function lmOf({ x, y }: Plot) {
  const tile = bigAnchor({ x, y }) ?? tileAt(x, y);
  return tile?.item && tile.handle === CITY_ACCOUNT ? tile : undefined;
}

/** The record of a landmark by its building's code. */
export function lmFind(code: string) {
  return landmarks().get(code);
}

const landmarks = untilItChanges(() => {
  const found = new Map<string, PlotTile>();
  for (const tile of Object.values(ZEZO.map))
    if (tile.item && tile.handle === CITY_ACCOUNT && !found.has(tile.item)) found.set(tile.item, tile);
  return found;
});
