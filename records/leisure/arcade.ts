/** The arcade's wheel and slot machine. The page shows the same odds that the server uses. */
declare module '../city.ts' {
  interface MeRecord {
    /** Screens with something free at the moment, such as a spin, a round of golf or a fish. */
    free: string[];
  }
}

/** A segment of the wheel. `chance` is in per cent. */
export interface Segment {
  chance: number;
  coins?: number;
  /** The code of a food, and the number of pieces. */
  item?: string;
  n?: number;
}

/** In the order on the wheel. */
export const wheel: Segment[] = [
  { chance: 33, coins: 300 },
  { chance: 24, coins: 600 },
  { chance: 9, coins: 1_500 },
  { chance: 3, coins: 3_000 },
  { chance: 10, item: 'fertilizer', n: 2 },
  { chance: 10, item: 'sushi', n: 2 },
  { chance: 10, item: 'strawberry', n: 2 },
  { chance: 1, coins: 15_000 },
];

export const BEST_SPIN = Math.max(...wheel.map(({ coins = 0 }) => coins));

/** The number of each face on a reel. All reels are the same. On average, players win back 95 % of their stakes. */
export const reel = { bull: 2, korl: 1, seven: 2, gem: 4, bell: 5, lemon: 6 };

export type Face = keyof typeof reel;
export type Reels = [Face, Face, Face];

/** The payout for three of a kind, per coin staked. */
export const threeAlike: Record<Face, number> = { bull: 50, korl: 30, seven: 20, gem: 12, bell: 8, lemon: 5 };

/** The payout per coin staked for two bulls, for one bull, and for any other pair. */
export const otherPays = { bulls: 3, bull: 1, pair: 0.5 };

/** The payout per coin staked. Only the best line counts. */
export function slotPays(reels: Reels) {
  const [first] = reels;
  if (reels.every((face) => face === first)) return threeAlike[first];
  const bulls = reels.filter((face) => face === 'bull').length;
  if (bulls > 0) return bulls === 2 ? otherPays.bulls : otherPays.bull;
  return new Set(reels).size === 2 ? otherPays.pair : 0;
}

export const slotStakes = { stakes: [100, 250, 500, 1_000, 2_500, 5_000], aDay: 60 };

export interface ArcadeMe {
  /** Whether the wheel was spun today. */
  wheel: boolean;
  /** Spins of the slot machine today. */
  spins: number;
  /** The player's fastest car. */
  car: { code: string; name: string } | null;
  races: number;
  /** Whether today's round of golf was played. */
  golf: boolean;
  /** The date of the open golf course, written YYYY-MM-DD. */
  day: string;
}

/** The answer of `empire_wheel`: coins or food. */
export interface WheelSpin extends Omit<Segment, 'chance'> {
  /** The segment, from 1. */
  slot: number;
}

export interface SlotSpin {
  reels: Reels;
  /** Spins left today. */
  left: number;
  win: number;
  mult: number;
}
