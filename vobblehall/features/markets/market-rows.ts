import { get } from '../../core/backend.ts';
import { refreshScreen } from '../../panel/screens.ts';

/** A kind of limited building, as the city sells it and players trade it. Prices are in $KORL. */
export interface LimitedBuilding {
  code: string;
  name: string;
  minted: number;
  supply: number;
  blurb: string;
  /** What its owner or tenant is called. */
  title: string;
  zezo_price: number;
  /** The lowest that a player asks, the last sale, and a day's turnover. */
  floor: number | null;
  last: number | null;
  vol24: number | null;
}

/** One that a player offers, for a day's rent or for good. */
export interface EditionListing {
  id: number;
  code: string;
  serial: number;
  seller: string;
  kind: 'sale' | 'rent';
  days: number | null;
  price: number;
}

interface Market {
  buildings: LimitedBuilding[];
  listings: EditionListing[];
  burned: number;
}

/** As it was read last; the panel is built far more often. */
const MARKET: { d?: Market; failure?: unknown; at: number } = { at: 0 };

/** What is known of the market. It's read again when that is old, which builds the screen anew. */
export function market() {
  if (Date.now() - MARKET.at > 15_000) void readMarket();
  return MARKET;
}

/** Something has changed there. */
export function marketChanged() {
  MARKET.at = 0;
  refreshScreen('korl');
}

export async function readMarket() {
  MARKET.at = Date.now();
  try {
    const [buildings, listings, [total]] = await Promise.all([
      get<LimitedBuilding[]>('empire_ed_market?select=*&order=sort'),
      get<EditionListing[]>('empire_ed_open?select=*&order=price'),
      get<{ burned: number }[]>('empire_korl_burned?select=*'),
    ]);
    MARKET.d = { buildings, listings, burned: total?.burned ?? 0 };
    MARKET.failure = undefined;
  } catch (failure) {
    // What was read before still stands.
    MARKET.failure = MARKET.d ? undefined : failure;
  }
  refreshScreen('korl');
}
