import { get } from '../../core/backend.ts';
import { refreshScreen } from '../../panel/screens.ts';

/** A kind of limited building. Prices are in $KORL. */
export interface LimitedBuilding {
  code: string;
  name: string;
  minted: number;
  supply: number;
  blurb: string;
  /** The title of its owner or tenant. */
  title: string;
  zezo_price: number;
  /** The lowest price that players ask, the last sale, and the trade volume of a day. */
  floor: number | null;
  last: number | null;
  vol24: number | null;
}

/** An offer by a player. For rents, the price is per day. */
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

/** The last answer, cached as the panel is often rebuilt. */
const MARKET: { d?: Market; failure?: unknown; at: number } = { at: 0 };

/** Returns the last answer. Reloads an old one, which rebuilds the screen. */
export function market() {
  if (Date.now() - MARKET.at > 15_000) void readMarket();
  return MARKET;
}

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
    // Keeps the last answer.
    MARKET.failure = MARKET.d ? undefined : failure;
  }
  refreshScreen('korl');
}
