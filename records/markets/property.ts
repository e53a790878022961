/** The lowest prices in coins and in $KORL, and the highest price in either. */
export const PROPERTY_PRICES = { coins: 100, korl: 1_000, most: 1_000_000_000 };

export interface OwnListing {
  id: number;
  x: number;
  y: number;
  /** In coins. 0 if only $KORL is accepted. */
  price: number;
  korl: number | null;
}

export interface Realty {
  /** Empty without a linked wallet. */
  wallet: string;
  mine: RealtyPlot[];
}

export interface RealtyPlot {
  /** The building's code. Empty on an empty plot. */
  item: string;
  name: string;
  x: number;
  y: number;
  /** About what it has cost in coins. */
  value: number;
  listing?: Pick<OwnListing, 'id' | 'korl' | 'price'> | undefined;
}

/** Businesses can't be leased any more, so there are none. */
export interface Lease {
  /** Whether the player is the owner, not the tenant. */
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
