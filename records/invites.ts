/** What a player's record tells about invitations. */
declare module './holdings.ts' {
  interface Perks {
    joined_at?: string;
    /** Who invited the player. */
    ref_by?: string | null;
    /** How many friends came through the player's own link. */
    invited?: number;
  }
}

/** An invitation counts in a new player's first days. */
export const INVITED_WITHIN = 3 * 86_400_000;

/** The answer of `empire_referral`. */
export interface Welcome {
  /** The free plot beside the friend's land; none when nothing is free there. */
  plot: { x: number; y: number } | null;
}
