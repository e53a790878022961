/** A row of `vobble_prices`. */
export interface Price {
  symbol: string;
  price: number;
  updated_at: string;
}
