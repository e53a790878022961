/** What players sell to each other. */

/** Least prices in coins and in $KORL, and the most of either. */
export const PROPERTY_PRICES = { coins: 100, korl: 1_000, most: 1_000_000_000 };

/** One of the player's own offers. */
export interface OwnListing {
  id: number;
  x: number;
  y: number;
  /** In coins; 0 when it is sold for $KORL alone. */
  price: number;
  korl: number | null;
}

/** What Korl Realty knows of a player. */
export interface Realty {
  /** Empty without a linked wallet. */
  wallet: string;
  mine: RealtyPlot[];
}

export interface RealtyPlot {
  /** The building's code; empty on an empty plot. */
  item: string;
  name: string;
  x: number;
  y: number;
  /** What it has cost in coins, about. */
  value: number;
  listing?: Pick<OwnListing, 'id' | 'korl' | 'price'> | undefined;
}

/** A business that is let. Nobody lets one any more, so there are none. */
export interface Lease {
  /** The player is the owner, not the tenant. */
  mine: boolean;
  x: number;
  y: number;
  status: string;
  price_day: number;
  end_at: string | null;
}

declare module '../wallet/holdings.ts' {
  interface Perks {
    listings?: OwnListing[];
    leases?: Lease[];
  }
}
