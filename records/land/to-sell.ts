/** Property of a player in debt, besides buildings and cars, with the coins that selling it would bring now. */
export interface ToSell {
  savings: number;
  stocks: number;
  /** Stocks that the player's agents have bought. */
  agents: number;
  /** Shares of the city's companies. */
  shares: number;
  land: { x: number; y: number; paid: number; back: number }[];
}
