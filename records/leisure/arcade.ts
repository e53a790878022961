/** The arcade's wheel and slot machine: what the page shows is what the server pays. */
declare module '../city.ts' {
  interface MeRecord {
    /** The screens on which something free waits right now: a spin, a round of golf, a fish. */
    free: string[];
  }
}

/** A wheel segment. `chance` is in per cent. */
export interface Segment {
  chance: number;
  coins?: number;
  /** The code of a food, and how many of it. */
  item?: string;
  n?: number;
}

/** In their order on the wheel. */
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

/** How often each face is on a reel. All three are alike, and what players stake comes back to 95 %. */
export const reel = { bull: 2, korl: 1, seven: 2, gem: 4, bell: 5, lemon: 6 };

export type Face = keyof typeof reel;
export type Reels = [Face, Face, Face];

/** What three of a kind pay for a coin staked. */
export const threeAlike: Record<Face, number> = { bull: 50, korl: 30, seven: 20, gem: 12, bell: 8, lemon: 5 };

/** What three reels pay for a coin staked. The best line counts. */
export function slotPays(reels: Reels) {
  const [first] = reels;
  if (reels.every((face) => face === first)) return threeAlike[first];
  const bulls = reels.filter((face) => face === 'bull').length;
  if (bulls > 0) return bulls === 2 ? 3 : 1;
  return new Set(reels).size === 2 ? 0.5 : 0;
}

export const slotStakes = { stakes: [100, 250, 500, 1_000, 2_500, 5_000], aDay: 60 };

/** The answer of `empire_arcade_me`. */
export interface ArcadeMe {
  /** The wheel was spun today. */
  wheel: boolean;
  /** Spins of the slot machine today. */
  spins: number;
  /** The car that wins most races. */
  car: { code: string; name: string } | null;
  /** Races today. */
  races: number;
  /** Today's round of golf was played. */
  golf: boolean;
  /** The day whose course is open, written YYYY-MM-DD. */
  day: string;
}

/** The answer of `empire_wheel`: coins, or so many of a food. */
export interface WheelSpin extends Omit<Segment, 'chance'> {
  /** From 1. */
  slot: number;
}

/** The answer of `empire_slot`. */
export interface SlotSpin {
  reels: Reels;
  /** Spins that are left today. */
  left: number;
  win: number;
  mult: number;
}
