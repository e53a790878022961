/** A player's needs, from 0 to 100 each, and the bonus for a good mood. */
export interface NeedsMe {
  mood: number;
  /** Added to every rent, in hundredths of a per cent. */
  bonus_bp: number;
  energy: number;
  hygiene: number;
  fun: number;
  social: number;
  /** When each can be done again. Null if it can be done now. */
  sleep_next: string | null;
  shower_next: string | null;
  play_next: string | null;
}

/** Added to every rent by a perfect mood, as a share. Nothing is added up to a mood of 50. */
export const MOOD_RENT = 0.05;

/** The need that each action fills. */
export const NEED_ACTS = { sleep: 'energy', shower: 'hygiene', play: 'fun' } as const;
export type NeedAct = keyof typeof NEED_ACTS;
