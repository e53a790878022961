/** Tunes are stored as notes: one bar with 16 steps, which every device can play. */
import { isColour } from './colours.ts';
import { isIntegerBetween } from './input-checks.ts';

export const WAVES = ['triangle', 'square', 'sawtooth', 'sine'] as const;
export const STEPS = 16;
/** Eight notes, from high to low, and two drums. */
export const VOICES = 10;

export interface MusicTrack {
  /** Beats per minute. A beat has four steps. */
  bpm: number;
  w: (typeof WAVES)[number];
  /** A bit mask of the voices for each step. Missing steps at the end are silent. */
  g: number[];
  c1: string;
  c2: string;
}

export function readTune({ mus }: Record<string, unknown>) {
  const { bpm, w, g, c1, c2 } = Object(mus) as Record<string, unknown>;
  const isPlayable =
    isIntegerBetween(bpm, 40, 240) && WAVES.includes(w as MusicTrack['w']) && Array.isArray(g);
  if (!isPlayable || g.length > STEPS || !isColour(c1) || !isColour(c2)) return null;
  const steps = g.map((step) => step ?? 0);
  if (!steps.every((step) => isIntegerBetween(step, 0, 2 ** VOICES - 1)) || !steps.some(Boolean)) return null;
  return { cat: 'music', mus: { bpm, w, g: steps, c1, c2 } as MusicTrack };
}
