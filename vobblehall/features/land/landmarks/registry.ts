import { CITY_ACCOUNT, type PlotTile } from '../../../../records/city.ts';
import { LOAN_SHARE, MORTGAGES } from '../../../../records/money/bank.ts';
import { percent } from '../../../../records/text.ts';
import { bigAnchor } from '../../../map/buildings/large-buildings.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { cachedPerCity } from '../../../map/plots/signatures.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { byPrices, realKorl } from '../../../shared/real.ts';

/** The content of a landmark's card. */
export interface LandmarkInfo {
  title: string;
  sub?: string;
  /** The code of its building, if the plot has no owner. */
  item?: string;
  /** Its screen. `text` is only shown if that is available. */
  tab: string;
  text?: string;
  btn?: LandmarkLink[];
}

/** A button that appears as soon as its target is available: a screen, or an entry of the menu. */
export interface LandmarkLink {
  icon: string;
  title: string;
  line?: string;
  target: string;
  /** Another screen that has to be available, too. */
  needs?: string;
}

/** A building of the city, with its name above the map. */
export interface Landmark extends LandmarkInfo {
  label: string;
  col: string;
  /** The height of its sign in world pixels, if the building's sprite doesn't define it. */
  h?: number;
}

/** By building code. The first ones keep their signs if there isn't room for all. Features add more. */
export const LMK = new Map<string, Landmark>([
  [
    'citybank',
    {
      label: 'KORL ZEZO BANK',
      col: 'rgba(29,78,216,.95)',
      tab: 'bank',
      title: '🏦 Korl Zezo Bank',
      sub: 'Loans and mortgages · owned by the city',
      text: `Borrow coins to grow faster, or buy a bigger home with a mortgage: pay ${MORTGAGES.now}% now and the rest in ${MORTGAGES.weeks} weekly payments.`,
      btn: [
        {
          icon: '💰',
          title: 'Borrow coins',
          line: `Up to ${percent(LOAN_SHARE)} of your empire value`,
          target: 'bank',
        },
        {
          icon: '🏠',
          title: 'Mortgage a home',
          line: `Pay ${MORTGAGES.now}% now`,
          target: 'build',
          needs: 'bank',
        },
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
      text: `${byPrices('Trade real market prices with', 'Trade with')} your city coins: big tech stocks, ETFs like the S&P 500 and crypto like Bitcoin.`,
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

/** The cards of smaller places, by the building's code. */
export const PLACES = new Map<string, LandmarkInfo>();

/** Returns the city's building on a plot. Large buildings are found from each of their plots. */
export function lmOf({ x, y }: Plot) {
  const tile = bigAnchor({ x, y }) ?? tileAt(x, y);
  return tile?.item && tile.handle === CITY_ACCOUNT ? tile : undefined;
}

/** Returns the plot of a landmark, by the building's code. */
export function lmFind(code: string) {
  return landmarks().get(code);
}

const landmarks = cachedPerCity(() => {
  const found = new Map<string, PlotTile>();
  for (const tile of Object.values(ZEZO.map))
    if (tile.item && tile.handle === CITY_ACCOUNT && !found.has(tile.item)) found.set(tile.item, tile);
  return found;
});
