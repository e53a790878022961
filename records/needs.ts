/** What a player needs to feel well, from 0 to 100 each, and what it brings. */
export interface NeedsMe {
  mood: number;
  /** What the mood adds to every rent, in hundredths of a per cent. */
  bonus_bp: number;
  energy: number;
  hygiene: number;
  fun: number;
  social: number;
  /** When each can be done again; null for now. */
  sleep_next: string | null;
  shower_next: string | null;
  play_next: string | null;
}

/** What fills which need. */
export const NEED_ACTS = { sleep: 'energy', shower: 'hygiene', play: 'fun' } as const;
export type NeedAct = keyof typeof NEED_ACTS;
