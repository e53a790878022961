export const hotRules = {
  /** What the next buyer pays more, and who gets that, in per cent of the last price. */
  more: 30,
  seller: 15,
  owners: 9,
  vault: 5,
  burned: 1,
  /** Hours that each sale adds to the round, and the most that can be left. */
  hours: 1,
  mostHours: 24,
  /** Between these hours, no round ends. */
  evening: 22,
  morning: 10,
  /** The share of the vault for the player with the key. */
  prize: 0.5,
};

/** The answer of `empire_hot_info`. Handles include the at sign. */
export interface HotInfo {
  round: {
    vault: number;
    /** The player who holds the key. Empty if there is none. */
    key: string;
    ends_at: string;
  };
  me: {
    key: boolean;
    props: string[];
    earned: number;
    /** Coins that the player can still spend on spots. Null for guests. */
    room: number | null;
  };
  last: { winner: string; payout: number } | null;
  props: HotSpot[];
  feed: HotEvent[];
  leaders: { handle: string; earned: number; buys: number }[];
  /** The server's time. */
  now: string;
}

export interface HotSpot {
  id: string;
  icon: string;
  name: string;
  area: string;
  /** The number of sales in this round, and the latest buyer. */
  buys: number;
  owner: string;
  price: number;
  /** An error code if the player can't buy it from its owner. */
  refusal: string | null;
}

export interface HotEvent {
  /** Purchases by AI players don't move the key. */
  kind: 'win' | 'buy' | 'neighbour';
  handle: string;
  /** The payout for the key, or the spot that was bought and its price. */
  amount: number | null;
  prop: string | null;
  price: number | null;
  at: string;
}
