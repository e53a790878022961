/** What somebody in debt owns besides buildings and cars, and the coins that it would bring now. */
export interface ToSell {
  savings: number;
  stocks: number;
  /** Stocks that the player's agents have bought. */
  agents: number;
  /** Of the city's companies. */
  shares: number;
  land: { x: number; y: number; paid: number; back: number }[];
}
