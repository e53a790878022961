/** The answer of `empire_hot_info`. Names of players come with their at sign. */
export interface HotInfo {
  round: {
    vault: number;
    /** Who holds the key; empty while nobody does. */
    key: string;
    ends_at: string;
  };
  me: {
    key: boolean;
    /** The player's spots. */
    props: string[];
    /** Coins won in this round. */
    earned: number;
    /** What they may still pay for spots; null for guests. */
    room: number | null;
  };
  last: { winner: string; payout: number } | null;
  props: HotSpot[];
  feed: HotEvent[];
  leaders: { handle: string; earned: number; buys: number }[];
  /** The server's clock. */
  now: string;
}

export interface HotSpot {
  id: string;
  icon: string;
  name: string;
  area: string;
  /** How often it was sold in this round, and to whom last. */
  buys: number;
  owner: string;
  price: number;
  /** Why the player can't buy it from its owner, by the code of the refusal. */
  refusal: string | null;
}

export interface HotEvent {
  /** Neighbours leave the key where it is. */
  kind: 'win' | 'buy' | 'neighbour';
  handle: string;
  /** What the key was worth, or which spot was bought for how much. */
  amount: number | null;
  prop: string | null;
  price: number | null;
  at: string;
}
